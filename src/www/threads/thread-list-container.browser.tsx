/*
 * Runs the thread list in a real browser against a fresh app store, with backend requests replaced
 * where a test needs them. Threads are numbered by place: the place determines the parent message,
 * its text "About N", the thread id and the time of the answer, so the expected order can be read
 * from the texts on the page. The tests cover order and unread filter, retrying after a failure,
 * and parent messages that are loaded by page.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { Provider } from "react-redux";
import { beforeEach, expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { setGlobalParam } from "#www/foundations/page/global-params.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { uiActions } from "#www/state/slices/ui.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { queryClient } from "#www/uikit/services/queries/query-client.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { ThreadListContainer } from "./thread-list-container.tsx";

testConnection.start();

let store: AppStore;
const parentOf = (place: number) => makeMessage(place, { data: { text: { message_text: `About ${place}.` } } });
/**
 * The id is derived from the parent message, so the same place leads to the same thread in every
 * helper.
 */
const threadIdOf = (place: number) => makeThreadId(parentOf(place));
const answer = (place: number, index: number) => makeMessage(index, { chatId: threadIdOf(place) });

/** The thread of each message has one answer, the later the message the later the answer. */
function receiveThreads(count: number, { seen = 1, withParents = true } = {}) {
  const places = Array.from({ length: count }, (_, index) => index + 1);
  const threads = places.map(place =>
    makeChat(threadIdOf(place), { threadParentMessage: withParents ? parentOf(place) : undefined }),
  );
  // Answers have indexes from 1001 on, but the history counts a single message. With `seen` at its
  // default of 1 everything is read, and a thread starts without news.
  const histories = places.map(place => ({
    ...makeHistory(threadIdOf(place), [answer(place, 1000 + place)]),
    last_seqno: 1,
    last_seen_by_me_seqno: seen,
  }));
  store.dispatch(sharedActions.updateHistory({ authId: me, chats: [makeChat(groupId), ...threads], histories }));
  // The list is marked as loaded by hand, since no synchronisation runs here to do it.
  store.dispatch(uiActions.success("threadsList"));
}

async function show() {
  const { host } = mount(
    <Provider store={store}>
      <QueryClientProvider client={queryClient}>
        <ThreadListContainer />
      </QueryClientProvider>
    </Provider>,
    "display: grid; width: 600px; height: 700px",
  );
  await settle(3);
  return host;
}
/**
 * Reads the rows in document order; those that the virtual list has not rendered are missing.
 */
const shownThreads = (host: HTMLElement) => host.textContent?.match(/About \d+/g) ?? [];
const buttonOf = (host: HTMLElement, text: string) =>
  [...host.querySelectorAll("button")].find(({ textContent }) => textContent === text) ?? expect.fail(`No "${text}"`);

beforeEach(() => {
  // The query client is shared by the module, so answers cached by one test would otherwise reach
  // the next.
  queryClient.clear();
  setGlobalParam("staticFlags", { base: { enableThreadsList: "1" }, runtime: {} });
  store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(sharedActions.updateHistory({ user: { guid: me, version: 1 }, chats: [], histories: [] }));
});

test("news bring a thread to the top, and the filter leaves those that have some", async () => {
  receiveThreads(3);
  const host = await show();
  expect(shownThreads(host)).toEqual(["About 3", "About 2", "About 1"]);

  await userEvent.click(host.querySelector("label") ?? expect.fail("no filter"));
  await settle(2);
  expect(shownThreads(host)).toEqual([]);
  // Index 2000 is later than the answers 1001 to 1003, and the sequence number 2 lies beyond the 1
  // that was seen, so the thread is unread and passes the filter.
  store.dispatch(sharedActions.replaceMessages([{ ...answer(1, 2000), seqno: 2 }], me));
  await settle(2);
  expect(shownThreads(host)).toEqual(["About 1"]);
  store.dispatch(sharedActions.removeChat(threadIdOf(1)));
  await settle(2);
  // With its only unread thread removed, the filtered list is empty, and the button for turning
  // off the filter is offered there.
  await userEvent.click(buttonOf(host, "Turn off filter"));
  await settle(2);
  expect(shownThreads(host)).toEqual(["About 3", "About 2"]);
});

test("threads that could not be loaded can be asked for again", async () => {
  store.dispatch(uiActions.error("threadsList"));
  // The promise never settles, so the status stays "pending" for the checks that follow.
  const request = vi.spyOn(messengerApi, "requestHistory").mockReturnValue(new Promise(() => {}));
  const host = await show();
  await userEvent.click(buttonOf(host, "Retry"));
  expect(store.getState().ui.requestStatus.threadsList).toBe("pending");
  await expect.poll(() => request.mock.calls.length).toBe(1);
});

test("what threads are about comes page by page where they came without it", async () => {
  setGlobalParam("staticFlags", { base: { enableThreadsList: "1", lazyThreadParentMessages: "1" }, runtime: {} });
  const request = vi.spyOn(messengerApi, "requestThreadsParentMessages").mockImplementation(async ids => ({
    histories: [],
    users: [],
    maxHistoryTimestamp: 0,
    chats: ids.map(id => {
      // The second part of the thread id is the parent's timestamp: 120000 divided by 1000 gives
      // place 120 back, from which the parent is made anew.
      const timestamp = Number(id.split(".")[1]);
      return makeChat(id, { threadParentMessage: parentOf(timestamp / 1000) });
    }),
  }));
  receiveThreads(120, { withParents: false });
  const host = await show();
  await expect.poll(() => shownThreads(host)[0]).toBe("About 120");
  // One page of 50 is enough for the first view; the other 70 threads are not asked for yet.
  expect(request.mock.calls.map(([ids]) => ids.length)).toEqual([50]);

  const scroller = host.querySelector("[data-scroller]") ?? expect.fail("no list");
  // Each page makes the list longer, so the scroll to the end is repeated until the oldest thread
  // appears.
  await expect
    .poll(() => {
      scroller.scrollTop = scroller.scrollHeight;
      return shownThreads(host).at(-1);
    })
    .toBe("About 1");
  // The 120 threads come as 50, 50 and the remaining 20, with no page requested twice.
  expect(request.mock.calls.map(([ids]) => ids.length)).toEqual([50, 50, 20]);
});
