/** What the composer suggests. The values are wire and storage values, misspellings included. */
export const SuggestType = {
  GEO: "geo",
  MENTION: "mention",
  SHORTNAME: "shortname",
  STICKER: "stiker",
  INLINE: "inline_suggest",
} as const;
/**
 * Shares its name with the constant, so one import serves as both the values and their union.
 */
export type SuggestType = (typeof SuggestType)[keyof typeof SuggestType];

interface SuggestItem {
  type: SuggestType;
}

export const isMentionSuggest = ({ type }: SuggestItem): boolean => type === SuggestType.MENTION;
export const isInlineSuggest = ({ type }: SuggestItem): boolean => type === SuggestType.INLINE;
/**
 * Takes undefined as well, which gives false, so callers need not check for a current item first.
 */
export const isEmojiOrStickerSuggest = (item: SuggestItem | undefined): boolean =>
  item?.type === SuggestType.SHORTNAME || item?.type === SuggestType.STICKER;

/**
 * One handler for each type, all giving the same kind of result.
 */
export interface SuggestHandlers<Result> {
  mention: () => Result;
  inline: () => Result;
  sticker: () => Result;
  shortName: () => Result;
  geo: () => Result;
}

export function switchSuggestType<Result>(type: SuggestType, handlers: SuggestHandlers<Result>): Result {
  // The Record type demands every suggest type as a key, so adding one without a handler fails to
  // compile.
  const byType: Record<SuggestType, () => Result> = {
    [SuggestType.MENTION]: handlers.mention,
    [SuggestType.INLINE]: handlers.inline,
    [SuggestType.STICKER]: handlers.sticker,
    [SuggestType.SHORTNAME]: handlers.shortName,
    [SuggestType.GEO]: handlers.geo,
  };
  // Only the chosen handler is called.
  return byType[type]();
}
