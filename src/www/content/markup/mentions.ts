import { getUserDisplayName, type NamedUser } from "#www/chats/model/user-names.ts";

export type MentionUser = NamedUser & { guid: string };

/** Where a draft holds "@" and a user's name. The end is exclusive, the "@" included. */
export interface MentionRecord {
  startOffset: number;
  endOffset: number;
  user: MentionUser;
  /** The name as it was written: it may be the one of the user's own address book. */
  name?: string | undefined;
}

const mentionGuidPattern = /(^|\s)@([\w-]{1,36})/g;

/** From the stored form, "@" and the id, to the form that people read. */
export function expandMentions(
  text: string,
  usersByGuid: { get(guid: string): MentionUser | undefined } | undefined,
): { text: string; mentions: MentionRecord[] } {
  const mentions: MentionRecord[] = [];
  if (!usersByGuid) return { text, mentions };
  let shift = 0;
  const expanded = text.replace(mentionGuidPattern, (match, prefix: string, guid: string, index: number) => {
    const user = usersByGuid.get(guid);
    const name = user?.contact_name || user?.display_name;
    if (!user || !name) return match;
    const startOffset = index + shift + prefix.length;
    mentions.push({ startOffset, endOffset: startOffset + name.length + 1, user, name });
    shift += name.length - guid.length;
    return `${prefix}@${name}`;
  });
  return { text: expanded, mentions };
}

/** Back to the stored form. A mention whose name was changed by hand is text. */
export function collapseMentions(
  text: string,
  mentions: readonly MentionRecord[],
): { text: string; mentions: string[] } {
  let collapsed = text;
  const guids: string[] = [];
  for (const { startOffset, endOffset, user, name } of mentions.toSorted((a, b) => b.startOffset - a.startOffset)) {
    const written = collapsed.slice(startOffset, endOffset);
    const isIntact = [name, getUserDisplayName(user)].some(each => each && written === `@${each}`);
    const isAtWordStart = startOffset === 0 || /\s/.test(collapsed.charAt(startOffset - 1));
    if (!isIntact || !isAtWordStart) continue;
    collapsed = `${collapsed.slice(0, startOffset + 1)}${user.guid}${collapsed.slice(endOffset)}`;
    guids.push(user.guid);
  }
  return { text: collapsed.trim(), mentions: guids };
}

/** Keeps the mentions that an edit has not cut into. `caret` is where it stands after the edit. */
export function dropEditedMentions(
  mentions: readonly MentionRecord[],
  lengthChange: number,
  caret: number,
): MentionRecord[] {
  const edited = caret - lengthChange;
  return mentions.filter(({ startOffset, endOffset }) => {
    if (lengthChange > 0) return !(startOffset < edited && edited < endOffset);
    if (lengthChange < 0) return !(edited > startOffset && caret < endOffset);
    return !(startOffset < edited && edited <= endOffset);
  });
}

export const shiftMentions = (
  mentions: readonly MentionRecord[],
  lengthChange: number,
  caret: number,
): MentionRecord[] =>
  dropEditedMentions(mentions, lengthChange, caret).map(mention => {
    const move = mention.startOffset >= caret - lengthChange ? lengthChange : 0;
    return { ...mention, startOffset: mention.startOffset + move, endOffset: mention.endOffset + move };
  });
