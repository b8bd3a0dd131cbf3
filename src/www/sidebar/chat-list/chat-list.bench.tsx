/*
 * Measures how long frames take while the chat list scrolls and messages arrive, once for the
 * virtual list and once for a plain one. Both runs mount over a single store that is filled when
 * the module loads, and both go through the same scroll loop. The store is not reset between runs,
 * so each run starts with the messages of those before it.
 */
import { Provider } from "react-redux";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { appActions } from "#www/state/slices/app.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mountView, nextFrame, settle } from "#www/uikit/testing/mount-view.ts";
import { ChatListContainer } from "./chat-list-container.tsx";
import { ChatListEntry } from "./chat-list-entry.tsx";

export const name =
  "slowest frame in 20, 5,000 chats scrolled while messages come, against a plain list of the rows passed";
export const unit = "ms";
export const turns = 7;

const chatCount = 5000;
/**
 * 180 frames of 50 pixels scroll 9,000 pixels in all, and a message every tenth frame makes 18
 * messages a run.
 */
const frames = 180;
/** Pixels a frame: a wheel that is turned fast. */
const wheelSpeed = 50;
const messageEvery = 10;
/** More rows than are scrolled past. */
const plainRows = 200;
const box = "display: flex; position: fixed; inset: 0 auto auto 0; width: 320px; height: 700px";

/** The chat of place 0 has the newest message. */
const chatId = (place: number) => `g.0.${chatCount - place}`;
/**
 * Reversed, the ids run from `g.0.1` to `g.0.5000`. The histories below number their messages in
 * this order, so place 0, which is `g.0.5000`, gets message 5000.
 */
const ids = Array.from({ length: chatCount }, (_, place) => chatId(place)).reverse();

const store = createAppStore({ authId: me });
setAppStore(store);
store.dispatch(
  sharedActions.updateHistory({
    user: { guid: me, version: 1 },
    chats: ids.map(id => makeChat(id, { name: `Chat ${id}` })),
    histories: ids.map((id, index) => makeHistory(id, [makeMessage(index + 1, { chatId: id })])),
  }),
);
store.dispatch(appActions.setReady(true));
/**
 * The seeded messages used the numbers 1 to 5000, so the first live one is 5001. The count runs on
 * across runs, which keeps the numbers from repeating.
 */
let received = chatCount;

async function scrollInLiveUse(scroller: Element | null | undefined): Promise<number> {
  if (!scroller) throw new Error("There is nothing to scroll");
  await settle(10);
  const times: number[] = [];
  let last = await nextFrame();
  for (let frame = 1; frame <= frames; frame++) {
    scroller.scrollTop = frame * wheelSpeed;
    if (frame % messageEvery === 0) {
      // The receiving chats are at places 10, 20 and so on up to 180, all of them among the 200
      // rows that the plain list draws.
      const message = makeMessage(++received, { chatId: chatId(frame % plainRows) });
      store.dispatch(sharedActions.replaceMessages([message], me));
    }
    const now = await nextFrame();
    times.push(now - last);
    last = now;
  }
  // With 180 frames this takes index 9 of the times sorted from the longest down. The nine slowest
  // frames are left out, so a single hiccup does not decide the result.
  return times.toSorted((a, b) => b - a)[Math.floor(frames / 20)] ?? 0;
}

export async function ours() {
  const { host, unmount } = mountView(
    <Provider store={store}>
      <ChatListContainer messengerReady shown />
    </Provider>,
    box,
  );
  const time = await scrollInLiveUse(host.querySelector("[data-scroller]"));
  unmount();
  return time;
}

export async function yardstick() {
  const { host, unmount } = mountView(
    <Provider store={store}>
      <div style={{ flex: 1, overflow: "auto" }}>
        {Array.from({ length: plainRows }, (_, place) => (
          <ChatListEntry key={chatId(place)} chatId={chatId(place)} compact={false} />
        ))}
      </div>
    </Provider>,
    box,
  );
  const time = await scrollInLiveUse(host.firstElementChild);
  unmount();
  return time;
}
