import { Provider } from "react-redux";
import { StreamChat } from "stream-chat";
import { Channel, Chat, VirtualizedMessageList } from "stream-chat-react";
import "stream-chat-react/css/index.css";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mountView, nextFrame } from "#www/uikit/testing/mount-view.ts";
import { ChatContainer } from "./chat-container.tsx";

export const name = "open a chat of 3,000 messages and wheel back through 1,000, against stream-chat-react";

const messageCount = 3000;
const wheeledBack = 1000;
const step = 400;
const touchStep = 40;
const box = "display: grid; position: fixed; inset: 0; height: 700px";
const textOf = (index: number) => `Message ${index}: ${"the crates stand at the gate. ".repeat(1 + (index % 4))}`;

const store = createAppStore({ authId: me });
setAppStore(store);
store.dispatch(
  sharedActions.updateHistory({
    authId: me,
    users: [me, friend].map(guid => ({ guid, display_name: `Name of ${guid}`, version: 1 })),
    chats: [makeChat(groupId)],
    histories: [
      makeHistory(
        groupId,
        Array.from({ length: messageCount }, (_, index) =>
          makeMessage(index + 1, { data: { text: { message_text: textOf(index + 1) } } }),
        ),
        messageCount,
      ),
    ],
  }),
);

const client = new StreamChat("bench");
client.userID = me;
client.user = { id: me };
client.wsPromise = Promise.resolve() as never;
const channel = client.channel("messaging", "bench");
channel.initialized = true;
channel.data = { own_capabilities: [] };
channel.state.initMessages();
const messages = Array.from({ length: messageCount }, (_, index) => ({
  id: String(index + 1),
  text: textOf(index + 1),
  user: { id: friend, name: "Friend" },
  created_at: new Date(index * 60_000).toISOString(),
}));
channel.state.addMessagesSorted(messages as never, false, true, true, "latest");

/** Scrolls by the same way in each frame until the message that stood so far back has been seen. */
async function wheelBack(host: Element, scroll: () => void) {
  const target = `Message ${messageCount - wheeledBack}:`;
  for (let turn = 0; turn < 2000 && !host.textContent?.includes(target); turn++) {
    scroll();
    await nextFrame();
  }
  if (!host.textContent?.includes(target)) throw new Error(`${target} never came`);
}

async function waitForText(host: Element, text: string) {
  for (let frame = 0; frame < 2000 && !host.textContent?.includes(text); frame++) await nextFrame();
  if (!host.textContent?.includes(text)) throw new Error(`${text} never came`);
}

export async function ours() {
  // Each opening begins at the end, not where the one before it was left.
  store.dispatch(conversationsActions.setAnchor(groupId, undefined));
  const { host, unmount } = mountView(
    <Provider store={store}>
      <ChatContainer chatId={groupId} />
    </Provider>,
    box,
  );
  await waitForText(host, `Message ${messageCount}:`);
  const viewport = host.querySelector("[data-scroll-container]");
  await wheelBack(host, () => {
    // A touch pad's small steps: a notch of a wheel would be spread over several frames.
    for (let done = 0; done < step; done += touchStep) {
      viewport?.dispatchEvent(new WheelEvent("wheel", { deltaY: -touchStep, bubbles: true }));
    }
  });
  unmount();
}

export async function yardstick() {
  const { host, unmount } = mountView(
    <Chat client={client}>
      <Channel channel={channel}>
        <VirtualizedMessageList />
      </Channel>
    </Chat>,
    box,
  );
  await waitForText(host, `Message ${messageCount}:`);
  const scroller = host.querySelector("[data-virtuoso-scroller]");
  await wheelBack(host, () => scroller?.scrollBy(0, -step));
  unmount();
}
