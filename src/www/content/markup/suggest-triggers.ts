/*
 * Finds the piece of typed text that calls for suggestions and puts an answer into the input. The
 * search scans a text for a mention, a shortname or a lone emoji that touches the caret. Offsets
 * count UTF-16 units, and those found in a slice need the slice's own start added before they fit
 * the whole text. A saved state lets an unchanged input reuse its earlier match.
 */
import { letterClass, wordsPattern } from "#shared/text/mention-query.ts";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";

/** What stands under the caret and asks for suggestions. The end is exclusive. */
export interface SuggestMatch {
  type: SuggestType;
  text: string;
  startOffset: number;
  endOffset: number;
}

export interface SuggestState {
  match: SuggestMatch;
  sourceText: string;
  selectionStart: number;
  selectionEnd: number;
}

export interface SuggestOptions {
  disableMentions?: boolean;
  disableShortnames?: boolean;
  disableStickers?: boolean;
}

/**
 * matchAll demands the g flag and works on a copy, so this shared expression keeps no position
 * between calls. A trigger counts only at a line start or behind whitespace, so "a@b" gives
 * nothing.
 */
const suggestTrigger = new RegExp(
  `(?:^|\\s)(@)(${wordsPattern(letterClass)})?|(?:^|\\s)(:)([a-z\\d_()-]*:?)|^(\\p{Emoji_Presentation}\\s?)$`,
  "gimu",
);
const singleEmoji = /^\p{Emoji_Presentation}\s?$/u;

export function findSuggestMatch(
  text: string,
  cursor: number,
  offset = 0,
  { disableMentions, disableShortnames, disableStickers }: SuggestOptions = {},
): SuggestMatch | undefined {
  for (const found of text.matchAll(suggestTrigger)) {
    const [whole, mention, name = "", colon, shortname = "", emoji] = found;
    // In "hi :smi" the match " :smi" begins at 2, so endOffset is 7 and the shortname starts at 7
    // - 3 = 4, behind the colon.
    const endOffset = found.index + whole.length;
    let match: SuggestMatch | undefined;
    if (mention && !disableMentions) {
      match = { type: SuggestType.MENTION, text: name, startOffset: endOffset - name.length, endOffset };
    } else if (colon && !disableShortnames) {
      match = { type: SuggestType.SHORTNAME, text: shortname, startOffset: endOffset - shortname.length, endOffset };
    } else if (emoji && !disableStickers && endOffset === emoji.length) {
      // The m flag lets ^ match on later lines too; the length check above leaves only an emoji at
      // the very start.
      match = { type: SuggestType.STICKER, text: emoji.trimEnd(), startOffset: 0, endOffset };
    }
    const isAtCursor = match && match.startOffset <= cursor && cursor <= endOffset;
    if (!match || !isAtCursor || text.charAt(endOffset) === "@") continue;
    return { ...match, startOffset: match.startOffset + offset, endOffset: endOffset + offset };
  }
  return undefined;
}

/** A text that is one emoji may be answered by a sticker. */
export function findStickerSuggest(text: string, cursor: number): SuggestMatch | undefined {
  if (!singleEmoji.test(text) || cursor < 0 || cursor > text.length) return undefined;
  return { type: SuggestType.STICKER, text: text.trimEnd(), startOffset: 0, endOffset: text.length };
}

export interface TextBeforeCursor {
  text: string;
  cursorOffset: number;
  diffToTextBegin: number;
}

export function sliceBeforeCursor(text: string, cursor: number, maxLength: number): TextBeforeCursor {
  // With "hello :sm", cursor 9 and maxLength 4 the slice starts at 5 and is " :sm", with the
  // cursor at 4 in it.
  const start = Math.max(cursor - maxLength, 0);
  return { text: text.slice(start, cursor), cursorOffset: cursor - start, diffToTextBegin: start };
}

export function compareSuggestState(
  previous: SuggestState | undefined,
  type: SuggestType,
  sourceText: string,
  selectionStart: number,
  selectionEnd: number,
): { match?: SuggestMatch; shouldResetSuggestions: boolean } {
  // No earlier match, or one of another type, is not this caller's to reset.
  if (previous?.match.type !== type) return { shouldResetSuggestions: false };
  const isSame =
    previous.sourceText === sourceText &&
    selectionStart === selectionEnd &&
    previous.selectionStart === selectionStart &&
    previous.selectionEnd === selectionEnd;
  return isSame ? { match: previous.match, shouldResetSuggestions: false } : { shouldResetSuggestions: true };
}

/** Puts the caret behind what it inserts. */
export function insertIntoInput(
  input: HTMLInputElement | HTMLTextAreaElement,
  text: string,
  start = input.selectionStart ?? input.value.length,
  end = input.selectionEnd ?? start,
): string {
  input.value = `${input.value.slice(0, start)}${text}${input.value.slice(end)}`;
  // Setting the value can move the caret, so it is placed afterwards.
  const caret = start + text.length;
  input.setSelectionRange(caret, caret);
  return input.value;
}
