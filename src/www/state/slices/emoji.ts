/*
 * Keeps the recently used emoji, newest first, and the index of the active pack. init replaces the
 * state, while the other two cases assign to the state they are handed and return nothing.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** The first element identifies the emoji. */
export type EmojiEntry = [id: string, ...details: unknown[]];

export interface EmojiState {
  recents: EmojiEntry[];
  activePackIndex: number;
}

const maxRecents = 32;
const emoji = createActionNamespace("emoji");

export const emojiActions = {
  init: emoji.createAction("init", (state: EmojiState) => ({ state })),
  addRecents: emoji.createAction("addRecents", (emojis: EmojiEntry[]) => ({ emojis })),
  setActivePack: emoji.createAction("setActivePack", (activePackIndex: number) => ({ activePackIndex })),
};

export const emojiReducer = createSliceReducer<EmojiState>({ recents: [], activePackIndex: 0 })
  .add(emojiActions.init, (_, { state }) => state)
  .add(emojiActions.addRecents, (state, { emojis }) => {
    const recents = new Map<string, EmojiEntry>();
    // New entries come first and the first one per id wins: adding b and c to a and b gives b, c,
    // a, with the new details of b.
    for (const entry of [...emojis, ...state.recents]) {
      if (!recents.has(entry[0])) recents.set(entry[0], entry);
    }
    // Cut after duplicates are gone, so the oldest entries beyond 32 fall out.
    state.recents = [...recents.values()].slice(0, maxRecents);
  })
  .add(emojiActions.setActivePack, (state, { activePackIndex }) => {
    state.activePackIndex = activePackIndex;
  });
