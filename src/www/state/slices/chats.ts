/*
 * Keeps the chat records by id and merges into them what histories, registry updates, counters and
 * pin events report. Additions and patches end in storeChat, which discards results equal to the
 * known record and notes the rest in `$feedback`, where removals are noted as well. That object
 * tells its reader which ids were added, changed or removed. Versions settle conflicts for whole
 * records, and relations carry a separate version of their own.
 */
import isEqual from "fast-deep-equal";
import { Map as ImmutableMap } from "immutable";
import type { RegistryChat } from "#shared/protocol/registry-records.ts";
import type { StateSyncPayload } from "#shared/protocol/state-sync.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord, ChatRelationsRecord } from "#www/chats/model/chat-record.ts";
import type { PinEvent } from "#www/chats/model/server-event.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import type { Feedback } from "#www/state/toolkit/feedback.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export type ChatsState = ImmutableMap<string, ChatRecord>;

/**
 * Picks the payload type of one kind of sync message by its `type` tag, so the action creators
 * follow the protocol definition.
 */
type SyncData<Type extends StateSyncPayload["type"]> = Extract<StateSyncPayload, { type: Type }>["data"];

const chats = createActionNamespace("chats");

export const chatsActions = {
  addChat: chats.createAction("addChat", (chat: ChatRecord) => ({ chat })),
  updateInfo: chats.createAction("updateInfo", (data: RegistryChat) => ({ data })),
  updateMembers: chats.createAction("updateMembers", (data: SyncData<"members_changed_v2">) => ({ data })),
  updateRoles: chats.createAction(
    "updateRoles",
    (data: SyncData<"roles_changed">, relations?: ChatRelationsRecord) => ({
      data,
      relations,
    }),
  ),
  setRelations: chats.createAction("setRelations", (chatId: string, relations: ChatRelationsRecord) => ({
    chatId,
    relations,
  })),
  setPinned: chats.createAction("setPinned", (data: PinEvent) => ({ data })),
  setMembersCount: chats.createAction("setMembersCount", (chatId: string, count: number) => ({ chatId, count })),
};

/**
 * On equal versions the incoming relations win, so a resend with the same version still takes
 * effect.
 */
const newerRelations = (known: ChatRelationsRecord, incoming: ChatRelationsRecord) =>
  incoming.version >= known.version ? incoming : known;

function mergeChat(known: ChatRecord, incoming: ChatRecord): ChatRecord {
  // Settled before the chat versions are compared, because an older chat record can still carry
  // newer relations.
  const relations = newerRelations(known.relations, incoming.relations);
  // With version 5 known, an incoming 4 can change only the relations. An incoming 5 is laid over
  // the known fields, and a 6 replaces them apart from what is restored below.
  if (incoming.version < known.version) return { ...known, relations };
  // The order of the spreads matters, since later ones override `incoming`. Pins come from a lazy
  // record even when it has none, which clears them. In return, a lazy record does not displace
  // the members and roles of a fully loaded chat, which also keeps its own `lazy` value.
  return {
    // What a newer record leaves out is gone: an alias, for instance.
    ...(incoming.version === known.version && known),
    ...incoming,
    relations,
    threadParentMessage: incoming.threadParentMessage ?? known.threadParentMessage,
    // Only histories tell what is pinned; they come without the people in the chat.
    ...(incoming.lazy
      ? { pinned_messages: incoming.pinned_messages, pinned_timestamp: incoming.pinned_timestamp }
      : { pinned_messages: known.pinned_messages, pinned_timestamp: known.pinned_timestamp }),
    ...(incoming.lazy && !known.lazy && { members: known.members, roles: known.roles, lazy: known.lazy }),
  };
}

function storeChat(state: ChatsState, known: ChatRecord | undefined, next: ChatRecord, feedback: Feedback): ChatsState {
  // Returning the same map for an equal record means that repeated data leaves no feedback and no
  // new state.
  if (known && isEqual(known, next)) return state;
  // New ids go to one of two sets, depending on whether they name a thread; `changedChatIds` then
  // receives new and updated ids alike.
  if (!known) (isThreadId(next.chat_id) ? feedback.addedThreadsIds : feedback.addedChatIds).add(next.chat_id);
  feedback.changedChatIds.add(next.chat_id);
  // For a new chat the known side is undefined, so it is reported here only if it comes with
  // organization ids.
  if (!isEqual(known?.organization_ids, next.organization_ids)) {
    feedback.chatIdsWithOrganizationsChanged.add(next.chat_id);
  }
  return state.set(next.chat_id, next);
}

function addChat(state: ChatsState, chat: ChatRecord, feedback: Feedback): ChatsState {
  const known = state.get(chat.chat_id);
  // An unknown chat is stored exactly as it came; merging needs an earlier record.
  return storeChat(state, known, known ? mergeChat(known, chat) : chat, feedback);
}

function patchChat(
  state: ChatsState,
  chatId: string,
  feedback: Feedback,
  patch: (chat: ChatRecord) => Partial<ChatRecord>,
): ChatsState {
  // A patch never creates a chat: an unknown id leaves the map as it is. An empty patch yields an
  // equal copy, which storeChat discards.
  const known = state.get(chatId);
  return known ? storeChat(state, known, { ...known, ...patch(known) }, feedback) : state;
}

function removeChat(state: ChatsState, chatId: string, feedback: Feedback): ChatsState {
  if (!state.has(chatId)) return state;
  // A removed id enters both sets, so a reader that looks only at `changedChatIds` learns of it
  // too.
  feedback.removedChats.add(chatId);
  feedback.changedChatIds.add(chatId);
  return state.delete(chatId);
}

/**
 * These handlers return the next map, and returning `state` itself means no change. setRelations
 * stores what it is given, while updateRoles compares versions first. A pin event with a timestamp
 * of 0 clears `pinned_timestamp`.
 */
export const chatsReducer = createSliceReducer<ChatsState>(ImmutableMap())
  .add(sharedActions.updateHistory, (state, { chats = [], cleanup = [], $feedback }) =>
    state.withMutations(next => {
      // Inside withMutations `next` is changed in place, so the maps returned by the helpers can
      // be ignored. Elsewhere the returned map must be kept.
      for (const chat of chats) addChat(next, chat, $feedback);
      // Runs after the additions, so an id that is in both lists ends up removed.
      for (const chatId of cleanup) removeChat(next, chatId, $feedback);
    }),
  )
  .add(sharedActions.createPrivateChat, (state, { chat, $feedback }) => addChat(state, chat, $feedback))
  .add(sharedActions.removeChat, (state, { chatId, $feedback }) => removeChat(state, chatId, $feedback))
  .add(sharedActions.updateCounters, (state, { counters, $feedback }) => {
    let next = state;
    for (const { chats } of counters) {
      for (const { chat_id, members_count } of chats) {
        // `next` is carried from patch to patch; starting from `state` each time would keep only
        // the last count. A count of 0 is applied, and only a missing one is skipped.
        if (members_count !== undefined) next = patchChat(next, chat_id, $feedback, () => ({ members_count }));
      }
    }
    return next;
  })
  .add(chatsActions.addChat, (state, { chat, $feedback }) => addChat(state, chat, $feedback))
  .add(chatsActions.updateInfo, (state, { data, $feedback }) =>
    patchChat(state, data.chat_id, $feedback, known => {
      // A missing version counts as the current one, so the update applies; with 7 known, a 6
      // gives an empty patch.
      if ((data.version ?? known.version) < known.version) return {};
      // Rights travel in `relations`, which have a version of their own.
      const { chat_member: _member, rights: _rights, role: _role, role_version: _roleVersion, ...info } = data;
      // An undefined value would overwrite the known field when the patch is spread, so such
      // entries are dropped. Null passes through.
      const given = Object.fromEntries(Object.entries(info).filter(([, value]) => value !== undefined));
      return given as Partial<ChatRecord>;
    }),
  )
  .add(chatsActions.updateMembers, (state, { data, $feedback }) =>
    patchChat(state, data.chat_id, $feedback, known => {
      const removed = new Set(data.removed_users?.map(user => user.guid));
      const added = data.added_users?.map(user => user.guid) ?? [];
      // Additions come after removals, and the set drops duplicates: members [a, b] with b removed
      // and a and c added give [a, c]. A guid in both lists stays a member.
      const members = [...new Set([...known.members.filter(guid => !removed.has(guid)), ...added])];
      // Keeps the version from going back: with 7 known, an incoming 5 or none at all leaves 7.
      const version = Math.max(known.version, data.version ?? 0);
      return { members, version, members_count: data.members_count ?? known.members_count };
    }),
  )
  .add(chatsActions.updateRoles, (state, { data, relations, $feedback }) =>
    patchChat(state, data.chat_id, $feedback, known => ({
      version: Math.max(known.version, data.version ?? 0),
      roles: data.roles ?? known.roles,
      relations: relations ? newerRelations(known.relations, relations) : known.relations,
    })),
  )
  .add(chatsActions.setRelations, (state, { chatId, relations, $feedback }) =>
    patchChat(state, chatId, $feedback, () => ({ relations })),
  )
  .add(chatsActions.setPinned, (state, { data, $feedback }) =>
    patchChat(state, data.chat_id, $feedback, known => ({
      pinned_timestamp: data.timestamp || undefined,
      pinned_messages: known.pinned_messages?.filter(message => message.timestamp === data.timestamp),
    })),
  )
  .add(chatsActions.setMembersCount, (state, { chatId, count, $feedback }) =>
    patchChat(state, chatId, $feedback, () => ({ members_count: count })),
  );
