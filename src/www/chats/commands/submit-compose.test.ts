/*
 * Checks what the composer sends, keeps and gives back. The tests set its state directly through
 * composeActions.update, run a command such as submitCompose, and then read the compose state and
 * the messages shown. Several of them turn on prevState, the text that was being written before an
 * edit began and that must survive the edit. Where nothing can be sent, the callback gets an error
 * and no message appears in the chat.
 */
import { describe, expect, it, vi } from "vitest";
import { getLastMessage } from "#www/chats/selectors/message-selectors.ts";
import { getShown, prepareSending, sendMessage, settle, store } from "#www/chats/test-support/sending.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { groupId, makeMessage, me } from "#www/state/test-support/records.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { forwardWithMessage, replyWithMessage } from "./compose-commands.ts";
import { handleIncomingPlainMessage } from "./incoming-message.ts";
import { pasteIntoCompose } from "./open-chat-target.ts";
import { submitCompose } from "./submit-compose.ts";

vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

prepareSending();

describe("the composer", () => {
  it("sends those whom it mentions by their ids, whether it wrote names or ids", () => {
    sendMessage.mockReturnValue(new Promise(() => {}));
    const ann = { guid: "ann-1", display_name: "Ann Bee" };
    const zoe = { guid: "zoe-2", display_name: "Zoe" };
    const mentions = [
      { startOffset: 3, endOffset: 11, user: ann },
      { startOffset: 0, endOffset: 0, user: zoe },
    ];
    store.dispatch(composeActions.update({ chatId: groupId, text: "hi @Ann Bee and @zoe-2", mentions }));
    store.dispatch(submitCompose(groupId));
    const message = getLastMessage(store.getState(), groupId);
    expect(message?.data?.text?.message_text).toBe("hi @ann-1 and @zoe-2");
    // Sorted because only the set of mentioned users matters here, not their order.
    expect(message?.mentions?.map(({ guid }) => guid).sort()).toEqual(["ann-1", "zoe-2"]);
  });

  it("keeps its text when no message can be made of it", () => {
    const done = vi.fn();
    // The store has no such chat, so making the message fails. The text must not be cleared before
    // that is known.
    store.dispatch(composeActions.update({ chatId: "g.0.unknown", text: "hello" }));
    store.dispatch(submitCompose("g.0.unknown", [], [], done));
    expect(done).toHaveBeenCalledExactlyOnceWith(expect.any(Error));
    expect(store.getState().compose.get("g.0.unknown")?.text).toBe("hello");
  });

  it("keeps what was typed a moment ago when a link brings a text of its own", () => {
    // Stands for an open composer whose latest typing has not reached the store yet.
    const saveDraft = () => void store.dispatch(composeActions.update({ chatId: groupId, text: "just typed" }));
    const removeController = draftCommitController.addController(groupId, { saveDraft });
    // The pending draft has to be saved before the link's text is considered; otherwise the store
    // would look empty and the link's text would take the place of the typed one.
    store.dispatch(pasteIntoCompose(groupId, "from a link"));
    removeController();
    expect(store.getState().compose.get(groupId)?.text).toBe("just typed");
  });

  it.each([
    ["an answer", () => replyWithMessage({ chatId: groupId, timestamp: 3000 })],
    ["a forward", () => forwardWithMessage(groupId, [{ chatId: groupId, timestamp: 3000 }])],
  ])("holds what was being written when an edit is left: %s", (_name, turnTo) => {
    store.dispatch(composeActions.update({ chatId: groupId, text: "begun" }));
    const prevState = store.getState().compose.get(groupId);
    // The edit takes over the composer and carries the earlier state along in prevState.
    store.dispatch(composeActions.update({ chatId: groupId, text: "old", mode: ComposeMode.EDIT, prevState }));
    store.dispatch(turnTo());
    // The edited text "old" is gone, "begun" is back, and the answered or forwarded message is
    // attached to it.
    expect(store.getState().compose.get(groupId)).toMatchObject({ text: "begun", messagesKeys: [{ timestamp: 3000 }] });
  });

  it("sends nothing without text, not even an answer", () => {
    const done = vi.fn();
    const messagesKeys = [{ chatId: groupId, timestamp: 3000 }];
    // A single space counts as no text, and the quoted message does not make up for it.
    store.dispatch(composeActions.update({ chatId: groupId, text: " ", messagesKeys, mode: ComposeMode.QUOTE }));
    store.dispatch(submitCompose(groupId, [], [], done));
    expect(done).toHaveBeenCalledExactlyOnceWith(expect.any(Error));
    expect(getShown()).toEqual([]);
  });

  it("saves an edit into its message, and holds its words before all others when it is refused", async () => {
    // The message comes from the user, and arrives as sent, so that there is something of their
    // own to edit.
    const own = makeMessage(4, { from: { guid: me }, data: { text: { message_text: "old" } } });
    store.dispatch(handleIncomingPlainMessage(own));
    const messagesKeys = [{ chatId: groupId, timestamp: own.timestamp }];
    store.dispatch(composeActions.update({ chatId: groupId, text: "begun" }));
    const prevState = store.getState().compose.get(groupId);
    const edit = { chatId: groupId, text: "new", messagesKeys, mode: ComposeMode.EDIT, prevState };
    // The refusal reaches the code only after the current run, which leaves time to see the edit
    // shown in advance.
    const editMessage = vi.spyOn(messengerApi, "editMessage").mockRejectedValue(new Error("refused"));
    store.dispatch(composeActions.update(edit));
    store.dispatch(submitCompose(groupId));
    // The new text stands in the message before the backend has answered.
    expect(getShown()).toEqual([["new", "sent"]]);
    await settle();
    // After the refusal the message has its old text again, while the new words return to the
    // composer, still as an edit.
    expect(getShown()).toEqual([["old", "sent"]]);
    expect(store.getState().compose.get(groupId)).toMatchObject({ text: "new", mode: ComposeMode.EDIT });
    // Leaving the edit with restorePrevState brings back "begun", so the earlier text came through
    // both the submission and its failure.
    store.dispatch(composeActions.clear({ chatId: groupId, restorePrevState: true }));
    expect(store.getState().compose.get(groupId)).toMatchObject({ text: "begun", mode: ComposeMode.NEW });
    // The spy sits on the shared messengerApi object and would otherwise go on refusing edits in
    // later tests.
    editMessage.mockRestore();
  });
});
