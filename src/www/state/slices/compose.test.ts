/*
 * Drives the composer reducer through a complete app store and checks when an entry counts as a
 * draft and how an edit gives back the text it interrupted.
 */
import { describe, expect, it } from "vitest";
import { createAppStore } from "#www/state/create-app-store.ts";
import { ComposeMode, composeActions } from "./compose.ts";

const chatId = "a";

/**
 * Every call creates its own store, so the tests share no entries. `getEntry` reads the store anew
 * each time and therefore sees the latest dispatch.
 */
function open() {
  const store = createAppStore();
  const update = (fields: object) => store.dispatch(composeActions.update({ chatId, ...fields }));
  return { store, update, getEntry: () => store.getState().compose.get(chatId) };
}

describe("a composer", () => {
  it("holds a draft for as long as there is something to send", () => {
    const { update, getEntry } = open();
    update({ text: "hello" });
    expect(getEntry()?.draftDate).toBeTypeOf("number");
    // Whitespace trims to nothing, so the draft date set by the first update has to disappear.
    update({ text: " \n" });
    expect(getEntry()?.draftDate).toBeUndefined();
    // The same text that made a draft before does not make one in this mode.
    update({ mode: ComposeMode.QUOTE, text: "hello" });
    expect(getEntry()?.draftDate).toBeUndefined();
  });

  it("returns from an edit to what was being written", () => {
    const { store, update, getEntry } = open();
    update({ text: "unsent" });
    // The argument is evaluated before the dispatch, so `prevState` holds the unsent entry and not
    // the edit.
    update({ mode: ComposeMode.EDIT, text: "old message", prevState: getEntry() });
    store.dispatch(composeActions.clear({ chatId, restorePrevState: true }));
    expect(getEntry()).toMatchObject({ mode: ComposeMode.NEW, text: "unsent" });
    // Without `restorePrevState` the composer is emptied, and the draft date goes with the text.
    store.dispatch(composeActions.clear({ chatId }));
    expect(getEntry()).toMatchObject({ text: "", draftDate: undefined });
  });
});
