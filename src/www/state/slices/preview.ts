/*
 * Caches link previews by address, each with the time until which it is valid. Expiry is only
 * stored here, not checked.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface PreviewEntry<Data = unknown> {
  validUntil: number;
  data?: Data;
}

/** Link previews by address. */
export type PreviewState = Record<string, PreviewEntry | undefined>;

const preview = createActionNamespace("preview");

export const previewActions = {
  update: preview.createAction("update", (url: string, validUntil: number, data?: unknown) => ({
    url,
    validUntil,
    data,
  })),
};

export const previewReducer = createSliceReducer<PreviewState>({}).add(
  previewActions.update,
  (state, { url, validUntil, data }) => {
    // An update without data extends validUntil and keeps the preview already known. If there is
    // none, the entry is stored without a data field.
    const known = data ?? state[url]?.data;
    state[url] = known === undefined ? { validUntil } : { validUntil, data: known };
  },
);
