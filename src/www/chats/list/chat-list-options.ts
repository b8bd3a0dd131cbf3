import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { RootState } from "#www/state/types.ts";

export type SelectedFolder = { folderId: string } | { mainFolder: true };

export interface ChatListOptions {
  includeRegularChats?: boolean;
  includePinnedChats?: boolean;
  includeRecommendedChats?: boolean;
  includeRecentSearch?: boolean;
  /** A line below the pinned chats. */
  includeSeparator?: boolean;
  includeOnlyThreads?: boolean;
  /** Shows the open chat even though the user has not joined it. */
  includeSelectedChatWithoutMembership?: boolean;
  selectedChatId?: string | undefined;
  selectedFolder?: SelectedFolder | undefined;
  chatListFilter?: (chat: ChatRecord, state: RootState) => boolean;
  getTime?: (chatId: string, timestamp: number) => number;
  withMarkers?: boolean;
  compact?: boolean;
  setHotKeys?: boolean;
  metaInfoCallback?: (info: { hasChats: boolean }) => void;
}
