/*
 * Remembers under which file name a file of a message was downloaded. init replaces the whole map,
 * while add and remove copy the inner record of one message and leave the old one untouched.
 */
import { Map as ImmutableMap } from "immutable";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** File names by message id and file id. */
export type DownloadsState = ImmutableMap<string, Record<string, string>>;

const downloads = createActionNamespace("downloads");

export const downloadsActions = {
  init: downloads.createAction("init", (downloads: DownloadsState) => ({ downloads })),
  add: downloads.createAction("add", (messageId: string, fileId: string, filename: string) => ({
    messageId,
    fileId,
    filename,
  })),
  remove: downloads.createAction("remove", (messageId: string, fileId: string) => ({ messageId, fileId })),
};

export const downloadsReducer = createSliceReducer<DownloadsState>(ImmutableMap())
  .add(downloadsActions.init, (_, { downloads }) => downloads)
  .add(downloadsActions.add, (state, { messageId, fileId, filename }) =>
    state.set(messageId, { ...state.get(messageId), [fileId]: filename }),
  )
  .add(downloadsActions.remove, (state, { messageId, fileId }) => {
    // An unknown message gives an empty record, so removing from it does no harm.
    const { [fileId]: _removed, ...files } = state.get(messageId) ?? {};
    // Removing the last file drops the message too, so remove leaves no empty records behind.
    return Object.keys(files).length > 0 ? state.set(messageId, files) : state.delete(messageId);
  });
