/*
 * Runs the data source against a real store and a made-up backend of 200 messages, where message n
 * has the timestamp n * 1000. `open` fills the store and `show` connects a source to it, so that
 * what a test dispatches reaches the source as a change of the store. `look` plays the scrolling
 * list, and `settled` lets fetches finish. The store, the recorded pages and the membership are
 * made anew before each test. Pages hold 20 messages, the first one 40, and the expected ranges
 * follow from that.
 */
import { beforeEach, expect, test } from "vitest";
import type { InfiniteListState } from "#www/chat-screen/list/infinite-list.tsx";
import { getAnchorIndex } from "#www/chat-screen/list/list-plan.ts";
import type { HistoryAnchor } from "#www/chats/model/history-anchor.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { createHistoryRequest, type HistoryPage } from "#www/state/history/history-request.ts";
import { setStatePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { conversationsActions } from "#www/state/slices/conversations.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { groupId, makeHistory, makeLocalMessage, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { MessageListDataSource } from "./message-list-data-source.ts";

let store: AppStore;
let source: MessageListDataSource;
let pages: HistoryPage[];
/**
 * Read at each call, so a test can change it before it opens the chat.
 */
let isMember: boolean;
let stop: () => void;

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index);
/**
 * Goes through the store like news from the backend, in one dispatch and so as one update of the
 * source.
 */
const receive = (...indexes: number[]) =>
  store.dispatch(
    sharedActions.replaceMessages(
      indexes.map(index => makeMessage(index)),
      me,
    ),
  );
const rows = () => source.state.timestamps.map(timestamp => Math.floor(timestamp / 1000));
/**
 * A timer fires after the promise callbacks that are queued by then, which is when the fetched
 * messages are in the store.
 */
const settled = () => new Promise(resolve => setTimeout(resolve));

/** A chat of 200 messages, whose last ones are known and of which the user has read up to `seen`. */
function open({
  known = range(150, 200),
  seen = 200,
  anchor,
}: {
  known?: number[];
  seen?: number;
  anchor?: HistoryAnchor;
} = {}) {
  const history = makeHistory(
    groupId,
    known.map(index => makeMessage(index)),
    seen,
  );
  store.dispatch(sharedActions.updateHistory({ histories: [history], authId: me }));
  if (anchor) store.dispatch(conversationsActions.setAnchor(groupId, anchor));
  show();
}

function show() {
  source = new MessageListDataSource(groupId, {
    getHistoryChunkLimit: () => 20,
    getStartHistoryChunkLimit: () => 40,
    isMember: () => isMember,
    setHistoryAnchor: anchor => store.dispatch(conversationsActions.setAnchor(groupId, anchor)),
    requestHistory: (name, query) => createHistoryRequest(store, name, query),
  });
  const update = () => {
    const { messages, conversations } = store.getState();
    const [registry, conversation] = [messages.chats.get(groupId), conversations.get(groupId)];
    if (registry && conversation) source.updateData(registry, conversation);
  };
  update();
  stop = store.subscribe(update);
}

function leave() {
  // Unsubscribes first: destroy stores the reader's place, and that dispatch would otherwise bring
  // new data to the source that is being closed.
  stop();
  source.destroy();
}

/**
 * `last` is the last visible row, while `end` lies one behind it. The closing `true` stands for a
 * scroll by the user, which the source accepts even while it is on the way to an anchor.
 */
const look = (first: number, last: number, fields: Partial<InfiniteListState> = {}) =>
  source.updateView(
    {
      begin: first,
      end: last + 1,
      firstVisibleIndex: first,
      lastVisibleIndex: last,
      translateY: 0,
      firstVisibleNodeAreas: [50, 0],
      scrollBottom: 0,
      autoreadEnabled: true,
      ...fields,
    },
    true,
  );

beforeEach(() => {
  store = createAppStore();
  pages = [];
  isMember = true;
  setStatePorts({
    fetchMessages: page => async () => {
      pages.push(page);
      // The page ends `offset` messages after `maxTimestamp`, but no later than 200: with 90_000,
      // an offset of 20 and a limit of 40 it runs from 71 to 110.
      const { maxTimestamp = 200_000, limit, offset = 0 } = page;
      const last = Math.min(200, Math.floor(maxTimestamp / 1000) + offset);
      receive(...range(Math.max(1, last - limit + 1), last));
    },
  });
});

test("a known chat opens at its newest message at once, without a loading state or a request", () => {
  open();
  expect(source.state).toMatchObject({ isLoading: false, isLast: true, isFirst: false });
  expect(source.state.anchor).toMatchObject({ timestamp: 200_000, align: "bottom", soft: true });
  expect(rows()).toEqual(range(161, 200));
  expect(pages).toEqual([]);
});

test("a chat with a message that could not be sent opens at that", () => {
  open();
  leave();
  store.dispatch(sharedActions.replaceMessages([makeLocalMessage(300)], me));
  show();
  const { anchor, timestamps } = source.state;
  // The anchor names message 200 with an offset of 1 for the one unsent message, which leads to
  // the last row.
  expect(anchor && getAnchorIndex(timestamps, anchor)).toBe(timestamps.length - 1);
  expect(rows().slice(-2)).toEqual([200, 300]);
});

test("a chat with news opens at the first new message, from the backend when it is not known", async () => {
  // Messages 195 to 200 do not reach down to 90, so the page has to be fetched.
  open({ seen: 90, known: range(195, 200) });
  expect(source.state.isLoading).toBe(true);
  await settled();
  expect(source.state).toMatchObject({
    isLoading: false,
    isLast: false,
    anchor: { timestamp: 90_000, offset: 1, align: "top" },
    unreadMarker: { timestamp: 90_000, count: 110 },
  });
  expect(rows()).toEqual(range(71, 110));
});

test("a visitor's chat opens at its newest message, and nothing in it is new", () => {
  isMember = false;
  open({ seen: 0 });
  expect(source.state.unreadMarker).toBeUndefined();
  expect(source.state.anchor).toMatchObject({ timestamp: 200_000, align: "bottom" });
});

test("pages join at both ends, and each is asked for once", async () => {
  open({ seen: 90, known: range(195, 200) });
  await settled();
  pages = [];
  source.loadMore("before");
  // The second call finds the first one's request still running and does nothing.
  source.loadMore("before");
  source.loadMore("after");
  await settled();
  expect(pages).toHaveLength(2);
  expect(rows()).toEqual(range(51, 130));
});

test("new, sent and deleted messages change the rows; one just sent keeps its key", () => {
  open();
  receive(201);
  const local = makeLocalMessage(300);
  store.dispatch(sharedActions.replaceMessages([local], me));
  expect(rows().slice(-3)).toEqual([200, 201, 300]);
  expect(source.state.pending).toBe(1);
  // Taken before the backend's copy arrives; that has the same messageId but another timestamp,
  // and the key must follow the messageId.
  const key = source.getKey(local.timestamp);

  const committed = makeMessage(202, { messageId: local.messageId, from: { guid: me } });
  store.dispatch(sharedActions.replaceMessages([committed], me));
  expect(rows().slice(-2)).toEqual([201, 202]);
  expect(source.getKey(committed.timestamp)).toBe(key);

  store.dispatch(messagesActions.remove([{ chatId: groupId, timestamp: 201_000 }]));
  expect(rows().slice(-2)).toEqual([200, 202]);
});

test("what came in a long absence is filled in when its place is looked at, also where parts of it are known", async () => {
  open({ known: range(100, 140), seen: 140 });
  receive(200);
  await settled();
  receive(179, 180);
  const gap = rows().indexOf(140);
  expect(rows()[gap + 1]).toBeGreaterThan(141);
  // One request asks for at most 20 messages, so a single look does not fill the stretch behind
  // 140.
  for (let turn = 0; turn < 4; turn++) {
    look(gap, gap + 10);
    await settled();
  }
  expect(rows()).toEqual(range(rows()[0] ?? 0, 200));
});

test("one who leaves in the middle comes back there, one who leaves at the end comes back to the end", async () => {
  open();
  // Row 5 of 161 to 200 is message 166, and the second area, 20, becomes deltaY.
  look(5, 12, { scrollBottom: 900, firstVisibleNodeAreas: [30, 20] });
  leave();
  expect(store.getState().conversations.get(groupId)?.anchor).toEqual({ timestamp: 166_000, align: "top", deltaY: 20 });

  show();
  expect(source.state.anchor).toMatchObject({ timestamp: 166_000, deltaY: 20 });
  await settled();
  // The page around 166 ends 20 messages later, at 186; until the newer ones are there, isLast is
  // false and the last row is not the end.
  source.loadMore("after");
  await settled();
  look(rows().length - 10, rows().length - 1);
  leave();
  expect(store.getState().conversations.get(groupId)?.anchor).toBeUndefined();
});

test("messages that came while the window was hidden begin at the line of the first new one", () => {
  open();
  look(30, 39);
  source.onChatHidden();
  // Both arrive in one update while the list stands at its end unwatched, so the line goes behind
  // 200.
  receive(201, 202);
  expect(source.state).toMatchObject({
    anchor: { timestamp: 200_000, offset: 1, sticky: true, align: "top" },
    unreadMarker: { timestamp: 200_000 },
  });

  source.onChatVisible();
  look(32, 41);
  // The chat is watched again, so 203 puts no new line in place and the old one stays.
  receive(203);
  expect(source.state.anchor).toBeUndefined();
  expect(source.state.unreadMarker).toMatchObject({ timestamp: 200_000 });
});

test("a jump inside the list moves it, a jump elsewhere loads that part; both mark the message", async () => {
  open();
  const goTo = (timestamp: number) =>
    store.dispatch(conversationsActions.setAnchor(groupId, { timestamp, align: "top", highlight: true }));
  goTo(170_000);
  expect(rows()).toEqual(range(161, 200));
  expect(source.state).toMatchObject({ anchor: { timestamp: 170_000 }, highlight: { timestamp: 170_000 } });
  const { anchor } = source.state;
  // A new object for the same message: anchors are compared by identity, so this counts as another
  // jump.
  goTo(170_000);
  expect(source.state.anchor, "moves the list again, which has been scrolled since").not.toBe(anchor);

  goTo(50_000);
  await settled();
  expect(rows()).toEqual(range(31, 70));
  expect(source.state).toMatchObject({ anchor: { timestamp: 50_000 }, highlight: { timestamp: 50_000 } });
});

test("a chat that is left on the way to a message opens there", () => {
  open();
  look(30, 39);
  // The list stands at its end but is now on the way to 170, so leaving must not replace this
  // anchor by the end.
  store.dispatch(conversationsActions.setAnchor(groupId, { timestamp: 170_000, align: "top" }));
  leave();
  show();
  expect(source.state.anchor).toMatchObject({ timestamp: 170_000 });
});

test("an empty chat is ready at once, and shows its first message", () => {
  open({ known: [], seen: 0 });
  expect(source.state).toMatchObject({ isLoading: false, isFirst: true, isLast: true, timestamps: [] });
  store.dispatch(sharedActions.replaceMessages([makeMessage(1, { prevTimestamp: 0 })], me));
  expect(rows()).toEqual([1]);
});
