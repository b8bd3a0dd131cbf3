import { type KeyboardEvent, useRef, useState } from "react";
import { findSuggestMatch, type SuggestMatch, sliceBeforeCursor } from "#www/content/markup/suggest-triggers.ts";
import { isEmojiOrStickerSuggest } from "#www/foundations/suggest/suggest-type.ts";
import type { SuggestItem } from "#www/state/controllers/suggest-helpers.ts";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";

export type FetchSuggestions = (match: SuggestMatch) => Promise<readonly SuggestItem[]>;

interface Options {
  readonly fetch: FetchSuggestions;
  /** What a bot offers to say instead of what is being written. */
  readonly offered: readonly SuggestItem[];
  readonly onOfferDeclined: () => void;
  /** Without a match the item was offered. */
  readonly onChoose: (item: SuggestItem, match: SuggestMatch | undefined) => void;
}

interface Found {
  readonly match: SuggestMatch;
  readonly items: readonly SuggestItem[];
}

const longestSearch = 100;
const steps: Record<string, number> = { ArrowUp: -1, ArrowDown: 1 };
const rowSteps: Record<string, number> = { ...steps, ArrowLeft: -1, ArrowRight: 1 };

const getMatchKey = ({ type, text, startOffset }: SuggestMatch) => `${type} ${startOffset} ${text}`;

/** Looks for what may complete the word under the caret, and takes the keys that choose it. */
export function useSuggestions({ fetch, offered, onOfferDeclined, onChoose }: Options) {
  const [found, setFound] = useState<Found>();
  const [cursor, setCursor] = useState<{ items: readonly SuggestItem[]; index: number }>();
  const wanted = useRef<string>(undefined);

  const items = found?.items ?? offered;
  // Enter sends what is written, unless somebody has walked into what a bot offers.
  const activeIndex = cursor?.items === items ? cursor.index : found ? 0 : -1;

  const close = () => {
    if (found) setFound(undefined);
    else onOfferDeclined();
  };

  /** The text or the caret changed. */
  const follow = async (text: string, caret: number) => {
    // A name has several words: what stands behind the caret is none of them.
    const before = sliceBeforeCursor(text, caret, longestSearch);
    const match = findSuggestMatch(before.text, before.cursorOffset, before.diffToTextBegin);
    const key = match && getMatchKey(match);
    if (key === wanted.current) return;
    wanted.current = key;
    if (!match) return setFound(undefined);
    const answer = await fetch(match);
    if (wanted.current === key) setFound(answer.length > 0 ? { match, items: answer } : undefined);
  };

  const choose = (item: SuggestItem | undefined) => {
    if (!item) return;
    setFound(undefined);
    onChoose(item, found?.match);
  };

  /** True when the key belonged to the suggestions. */
  const onKey = ({ key, ctrlKey, metaKey, shiftKey }: KeyboardEvent): boolean => {
    if (items.length === 0 || ctrlKey || metaKey || shiftKey) return false;
    const isRow = isEmojiOrStickerSuggest(items[0]);
    const step = isRow ? rowSteps[logicalArrowKey({ key, currentTarget: document.body })] : steps[key];
    if (step) {
      const from = activeIndex < 0 && step < 0 ? 0 : activeIndex;
      setCursor({ items, index: (from + step + items.length) % items.length });
      return true;
    }
    if ((key === "Enter" || key === "Tab") && activeIndex >= 0) choose(items[activeIndex]);
    else if (key === "Escape") close();
    else return false;
    return true;
  };

  return { items, activeIndex, follow, choose, close, onKey };
}
