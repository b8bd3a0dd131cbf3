import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";
import { currentOrgIdActions } from "./current-org-id.ts";

export interface ChatListState {
  currentFolderId: string | undefined;
}

const chatList = createActionNamespace("chatList");

export const chatListActions = {
  setFolder: chatList.createAction("setFolder", (id: string | undefined) => ({ id })),
  /** Rows that left the open folder: the list fades them out instead of dropping them at once. */
  removedFromFolder: chatList.createAction("removedFromFolder", (chatIds: ReadonlySet<string>) => ({ chatIds })),
};

export const chatListReducer = createSliceReducer<ChatListState>({ currentFolderId: undefined })
  .add(chatListActions.setFolder, (state, { id }) => {
    state.currentFolderId = id;
  })
  .add(currentOrgIdActions.set, state => {
    state.currentFolderId = undefined;
  });
