/*
 * Adjusts the sets of chats and threads with an open mention, organisation by organisation.
 * Candidates come from several feedback sets, and for each one the target organisations are worked
 * out anew: it is deleted from the others and added to these. A chat without mentions has no
 * targets and so disappears everywhere.
 */
import { Set as ImmutableSet } from "immutable";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { getChatOrganizationIds } from "./chat-organizations.ts";
import type { OrganizationMentions } from "./metastore.ts";
import { type MetastoreUpdater, unite, withMetastore } from "./metastore-update.ts";

const noMentions: OrganizationMentions = { threads: ImmutableSet(), chats: ImmutableSet(), updateToken: undefined };

/** Knows for each organisation the chats and threads in which the user was named and has not looked yet. */
export const updateMentions: MetastoreUpdater = (after, before, { $feedback }) => {
  const { mentionsChanged, removedChats, addedChatIds, addedThreadsIds, removedThreadIds } = $feedback;
  const sets = [
    mentionsChanged,
    removedChats,
    addedChatIds,
    addedThreadsIds,
    removedThreadIds,
    $feedback.chatIdsWithOrganizationsChanged,
  ];
  if (sets.every(set => set.size === 0)) return after;

  const updateToken = {};
  let { byOrg } = after.metastore.mentions;
  // Adding a known id or deleting an unknown one returns the same set, so an organisation gets a
  // new token only for a real change.
  const place = (orgId: number, chatId: string, isMentioned: boolean) => {
    const kind = isThreadId(chatId) ? "threads" : "chats";
    const known = byOrg.get(orgId, noMentions);
    const ids = isMentioned ? known[kind].add(chatId) : known[kind].delete(chatId);
    if (ids !== known[kind]) byOrg = byOrg.set(orgId, { ...known, [kind]: ids, updateToken });
  };
  for (const chatId of unite(...sets)) {
    // A conversation that is new has told already whether it mentions the user.
    if (!mentionsChanged.has(chatId) && !before.conversations.has(chatId)) continue;
    const hasMention = Boolean(after.conversations.get(chatId)?.mentionsTs?.length);
    // A removed chat must not reach the lookup, which could still answer with the default
    // organisation.
    const mentionedIn = hasMention && after.chats.has(chatId) ? getChatOrganizationIds(after, chatId) : [];
    // Clears organisations that the chat has left, as well as mentions that have been read.
    for (const orgId of byOrg.keys()) if (!mentionedIn.includes(orgId)) place(orgId, chatId, false);
    for (const orgId of mentionedIn) place(orgId, chatId, true);
  }
  return byOrg === after.metastore.mentions.byOrg ? after : withMetastore(after, { mentions: { byOrg } });
};
