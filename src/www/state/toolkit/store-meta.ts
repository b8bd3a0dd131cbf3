import type { MessageData } from "#www/chats/model/message-record.ts";
import { ConditionHolder } from "./condition-holder.ts";

/** An edit that is shown before the backend confirmed it. */
export interface ProactiveEdit {
  id: string;
  version: number;
}

/** How far a composer's text is on its way to the database. */
export interface DraftStatus {
  /** A write has begun. */
  pending: () => void;
  /** Nothing has to be written. */
  release: () => void;
  commit: () => void;
}

export interface PendingSeenMarker {
  timestamp: number;
  seqno: number;
}

/** Mutable companions of the store: one record for the life of the page. */
export interface StoreMeta {
  proactiveDeletions: Map<string, Set<number>>;
  proactiveEditions: Map<string, Map<number, ProactiveEdit>>;
  forcedTextMessages: Map<string, MessageData>;
  cancelEditAction: (chatId: string, timestamp: number) => void;
  activeChats: ConditionHolder;
  notCommitedSeenMarkers: Map<string, PendingSeenMarker>;
  drafts: Map<string, DraftStatus>;
}

export function createStoreMeta(): StoreMeta {
  return {
    proactiveDeletions: new Map(),
    proactiveEditions: new Map(),
    forcedTextMessages: new Map(),
    cancelEditAction: () => {},
    activeChats: new ConditionHolder(),
    notCommitedSeenMarkers: new Map(),
    drafts: new Map(),
  };
}

export const storeMeta = createStoreMeta();
