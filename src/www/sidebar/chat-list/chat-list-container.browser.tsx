/*
 * Runs the chat list in a real browser against a store of 5,000 chats. A wrapper around the row
 * component records the id of each row that is drawn, which lets the tests count redraws as well
 * as look at the page. They cover redraws after a message, the order during a press, scrolling to
 * the open chat, gaps in a fast scroll, and dragging pinned chats. Each test builds its own store,
 * but the record of drawn rows is shared and has to be emptied before a measurement.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { ChatListRowType } from "#www/chats/list/chat-list-item.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getAppHistory } from "#www/foundations/navigation/app-history.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { appActions } from "#www/state/slices/app.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { ChatList } from "./chat-list.tsx";
import { ChatListContainer } from "./chat-list-container.tsx";

/**
 * The mock below is moved above the imports, and so this array has to be hoisted too, or the
 * factory could not refer to it.
 */
const drawnRows = vi.hoisted(() => [] as string[]);
vi.mock(import("#www/shell/components/chat-list-item/chat-list-item-row.tsx"), async importOriginal => {
  const { ChatListItemRow } = await importOriginal();
  const CountedRow: typeof ChatListItemRow = props => {
    drawnRows.push(props.chatId);
    // The real row is called as a plain function, so its hooks belong to the counting wrapper and
    // the rendered tree gets no extra layer.
    return ChatListItemRow(props);
  };
  return { ChatListItemRow: CountedRow };
});

const chatCount = 5000;
/**
 * Places count down from the highest id: place 0 is g.0.5000 and place 3 is g.0.4997.
 */
const chatId = (place: number) => `g.0.${chatCount - place}`;

/** The chat of place 0 has the newest message. */
function makeStore() {
  const store = createAppStore();
  setAppStore(store);
  // Ids rise with the index, and so do the message numbers below: g.0.1 gets message 1 and
  // g.0.5000 gets message 5000. New messages in the tests therefore start at 5001.
  const ids = Array.from({ length: chatCount }, (_, index) => `g.0.${index + 1}`);
  store.dispatch(authIdActions.set(me));
  store.dispatch(
    sharedActions.updateHistory({
      user: { guid: me, version: 1 },
      chats: ids.map(id => makeChat(id, { name: `Chat ${id}` })),
      histories: ids.map((id, index) => makeHistory(id, [makeMessage(index + 1, { chatId: id })])),
    }),
  );
  store.dispatch(appActions.setReady(true));
  return store;
}

const box = "display: flex; width: 320px; height: 700px";

async function showList() {
  const store = makeStore();
  const list = (
    <Provider store={store}>
      <ChatListContainer messengerReady shown />
    </Provider>
  );
  const { host } = mount(list, box);
  await settle();
  return { store, host };
}

test("with 5,000 chats a message draws the row of its chat again, and no other", async () => {
  const { store, host } = await showList();
  // The box is 700 pixels high; fewer than 30 rows in it show that only a window of the 5,000
  // chats is mounted.
  expect(host.querySelectorAll(".vesk-chat-list-item").length).toBeLessThan(30);

  const receive = async (place: number, index: number) => {
    // Emptied before the dispatch, so the result holds only the draws that this message caused.
    drawnRows.length = 0;
    store.dispatch(sharedActions.replaceMessages([makeMessage(index, { chatId: chatId(place) })], me));
    await settle();
    return [...drawnRows];
  };
  // This chat is first already, so the order stays and exactly one draw is expected.
  expect(await receive(0, chatCount + 1)).toEqual([chatId(0)]);
  // Here the chat has to move up to the top. The set ignores repeated draws of one row, and at
  // most two different rows may be drawn.
  expect(new Set(await receive(5, chatCount + 2)).size).toBeLessThanOrEqual(2);
  expect(host.querySelector(".vesk-chat-list-item")?.textContent).toContain(`text ${chatCount + 2}`);
});

test("a chat does not move away from under a click", async () => {
  const { store, host } = await showList();
  const firstRow = () => host.querySelector(".vesk-chat-list-item");
  const pressed = firstRow();
  pressed?.dispatchEvent(new PointerEvent("pointerdown", { bubbles: true }));
  // This message makes the chat of place 3 the newest while the pointer is still down on the first
  // row.
  store.dispatch(sharedActions.replaceMessages([makeMessage(chatCount + 1, { chatId: chatId(3) })], me));
  await settle();
  // Identity of the element is compared, not its text, since a click needs the very node that was
  // pressed.
  expect(firstRow()).toBe(pressed);
  pressed?.dispatchEvent(new PointerEvent("pointerup", { bubbles: true }));
  // The release does not reorder at once either, as the click comes only after pointerup; the move
  // is awaited by the poll below.
  expect(firstRow()).toBe(pressed);
  await expect.poll(() => firstRow()?.textContent).toContain(chatId(3));
});

test("a chat that is opened from elsewhere comes into view, and then the list can be scrolled away from it", async () => {
  const store = makeStore();
  const view = (shown: boolean) => (
    <Provider store={store}>
      <ChatListContainer messengerReady shown={shown} />
    </Provider>
  );
  const { host, render } = mount(view(true), box);
  await settle();
  const { top, bottom } = host.getBoundingClientRect();
  // A row counts only if it lies wholly inside the host, because mounted rows may also lie beyond
  // its edges.
  const isInView = (place: number) =>
    [...host.querySelectorAll(".vesk-chat-list-item")].some(row => {
      const area = row.getBoundingClientRect();
      return row.textContent.includes(`Chat ${chatId(place)}`) && area.top >= top && area.bottom <= bottom;
    });
  navigateToChat({ chatId: chatId(300) });
  await expect.poll(() => isInView(300)).toBe(true);

  // The search takes the place of the list while one of its results is opened.
  render(view(false));
  // The route changes while the list is not shown, so the list has to catch up with it when it is
  // shown again.
  navigateToChat({ chatId: chatId(20) });
  await settle();
  render(view(true));
  await expect.poll(() => isInView(20)).toBe(true);

  // After the scroll to the top, the new message changes the order of the items. That change must
  // not pull the list back to the open chat.
  (host.querySelector("[data-scroller]") as Element).scrollTop = 0;
  store.dispatch(sharedActions.replaceMessages([makeMessage(chatCount + 1, { chatId: chatId(3) })], me));
  await settle(5);
  expect(isInView(20)).toBe(false);
  // Puts the route back, so that this chat is not open in the tests that follow.
  getAppHistory().replace("/");
});

/** Pixels a frame: a wheel that is turned fast. */
const wheelSpeed = 50;

test("a fast scroll through 5,000 chats never shows a gap, and draws few rows again", async () => {
  const { host } = await showList();
  const scroller = host.querySelector("[data-scroller]") as Element;
  const { left, top, bottom } = scroller.getBoundingClientRect();
  // Asks the browser what is really painted at a point 100 pixels from the left edge; a row that
  // is mounted but out of place would not pass.
  const isRowAt = (y: number) => !!document.elementFromPoint(left + 100, y)?.closest(".vesk-chat-list-item");
  drawnRows.length = 0;
  let gaps = 0;
  // 180 frames of 50 pixels make a way of 9,000 pixels.
  for (let frame = 1; frame <= 180; frame++) {
    scroller.scrollTop = frame * wheelSpeed;
    await settle(1);
    // Looks 10 pixels inside both edges, where a row that comes late would leave its hole.
    if (!isRowAt(top + 10) || !isRowAt(bottom - 10)) gaps += 1;
  }
  expect(gaps).toBe(0);
  // Some rows may be drawn twice, but the average has to stay below two: with 100 different rows,
  // at most 199 draws pass.
  expect(drawnRows.length).toBeLessThan(2 * new Set(drawnRows).size);
});

test("a pinned chat that is dropped on another takes its place", async () => {
  const store = makeStore();
  const ids = [0, 1, 2].map(chatId);
  const items = ids.map(id => ({
    id,
    type: ChatListRowType.CHAT,
    time: 0,
    pinned: true,
    isSeparator: false,
    compact: false,
  }));
  const onReorder = vi.fn();
  const { host } = mount(
    <Provider store={store}>
      <ChatList
        items={items}
        shown
        listKey=""
        renderEmpty={() => null}
        onVisibleChats={() => {}}
        onReorder={onReorder}
      />
    </Provider>,
    box,
  );
  await settle();
  // The centres are measured once before the drag, so rows that shift during it do not change the
  // points aimed at.
  const centers = [...host.querySelectorAll(".vesk-chat-list-item")].map(row => {
    const { x, y, width, height } = row.getBoundingClientRect();
    return { clientX: x + width / 2, clientY: y + height / 2 };
  });
  // Moves and the release go to the window by default; only the press names a row as its target.
  const fire = async (type: string, place: number, { above = 0, target = window as EventTarget } = {}) => {
    const { clientX, clientY } = centers[place] ?? expect.fail(`there is no row ${place}`);
    const point = { clientX, clientY: clientY - above };
    target.dispatchEvent(new MouseEvent(type, { ...point, bubbles: true, cancelable: true }));
    await settle();
  };
  await fire("mousedown", 2, { target: host.querySelectorAll(".vesk-chat-list-item")[2] as Element });
  // The pointer first moves 8 pixels up from the centre of row 2, and only then to the centre of
  // row 0, where it is released.
  await fire("mousemove", 2, { above: 8 });
  await fire("mousemove", 0);
  await fire("mouseup", 0);
  // Only the dragged id and the target id are compared; the callback that follows them is left
  // out.
  await expect.poll(() => onReorder.mock.lastCall?.slice(0, 2)).toEqual([ids[2], ids[0]]);
});
