import { Counters } from "./counters.ts";
import { TimingCounter } from "./timing-counter.ts";

/** From a word that asks for suggestions to the list that shows them. */
export const mentionSuggestTiming = new TimingCounter(Counters.MENTION_SUGGESTS, ["show", "fail"]);
export const inlineSuggestTiming = new TimingCounter(Counters.INLINE_SUGGESTS, ["show", "fail"]);
