import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { HistoryPage } from "./history/history-request.ts";
import type { AppThunk, RootState } from "./types.ts";

/** What the store's effects and synchronisation need of the modules built on them. */
export interface StatePorts {
  /** The chat that is open. */
  getCurrentChatId(): string | undefined;
  leaveCurrentChat(): void;
  showErrorNotice(error: unknown, text: string): void;
  /** Another user, or other organisations: only a fresh page shows the right data. */
  reloadOnUserChanged(source: string): void;
  /** The chats at the top of the list, in its order. */
  getFirstChatIds(state: RootState, count: number): readonly string[];
  /** What a screen reader says of the newest message of the open chat. */
  describeLastMessage(state: RootState, chatId: string): readonly string[];
  getChatTitle(state: RootState, chatId: string): string;
  /** Tells a bot that its chat is still open after the synchronisation. */
  sendChatOpenAfterSync(chatId: string): AppThunk;
  /** Loads a page of a chat's history into the store. */
  fetchMessages(page: HistoryPage): AppThunk<Promise<unknown>>;
  handleIncomingMessage(message: MessageRecord): AppThunk;
  /** Messages that a media view holds stay in the cache. */
  isShownInMediaView(message: MessageRecord): boolean;
}

const nothing = () => {};

/** Filled once at start, before the store is created. */
export const statePorts: StatePorts = {
  getCurrentChatId: () => undefined,
  leaveCurrentChat: nothing,
  showErrorNotice: nothing,
  reloadOnUserChanged: nothing,
  getFirstChatIds: ({ metastore }, count) => metastore.order.ids.slice(0, count),
  describeLastMessage: () => [],
  getChatTitle: (state, chatId) => state.chats.get(chatId)?.name ?? "",
  sendChatOpenAfterSync: () => nothing,
  fetchMessages: () => () => Promise.resolve(),
  handleIncomingMessage: () => nothing,
  isShownInMediaView: () => false,
};

export function setStatePorts(ports: Partial<StatePorts>): void {
  Object.assign(statePorts, ports);
}
