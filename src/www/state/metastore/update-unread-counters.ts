/*
 * Keeps unread counts per chat and sums them per organisation without recounting everything. For
 * each chat that may have changed, it works out what the chat added to the sums under the state
 * before and what it adds now, then applies the difference. This holds only if the old part is
 * computed just as it was when it was added, so old values are taken from the old state
 * throughout. Organisations whose sums do not change keep their objects.
 */
import { getChatNamespace, isThreadId, makePrivateChatId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { getChatUnreadCount, isChatMuted } from "#www/chats/model/chat-unread-count.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import type { RootState } from "#www/state/types.ts";
import { getChatOrganizationIds, getOrganizationIdsOf } from "./chat-organizations.ts";
import type { OrganizationUnread, UnreadCounters, UnreadTotals } from "./metastore.ts";
import { changedKeys, changedMembers, type MetastoreUpdater, unite, withMetastore } from "./metastore-update.ts";

interface CountedChat {
  count: number;
  isMuted: boolean;
  organizationIds: readonly number[];
}

const noTotals: UnreadTotals = { total: 0, chatsCount: 0, unmuted: 0, threadsUnmuted: 0 };
const noUnread: OrganizationUnread = { ...noTotals, filteredByNS: noTotals };

/**
 * A chat without a conversation record, or in a hidden namespace while not private, counts as 0.
 */
function countUnread(state: RootState, chat: ChatRecord): number {
  const conversation = state.conversations.get(chat.chat_id);
  if (!conversation) return 0;
  const { hidden_namespaces } = state.config;
  if (!chat.private && chat.namespace !== undefined && hidden_namespaces.includes(chat.namespace)) return 0;
  return getChatUnreadCount({
    chat,
    parentChat: chat.threadData && state.chats.get(chat.threadData.chatId),
    user: { guid: state.authId },
    conversation,
    hiddenPrivateChats: state.buckets.hidden_private_chats?.data,
    blacklist: state.buckets.restrictions?.data.blacklist,
  });
}

/** Chats whose count the dispatch may have changed, beside those that it touched. */
function* findCandidates(after: RootState, before: RootState): Generator<string> {
  const [{ buckets }, { buckets: old }] = [after, before];
  if (buckets !== old) {
    // Both lists hold the guids of other users, while counts are kept by chat id.
    const toChatId = (guid: string) => makePrivateChatId(guid, after.authId);
    for (const guid of changedKeys(old.hidden_private_chats?.data, buckets.hidden_private_chats?.data)) {
      yield toChatId(guid);
    }
    for (const guid of changedMembers(old.restrictions?.data.blacklist, buckets.restrictions?.data.blacklist)) {
      yield toChatId(guid);
    }
  }
  if (after.config !== before.config) {
    // Only namespaces that were newly hidden or newly shown matter; chats of the others keep their
    // count.
    const namespaces = new Set(changedMembers(before.config.hidden_namespaces, after.config.hidden_namespaces));
    for (const chatId of after.chats.keys()) if (namespaces.has(getChatNamespace(chatId) ?? -1)) yield chatId;
  }
  if (after.currentOrgId !== before.currentOrgId) {
    for (const chatId of after.chats.keys()) {
      const ids = getChatOrganizationIds(after, chatId);
      // The open organisation decides where a shared chat counts. Chats in neither the old nor the
      // new one keep their share where it was.
      if (ids.includes(before.currentOrgId) || ids.includes(after.currentOrgId)) yield chatId;
    }
  }
  // Who signs in decides which chats are theirs.
  if (after.authId !== before.authId || isOtherUser(after, before)) yield* before.chats.keys();
}

function isOtherUser(after: RootState, before: RootState): boolean {
  const [user, old] = [after.users.get(after.authId), before.users.get(before.authId)];
  // Compares the organisations by reference, and also notices when a user record appears or goes
  // away.
  return !user !== !old || user?.organizations !== old?.organizations;
}

/** A chat of several organisations counts once: in the one that is open, else in its first. */
function getShare({ count, organizationIds }: CountedChat, orgId: number, currentOrgId: number): number {
  if (!organizationIds.includes(orgId)) return 0;
  // With a count of 4 in organisations 1 and 2, an open 2 gets the 4 and 1 gets 0. With 7 open,
  // the 4 goes to 1, the first in the list.
  const home = organizationIds.includes(currentOrgId) ? currentOrgId : organizationIds[0];
  return organizationIds.length === 1 || orgId === home ? count : 0;
}

/**
 * Muted messages stay in the total alone: a muted share of 3 gives a total of 3 and zeros
 * elsewhere.
 */
const toTotals = (share: number, isMuted: boolean, isThread: boolean): UnreadTotals => ({
  total: share,
  chatsCount: share > 0 && !isMuted ? 1 : 0,
  unmuted: isMuted ? 0 : share,
  threadsUnmuted: isThread && !isMuted ? share : 0,
});

/**
 * Writes into `totals`, which must therefore be a copy. When a chat that is not muted goes from 1
 * to 3, total and unmuted grow by 2 and the chat count stays, as 1 is added and 1 taken away.
 */
function adjust(totals: UnreadTotals, plus: UnreadTotals, minus: UnreadTotals): void {
  totals.total += plus.total - minus.total;
  totals.chatsCount += plus.chatsCount - minus.chatsCount;
  totals.unmuted += plus.unmuted - minus.unmuted;
  totals.threadsUnmuted += plus.threadsUnmuted - minus.threadsUnmuted;
}

/**
 * The inner totals need a copy of their own, or adjusting them would alter the state before and
 * the shared `noUnread`.
 */
const copyUnread = (unread: OrganizationUnread): OrganizationUnread => ({
  ...unread,
  filteredByNS: { ...unread.filteredByNS },
});

/** Nearly every chat stays where it was. */
const uniteLists = (before: readonly number[], after: readonly number[]): Iterable<number> =>
  before.length === 0 || before === after ? after : new Set([...before, ...after]);

/**
 * Filled on first use and then kept, so a later change of the parameter has no effect.
 */
let namespaceFilter: ReadonlySet<number> | undefined;

function passesNamespaceFilter(chatId: string): boolean {
  namespaceFilter ??= new Set(getGlobalParam("unreadCounterNsFilter", []));
  // An empty filter lets no chat through, which leaves the filtered totals at zero.
  return namespaceFilter.size > 0 && namespaceFilter.has(getChatNamespace(chatId) ?? -1);
}

/** Adjusts the badges by what changed, without counting all chats again. */
export const updateUnreadCounters: MetastoreUpdater = (after, before, { $feedback }) => {
  if (!after.authId) return after;
  const { unreadCounters } = after.metastore;
  const { changedChatIds, changedUnreadCounterChatIds, mutingsChanged } = $feedback;
  const others = new Set(findCandidates(after, before));

  // A mutable copy; the old counts are still read from the original map, which stays as it was.
  const byChatId = unreadCounters.byChatId.asMutable();
  // Holds only the organisations whose sums change in this dispatch.
  const byOrg = new Map<number, OrganizationUnread>();
  let isChanged = false;
  for (const chatId of unite(changedChatIds, changedUnreadCounterChatIds, mutingsChanged, others)) {
    const chat = after.chats.get(chatId);
    const oldCount = unreadCounters.byChatId.get(chatId, 0);
    const count = chat ? countUnread(after, chat) : 0;
    // A chat that counted nothing and still counts nothing cannot change a sum, whatever happened
    // to its muting or organisations.
    if (oldCount === 0 && count === 0) continue;
    const oldChat = before.chats.get(chatId);
    // Muting and organisations come from the state before, to subtract just what this chat had
    // added.
    const old: CountedChat = {
      count: oldCount,
      isMuted: isChatMuted(before.buckets.chat_mutings?.data, chatId),
      organizationIds: oldChat ? getOrganizationIdsOf(before, oldChat) : [],
    };
    const next: CountedChat = {
      count,
      isMuted: isChatMuted(after.buckets.chat_mutings?.data, chatId),
      organizationIds: chat ? getOrganizationIdsOf(after, chat) : [],
    };

    const isThread = isThreadId(chatId);
    // Goes over old and new organisations, so that a chat that moved is subtracted in one and
    // added in the other.
    for (const orgId of uniteLists(old.organizationIds, next.organizationIds)) {
      const minus = toTotals(getShare(old, orgId, before.currentOrgId), old.isMuted, isThread);
      const plus = toTotals(getShare(next, orgId, after.currentOrgId), next.isMuted, isThread);
      // Equal totals and equal unmuted shares suffice, since the other two numbers follow from the
      // unmuted share.
      if (minus.total === plus.total && minus.unmuted === plus.unmuted) continue;
      let totals = byOrg.get(orgId);
      if (!totals) {
        // Copied once per organisation, after which further chats adjust the same copy.
        totals = copyUnread(unreadCounters.byOrg.get(orgId, noUnread));
        byOrg.set(orgId, totals);
      }
      adjust(totals, plus, minus);
      if (passesNamespaceFilter(chatId)) adjust(totals.filteredByNS, plus, minus);
    }
    if (next.count !== old.count) {
      isChanged = true;
      // Chats without unread messages have no entry, so asking whether the map has a chat tells
      // whether it holds any.
      if (next.count > 0) byChatId.set(chatId, next.count);
      else byChatId.delete(chatId);
    }
  }
  // Both are checked because muting changes the sums but not the count of the chat.
  if (!isChanged && byOrg.size === 0) return after;
  const next: UnreadCounters = {
    byChatId: byChatId.asImmutable(),
    byOrg: unreadCounters.byOrg.merge(byOrg),
    updateToken: {},
  };
  return withMetastore(after, { unreadCounters: next });
};
