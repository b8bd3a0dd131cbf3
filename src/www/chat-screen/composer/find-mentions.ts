import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { MentionRecord } from "#www/content/markup/mentions.ts";

const isLetter = (character: string | undefined) => character !== undefined && /[\p{L}\d_]/u.test(character);

/** The places where the text names people who were mentioned before: undo and paste bring back words only. */
export function findMentions(text: string, known: readonly MentionRecord[]): MentionRecord[] {
  const found: MentionRecord[] = [];
  const isFree = (start: number, end: number) =>
    found.every(({ startOffset, endOffset }) => end <= startOffset || endOffset <= start);
  const named = known.map(mention => ({ ...mention, written: `@${mention.name ?? getUserDisplayName(mention.user)}` }));
  // A longer name may begin with a shorter one.
  for (const { written, user, name } of named.toSorted((a, b) => b.written.length - a.written.length)) {
    for (let start = text.indexOf(written); start >= 0; start = text.indexOf(written, start + 1)) {
      const end = start + written.length;
      const isWord = /^\s?$/.test(text.charAt(start - 1)) && !isLetter(text[end]);
      if (isWord && isFree(start, end)) found.push({ startOffset: start, endOffset: end, user, name });
    }
  }
  return found.toSorted((a, b) => a.startOffset - b.startOffset);
}
