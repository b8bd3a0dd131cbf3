/*
 * Sets the cost of drawing message rows with React against assigning the same markup as HTML. The
 * top level prepares the messages, the store and two host elements once, and the two exported
 * functions are the work to repeat. The first run of ours has to come before html is read, as it
 * produces the markup that yardstick uses.
 */
import { Provider } from "react-redux";
import { backendConfigDefaults } from "#config/backend-config-defaults.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mountView } from "#www/uikit/testing/mount-view.ts";
import { MessageRow } from "./message-row.tsx";

export const name = "draw 20 messages, against the same elements from plain HTML";

const rowCount = 20;
const everyRight = 0xffffff;

/**
 * Every third message is one's own and every fifth carries a reaction and a forwarded message. Of
 * 1 to 20, number 5 forwards number 4, and number 15 is both own and forwarding.
 */
function makeRow(index: number): MessageRecord {
  const fields = { from: { guid: index % 3 === 0 ? me : friend } };
  const text = { message_text: `Message ${index}: **the crates** stand at the gate.` };
  if (index % 5 !== 0) return makeMessage(index, { ...fields, data: { text } });
  const reactions = { reactions: [{ type: 0x1f44d, count: 2 }], userReactions: [] };
  const forwarded = [makeMessage(index - 1)];
  return makeMessage(index, { ...fields, data: { text }, forwarded, reactions });
}

const messages = Array.from({ length: rowCount }, (_, index) => makeRow(index + 1));
const flags = { base: { reactions: "1" }, runtime: {} };
const store = createAppStore({ authId: me, flags, config: backendConfigDefaults });
setAppStore(store);
store.dispatch(
  sharedActions.updateHistory({
    authId: me,
    users: [me, friend].map(guid => ({ guid, display_name: `Name of ${guid}`, version: 1 })),
    chats: [makeChat(groupId, { relations: { rights: everyRight, version: 1, role: undefined } })],
    histories: [makeHistory(groupId, messages, rowCount)],
  }),
);

const { host, render } = mountView(null, "position: fixed; inset: 0; overflow: clip");
const plain = document.createElement("div");
// Both hosts get the same position and clipping, so that layout works under equal conditions.
plain.style.cssText = host.style.cssText;
document.body.append(plain);

/**
 * Part of each row's key: a new number makes React mount all rows again, where equal keys would
 * let the memoised rows skip their work.
 */
let turn = 0;
export function ours() {
  turn += 1;
  render(
    <Provider store={store}>
      {messages.map(({ timestamp }, index) => (
        <MessageRow
          key={`${turn} ${timestamp}`}
          chatId={groupId}
          timestamp={timestamp}
          prevTimestamp={messages[index - 1]?.timestamp}
          nextTimestamp={messages[index + 1]?.timestamp}
        />
      ))}
    </Provider>,
  );
  // Reading the box makes the browser finish layout, so that its cost falls within the call;
  // yardstick does the same.
  return host.getBoundingClientRect();
}

ours();
const html = host.innerHTML;
export function yardstick() {
  plain.innerHTML = html;
  return plain.getBoundingClientRect();
}
