/** One emoji as it is written after clean-up, and how much of the source it took. */
export interface EmojiMatch {
  text: string;
  /**
   * Counted from the start of the match and inclusive, so a caller moves on by lastIndex + 1. It
   * measures the source, not `text`: "1⃣" takes two units and gives 1, though its cleaned text has
   * three.
   */
  lastIndex: number;
}

const joiner = "\u200d";
const emojiSelector = "\ufe0f";
const keycapMark = "\u20e3";

const keycapStart = /[\d#*]\ufe0f?\u20e3/y;
const presentedStart = /\p{Emoji_Presentation}|\p{Emoji_Modifier_Base}\p{Emoji_Modifier}|(?![\d#*])\p{Emoji}\ufe0f/uy;
const tagSequence = /(\p{Emoji}\ufe0f?)([\u{e0020}-\u{e007e}]+\u{e007f})/uy;
const pictogram = /(?![\d#*])\p{Emoji}/u;
const presented = /\p{Emoji_Presentation}/u;
const modifier = /\p{Emoji_Modifier}/u;
const regionalIndicator = /\p{Regional_Indicator}/u;

/**
 * The sticky patterns are shared and remember where they stopped, so lastIndex has to be set
 * before each use.
 */
function matchAt(pattern: RegExp, text: string, position: number): RegExpExecArray | null {
  pattern.lastIndex = position;
  return pattern.exec(text);
}

/** Signs that are text by themselves ("©", "1") count only where the writer asked for the picture. */
export const startsEmoji = (text: string, position: number): boolean =>
  matchAt(presentedStart, text, position) !== null || matchAt(keycapStart, text, position) !== null;

type SequenceMatcher = (text: string, start: number) => EmojiMatch | undefined;

export const flagSequenceMatcher: SequenceMatcher = (text, start) => {
  // A regional indicator takes two UTF-16 units, so a flag takes four. Near the end of the text
  // the slice is shorter and fails the count of two letters.
  const flag = text.slice(start, start + 4);
  const isFlag = [...flag].length === 2 && [...flag].every(letter => regionalIndicator.test(letter));
  return isFlag ? { text: flag, lastIndex: 3 } : undefined;
};

export const keycapSequenceMatcher: SequenceMatcher = (text, start) => {
  const match = matchAt(keycapStart, text, start);
  return match ? { text: match[0].charAt(0) + emojiSelector + keycapMark, lastIndex: match[0].length - 1 } : undefined;
};

export const tagSequenceMatcher: SequenceMatcher = (text, start) => {
  const match = matchAt(tagSequence, text, start);
  return match ? { text: match[0], lastIndex: match[0].length - 1 } : undefined;
};

/** One pictogram, or several that joiners hold together. */
export const zwjSequenceMatcher: SequenceMatcher = (text, start) => {
  let result = "";
  let end = start;
  // True at the start, so that the first pictogram needs no joiner before it. Once one is read,
  // another is taken only after a joiner; otherwise two neighbouring emoji would become one.
  let isJoined = true;
  for (const sign of text.slice(start, start + 64)) {
    if (sign === joiner) isJoined = true;
    else if (sign === emojiSelector || (modifier.test(sign) && end > start && !isJoined)) isJoined = false;
    else if (isJoined && pictogram.test(sign)) isJoined = false;
    else break;
    end += sign.length;
    // The selector counts as read but is not copied here, because the last line of the loop adds
    // it where the sign needs it. "☝🏽" first becomes "☝" with a selector, which the skin tone then
    // replaces.
    if (sign === emojiSelector) continue;
    // A skin tone asks for the picture by itself; a bare sign needs the selector.
    if (modifier.test(sign)) result = result.endsWith(emojiSelector) ? result.slice(0, -1) + sign : result + sign;
    else result += sign === joiner || presented.test(sign) ? sign : sign + emojiSelector;
  }
  return end > start ? { text: result, lastIndex: end - start - 1 } : undefined;
};

/**
 * The order matters: the last matcher also accepts a single regional indicator, and would split a
 * flag in two or leave the tags behind a tagged flag unread.
 */
const sequenceMatchers = [flagSequenceMatcher, keycapSequenceMatcher, tagSequenceMatcher, zwjSequenceMatcher];

export function matchEmoji(text: string, position: number): EmojiMatch | undefined {
  // Needed before the loop, since the last matcher by itself would turn a bare "©" into a picture.
  if (!startsEmoji(text, position)) return undefined;
  for (const match of sequenceMatchers) {
    const found = match(text, position);
    if (found) return found;
  }
  return undefined;
}
