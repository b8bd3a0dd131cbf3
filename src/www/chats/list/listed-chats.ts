import { arraysEqual } from "#shared/values/collections.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { isChatHidden } from "#www/chats/selectors/chat-selectors.ts";
import { areRowMarkersEnabled, getChatRowMarkers } from "#www/chats/selectors/marker-selectors.ts";
import type { ChatOrder } from "#www/state/metastore/chat-order.ts";
import type { RootState } from "#www/state/types.ts";
import { type ChatListItem, ChatListRowType } from "./chat-list-item.ts";
import { createListedTest } from "./listed-test.ts";

export interface ListedChatsOptions {
  compact: boolean;
  withMarkers: boolean;
}

interface Snapshot {
  /** All that decides on a row beside the chat's last message. */
  sources: readonly unknown[];
  order: ChatOrder;
  /** By place in the order; nothing for chats that the list leaves out. */
  rows: readonly (ChatListItem | undefined)[];
  items: readonly ChatListItem[];
}

/** What is the same for all chats of one pass. */
interface Pass {
  state: RootState;
  options: ListedChatsOptions;
  isListed: (chat: ChatRecord) => boolean;
}

const withUsedMarkers = (state: RootState, { compact, withMarkers }: ListedChatsOptions): ListedChatsOptions => ({
  compact,
  withMarkers: withMarkers && areRowMarkersEnabled(state),
});

/** News move a chat up here: these rows are looked at again whenever the order changes. */
const movingRows = 32;

/**
 * The user's chats by their last activity. After a message only the rows that moved are made again, however many chats
 * there are; each list that follows the store keeps an instance of its own.
 */
export class ListedChats {
  #last: Snapshot | undefined;

  get(state: RootState, options: ListedChatsOptions): readonly ChatListItem[] {
    const { order } = state.metastore;
    const sources = getSources(state, options);
    const last = this.#last;
    const isSameBase = !!last && arraysEqual(last.sources, sources);
    if (isSameBase && last.order === order) {
      return last.items;
    }
    const pass: Pass = { state, options: withUsedMarkers(state, options), isListed: createListedTest(state) };
    const rows = isSameBase ? moveRows(pass, last) : order.ids.map((id, place) => makeRow(pass, id, last?.rows[place]));
    const items = rows.filter(row => row !== undefined);
    this.#last = { sources, order, rows, items };
    return items;
  }
}

function getSources(state: RootState, { compact, withMarkers }: ListedChatsOptions): unknown[] {
  const { buckets, chats, config, currentOrgId, flags, users } = state;
  return [
    compact,
    withMarkers && areRowMarkersEnabled(state) && users,
    chats,
    flags,
    currentOrgId,
    config.hidden_namespaces,
    buckets.hidden_private_chats,
    buckets.restrictions,
    users.get(state.authId)?.organizations,
  ];
}

/** Both lists name the same chats in nearly the same order: rows are taken over while the names agree. */
function moveRows(pass: Pass, last: Snapshot): (ChatListItem | undefined)[] {
  const oldIds = last.order.ids;
  const rows: (ChatListItem | undefined)[] = [];
  let place = 0;
  for (const id of pass.state.metastore.order.ids) {
    if (oldIds[place] !== id && oldIds[place + 1] === id) {
      place += 1;
    }
    const isKept = oldIds[place] === id;
    const known = isKept ? last.rows[place] : undefined;
    rows.push(isKept && rows.length >= movingRows ? known : makeRow(pass, id, known));
    if (isKept) {
      place += 1;
    }
  }
  return rows;
}

/** Gives the known row back when the new one would be the same. */
function makeRow({ state, isListed, options }: Pass, chatId: string, known?: ChatListItem): ChatListItem | undefined {
  const time = state.metastore.order.times.get(chatId);
  const chat = time ? state.chats.get(chatId) : undefined;
  if (!time || !chat || !isListed(chat) || isChatHidden(state, chat)) {
    return undefined;
  }
  const isSame =
    known?.id === chatId &&
    known.time === time &&
    known.compact === options.compact &&
    !known.markers &&
    !options.withMarkers;
  return isSame ? known : makeChatRow(state, chatId, time, options);
}

export const makeChatRow = (
  state: RootState,
  id: string,
  time: number,
  { compact, withMarkers }: ListedChatsOptions,
): ChatListItem => ({
  type: ChatListRowType.CHAT,
  id,
  time,
  isSeparator: false,
  compact,
  markers: withMarkers ? getChatRowMarkers(state, id) : undefined,
});
