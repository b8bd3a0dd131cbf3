import type { MeetingInfo } from "#www/chats/model/meeting-info.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { HistoryPage } from "./history/history-request.ts";
import type { PushSettings } from "./optimistic/set-push-notifications-action-handler.ts";
import type { AppThunk, RootState } from "./types.ts";

/** The part of running meetings that follows the store. */
export interface MeetingPorts {
  setActiveChatId(chatId: string | undefined): void;
  getReducedMeetingsInfo(meetingIds: string[]): Promise<MeetingInfo[]>;
  cancelOutgoingRinging(): void;
  /** Ends the call of that meeting, and its ringing. */
  handleEnded(meetingId: string): void;
  sendTimeMark(name: string, params: object): void;
}

/** What the store's effects and synchronisation need of the modules built on them. */
export interface StatePorts {
  /** The chat that is open. */
  getCurrentChatId(): string | undefined;
  leaveCurrentChat(): void;
  /** Reads texts out to who does not see the screen. */
  announce(...texts: string[]): void;
  forgetRecommendedContacts(): void;
  meetings: MeetingPorts;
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
  /** Sends one that stands in its chat already. */
  sendMessage(message: MessageRecord): AppThunk;
  /** Subscribes to pushes over the web or ends that, where the page can. */
  updateWebPush(settings: PushSettings): Promise<void>;
  /** For a local copy that the committed one replaces, or that the user gave up. */
  releaseFiles(message: MessageRecord): void;
  canEditMessage(state: RootState, message: MessageRecord): boolean;
}

const nothing = () => {};

/** Filled once at start, before the store is created. */
export const statePorts: StatePorts = {
  getCurrentChatId: () => undefined,
  leaveCurrentChat: nothing,
  announce: nothing,
  forgetRecommendedContacts: nothing,
  meetings: {
    setActiveChatId: nothing,
    getReducedMeetingsInfo: () => Promise.resolve([]),
    cancelOutgoingRinging: nothing,
    handleEnded: nothing,
    sendTimeMark: nothing,
  },
  reloadOnUserChanged: nothing,
  getFirstChatIds: ({ metastore }, count) => metastore.order.ids.slice(0, count),
  describeLastMessage: () => [],
  getChatTitle: (state, chatId) => state.chats.get(chatId)?.name ?? "",
  sendChatOpenAfterSync: () => nothing,
  fetchMessages: () => () => Promise.resolve(),
  handleIncomingMessage: () => nothing,
  sendMessage: () => nothing,
  updateWebPush: () => Promise.resolve(),
  releaseFiles: nothing,
  canEditMessage: () => true,
};

export function setStatePorts(ports: Partial<StatePorts>): void {
  Object.assign(statePorts, ports);
}
