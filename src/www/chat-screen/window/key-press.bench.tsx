import { baseKeymap } from "prosemirror-commands";
import { keymap } from "prosemirror-keymap";
import { Schema } from "prosemirror-model";
import { EditorState } from "prosemirror-state";
import { EditorView } from "prosemirror-view";
import "prosemirror-view/style/prosemirror.css";
import { Provider } from "react-redux";
import { ChatRole } from "#www/chats/model/chat-rights.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mountView, nextFrame, settle } from "#www/uikit/testing/mount-view.ts";
import { ChatContainer } from "./chat-container.tsx";

export const name = "a key in the composer with 10,000 messages open, against bare ProseMirror";

const everyRight = 0xffffff;
const messageCount = 10_000;

const store = createAppStore({ authId: me });
setAppStore(store);
store.dispatch(
  sharedActions.updateHistory({
    authId: me,
    users: [],
    chats: [makeChat(groupId, { relations: { rights: everyRight, version: 1, role: ChatRole.MEMBER } })],
    histories: [
      makeHistory(
        groupId,
        Array.from({ length: messageCount }, (_, index) => makeMessage(index + 1)),
        messageCount,
      ),
    ],
  }),
);
const chat = mountView(
  <Provider store={store}>
    <ChatContainer chatId={groupId} />
  </Provider>,
  "display: grid; position: fixed; inset: 0 50% 0 0; height: 700px",
);
await settle(10);
const field = chat.host.querySelector("textarea");

const schema = new Schema({
  nodes: { doc: { content: "paragraph+" }, paragraph: { content: "text*", toDOM: () => ["p", 0] }, text: {} },
});
const place = document.createElement("div");
place.style.cssText = "position: fixed; inset: 0 0 0 50%";
document.body.append(place);
const editor = new EditorView(place, { state: EditorState.create({ schema, plugins: [keymap(baseKeymap)] }) });

let keys = 0;
async function press() {
  // The text stays as long as a message is.
  if (++keys % 200 === 0) document.execCommand("selectAll");
  document.execCommand("insertText", false, "a");
  await nextFrame();
}

export async function ours() {
  if (document.activeElement !== field) field?.focus();
  await press();
}

export async function yardstick() {
  if (!editor.hasFocus()) editor.focus();
  await press();
}
