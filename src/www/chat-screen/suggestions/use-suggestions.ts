import { type KeyboardEvent, useRef, useState } from "react";
import { findSuggestMatch, type SuggestMatch, sliceBeforeCursor } from "#www/content/markup/suggest-triggers.ts";
import type { ComposeSuggestion } from "./fetch-suggestions.ts";
import { mostNumberedItems } from "./suggestions-popup.tsx";

export type FetchSuggestions = (match: SuggestMatch) => Promise<ComposeSuggestion[]>;

interface Options {
  readonly fetch: FetchSuggestions;
  readonly onChoose: (match: SuggestMatch, item: ComposeSuggestion) => void;
}

interface Suggestions {
  readonly match: SuggestMatch;
  readonly items: readonly ComposeSuggestion[];
  readonly activeIndex: number;
}

const longestSearch = 100;
const steps: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };

const getMatchKey = ({ type, text, startOffset }: SuggestMatch) => `${type} ${startOffset} ${text}`;

/** Looks for what may complete the word under the caret, and takes the keys that choose it. */
export function useSuggestions({ fetch, onChoose }: Options) {
  const [found, setFound] = useState<Suggestions>();
  const wanted = useRef<string>(undefined);

  const close = () => {
    setFound(undefined);
  };

  /** The text or the caret changed. */
  const follow = async (text: string, caret: number) => {
    // A name has several words: what stands behind the caret is none of them.
    const before = sliceBeforeCursor(text, caret, longestSearch);
    const match = findSuggestMatch(before.text, before.cursorOffset, before.diffToTextBegin);
    const key = match && getMatchKey(match);
    if (key === wanted.current) return;
    wanted.current = key;
    if (!match) return close();
    const items = await fetch(match).catch(() => []);
    if (wanted.current === key) setFound(items.length > 0 ? { match, items, activeIndex: 0 } : undefined);
  };

  const choose = (item: ComposeSuggestion | undefined) => {
    if (!found || !item) return;
    close();
    onChoose(found.match, item);
  };

  /** True when the key belonged to the suggestions. */
  const onKey = ({ key, ctrlKey, metaKey, shiftKey }: KeyboardEvent): boolean => {
    if (!found) return false;
    const { items, activeIndex } = found;
    const number = Number(key);
    if ((ctrlKey || metaKey) && number >= 1 && number <= mostNumberedItems && items[number - 1]) {
      choose(items[number - 1]);
    } else if (ctrlKey || metaKey || shiftKey) {
      return false;
    } else if (steps[key]) {
      setFound({ ...found, activeIndex: (activeIndex + steps[key] + items.length) % items.length });
    } else if (key === "Enter" || key === "Tab") {
      choose(items[activeIndex]);
    } else if (key === "Escape") {
      close();
    } else {
      return false;
    }
    return true;
  };

  return { items: found?.items ?? [], activeIndex: found?.activeIndex ?? 0, follow, choose, onKey };
}
