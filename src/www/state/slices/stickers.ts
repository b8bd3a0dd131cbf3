/*
 * Keeps sticker packs by id, a flag for whether they were requested, and the id of the chosen
 * pack. Local storage is read once, when the first state is built; the handlers touch nothing but
 * the state.
 */
import { safeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface StickerRecord {
  sticker_id: string;
  [detail: string]: unknown;
}

export interface StickerPack {
  pack_id: string;
  title?: string;
  stickers: StickerRecord[];
  [detail: string]: unknown;
}

export interface StickersState {
  /**
   * The undefined in the type makes readers handle an id whose pack is not loaded.
   */
  packs: Record<string, StickerPack | undefined>;
  packsRequested: boolean;
  activePackId: string;
}

const stickers = createActionNamespace("stickers");

export const stickersActions = {
  updatePacks: stickers.createAction("updatePacks", (packs: StickerPack[]) => ({ packs })),
  selectPack: stickers.createAction("selectPack", (packId: string) => ({ packId })),
  setPacksRequested: stickers.createAction("setPacksRequested", (packsRequested: boolean) => ({ packsRequested })),
};

export const stickersReducer = createSliceReducer<StickersState>(() => ({
  packs: {},
  packsRequested: false,
  activePackId: safeLocalStorage.getItem("activeStickerPackId") ?? "",
}))
  .add(stickersActions.updatePacks, (state, { packs }) => {
    // A pack with a known id replaces the stored one whole, stickers included. Packs that the list
    // leaves out stay.
    for (const pack of packs) state.packs[pack.pack_id] = pack;
  })
  .add(stickersActions.selectPack, (state, { packId }) => {
    // The id is not checked against packs, so it may name one that is yet to arrive.
    state.activePackId = packId;
  })
  .add(stickersActions.setPacksRequested, (state, { packsRequested }) => {
    state.packsRequested = packsRequested;
  });
