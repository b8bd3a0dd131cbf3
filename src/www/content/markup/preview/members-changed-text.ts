import { i18n } from "#shared/i18n/i18n.ts";
import type { MembersChange } from "#www/chats/model/system-message-content.ts";
import type { MessageAuthor } from "#www/chats/model/user-record.ts";

interface Named {
  name: string;
}

/** People, then guests, departments and groups: each kind of member in a part of its own. */
function listMembers(
  users: readonly MessageAuthor[],
  guests: ReadonlySet<string>,
  departments: readonly Named[] = [],
  groups: readonly Named[] = [],
) {
  const mention = ({ guid }: MessageAuthor) => `@${guid}`;
  const people = users.filter(({ guid }) => !guests.has(guid)).map(mention);
  // An empty kind gives no part at all, so the joined list has no stray comma. The number of names
  // goes along as the count for the plural form.
  const part = (key: string, names: readonly string[]) =>
    names.length > 0 ? [i18n(key, { list: names.join(", ") }, names.length)] : [];
  const parts = [
    ...(people.length > 0 ? [people.join(", ")] : []),
    ...part("chat.info_members_guest", users.filter(({ guid }) => guests.has(guid)).map(mention)),
    ...part(
      "chat.info_members_department",
      departments.map(({ name }) => name),
    ),
    ...part(
      "chat.info_members_group",
      groups.map(({ name }) => name),
    ),
  ];
  // Without ordinary people the sentence needs another wording: removing only a group uses
  // "chat.info_members_removed_with_categories".
  return { text: parts.join(", "), suffix: people.length > 0 ? "" : "_with_categories" };
}

export interface MembersText {
  text: string;
  mentioned: readonly MessageAuthor[];
}

export function getMembersChangedText(change: MembersChange, author: string, withGuestsMarker = false): MembersText {
  // Without the marker the set is empty, and guests are listed among the people.
  const guests = new Set(withGuestsMarker ? change.guests_guids : []);
  const { added_users = [], removed_users = [] } = change;
  const added = listMembers(added_users, guests, change.added_departments, change.added_groups);
  const removed = listMembers(removed_users, guests, change.removed_departments, change.removed_groups);
  // An empty list stays an empty string here, which the checks below take as "nobody added".
  const addedText = added.text && i18n(`chat.info_members_added${added.suffix}`, { author, members: added.text });
  if (addedText && removed.text) {
    // The finished sentence about the added members becomes a part of the combined one, so only
    // the removed side chooses the suffix.
    const params = { author, added_text: addedText, removed_members: removed.text };
    return {
      text: i18n(`chat.info_members_added_and_removed${removed.suffix}`, params),
      mentioned: [...added_users, ...removed_users],
    };
  }
  if (addedText) return { text: addedText, mentioned: added_users };
  if (removed.text) {
    const params = { author, members: removed.text };
    return { text: i18n(`chat.info_members_removed${removed.suffix}`, params), mentioned: removed_users };
  }
  return { text: i18n("chat.message_with_unknown_type"), mentioned: [] };
}
