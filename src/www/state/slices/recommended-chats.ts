/*
 * Stores recommended chats by chat_id together with the loading status. Receiving the chats
 * replaces the whole map and sets the status to ok in one step, so no separate setStatus is needed
 * on success.
 */
import { Map as ImmutableMap } from "immutable";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export type RecommendedChatsStatus = "idle" | "progress" | "ok" | "error";

export interface RecommendedChatsState {
  chats: ImmutableMap<string, ChatRecord>;
  status: RecommendedChatsStatus;
}

const recommendedChats = createActionNamespace("recommendedChats");

export const recommendedChatsActions = {
  setStatus: recommendedChats.createAction("setStatus", (status: RecommendedChatsStatus) => ({ status })),
};

/**
 * A status change keeps the chats, so earlier recommendations remain available during a reload or
 * after an error.
 */
export const recommendedChatsReducer = createSliceReducer<RecommendedChatsState>({
  chats: ImmutableMap(),
  status: "idle",
})
  .add(sharedActions.setRecommendedChats, (_, { chats }) => ({
    chats: ImmutableMap(chats.map(chat => [chat.chat_id, chat])),
    status: "ok",
  }))
  .add(recommendedChatsActions.setStatus, (state, { status }) => ({ ...state, status }));
