import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { type MentionRecord, type MentionUser, shiftMentions } from "#www/content/markup/mentions.ts";
import type { SuggestMatch } from "#www/content/markup/suggest-triggers.ts";

export interface EditedText {
  readonly text: string;
  readonly mentions: readonly MentionRecord[];
  readonly caret: number;
}

function replaceRange(
  { text, mentions }: Pick<EditedText, "text" | "mentions">,
  start: number,
  end: number,
  inserted: string,
): EditedText {
  const caret = start + inserted.length;
  const removed = shiftMentions(mentions, start - end, start);
  return {
    text: text.slice(0, start) + inserted + text.slice(end),
    mentions: shiftMentions(removed, inserted.length, caret),
    caret,
  };
}

/** What is chosen brings its own space, so one that stands there already goes. */
const getEndWithSpace = (text: string, end: number) => (text[end] === " " ? end + 1 : end);

/** Puts the name of a person in the place of "@" and what was typed after it. */
export function insertMention(
  written: Pick<EditedText, "text" | "mentions">,
  { startOffset, endOffset }: SuggestMatch,
  user: MentionUser,
): EditedText {
  const at = startOffset - 1;
  const name = getUserDisplayName(user);
  const edited = replaceRange(written, at, getEndWithSpace(written.text, endOffset), `@${name} `);
  const mention: MentionRecord = { startOffset: at, endOffset: at + name.length + 1, user, name };
  return { ...edited, mentions: [...edited.mentions, mention].toSorted((a, b) => a.startOffset - b.startOffset) };
}

/** Puts an emoji in the place of ":" and its name. */
export const insertEmoji = (
  written: Pick<EditedText, "text" | "mentions">,
  { startOffset, endOffset }: SuggestMatch,
  emoji: string,
): EditedText => replaceRange(written, startOffset - 1, getEndWithSpace(written.text, endOffset), `${emoji} `);

export const insertText = (
  written: Pick<EditedText, "text" | "mentions">,
  selection: { start: number; end: number },
  inserted: string,
): EditedText => replaceRange(written, selection.start, selection.end, inserted);
