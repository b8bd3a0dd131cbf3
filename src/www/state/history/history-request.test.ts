/*
 * Checks how windows are cut from a chat's history, how they merge into a list's view, and how a
 * request fills gaps from a backend. The cases run against a real store, freshly made for each,
 * and fill it through `receive`. Message n stands at timestamp n * 1000, which is why `seconds`
 * divides by 1000 to compare windows with plain ranges.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { createAppStore } from "#www/state/create-app-store.ts";
import { setStatePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeHistory, makeLocalMessage, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { createHistoryRequest, type HistoryPage, type HistoryQuery } from "./history-request.ts";
import { createHistoryView, mergeHistoryViews } from "./history-view.ts";
import { collectHistoryWindow, type HistoryWindow, type WindowQuery } from "./history-window.ts";

let store: AppStore;
/**
 * Both ends are included: `range(7, 12)` gives six numbers.
 */
const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index);
const receive = (from: number, to: number) =>
  store.dispatch(
    sharedActions.replaceMessages(
      range(from, to).map(index => makeMessage(index)),
      me,
    ),
  );
const getRegistry = () => {
  const registry = store.getState().messages.chats.get(groupId);
  if (!registry) throw new Error("No registry");
  return registry;
};
/**
 * The newest known message stands in for the newest held one, as in `HistoryRequest.populate`, so
 * that `isLast` means the true end.
 */
const collect = (query: WindowQuery) =>
  collectHistoryWindow({ ...getRegistry(), lastTimestamp: getRegistry().lastKnownTimestamp }, query);
const seconds = (window: HistoryWindow) => window.timestamps.map(timestamp => timestamp / 1000);

beforeEach(() => {
  store = createAppStore();
});

describe("a window of the history", () => {
  it("takes newer and older messages around a place, and says what is at its ends", () => {
    receive(1, 20);
    // Two newer messages, 11 and 12, make the tail; the other four, 10 down to 7, make the head,
    // which includes the place itself.
    const middle = collect({ maxTimestamp: 10_000, limit: 6, offset: 2 });
    expect(seconds(middle)).toEqual(range(7, 12));
    expect(middle).toMatchObject({ isFirst: false, isLast: false, isFulfilled: true, head: 4, tail: 2 });

    // Three newer messages are wanted but only 20 exists, so the older side fills the rest, from
    // 19 down to 15.
    const end = collect({ maxTimestamp: 19_000, limit: 6, offset: 3 });
    expect(seconds(end)).toEqual(range(15, 20));
    expect(end).toMatchObject({ isLast: true, isFulfilled: true });

    // Message 3 itself is excluded. Two messages out of ten are still a complete answer, because
    // the history begins there.
    const start = collect({ maxTimestamp: 3000, limit: 10, exclude: true });
    expect(seconds(start)).toEqual([1, 2]);
    expect(start).toMatchObject({ isFirst: true, isFulfilled: true });
  });

  it("steps over messages that the filter refuses, and is not complete before a hole", () => {
    receive(1, 3);
    // Message 4 is missing, which leaves a hole between 3 and 5.
    receive(5, 9);
    // The filter lets odd messages pass. After 9, 7 and 5 a fourth is wanted, but 3 lies beyond
    // the hole, so the window stays incomplete.
    const odd = collect({ maxTimestamp: 9000, limit: 4, filter: ({ timestamp }) => timestamp % 2000 === 1000 });
    expect(seconds(odd)).toEqual([5, 7, 9]);
    expect(odd).toMatchObject({ isFulfilled: false, isFirst: false, beginTs: 5000 });
  });

  it("joins the view of a list in the place of the part that it covers", () => {
    receive(1, 12);
    // A message on its way stands at 50_999 and is counted in `pending`, apart from the confirmed
    // ones.
    store.dispatch(sharedActions.replaceMessages([makeLocalMessage(50)], me));
    const initial = {
      timestamps: [],
      pending: 0,
      isFirst: false,
      isLast: false,
      isLoading: true,
      beginTs: 0,
      endTs: 0,
    };
    const view = createHistoryView(getRegistry(), initial, [6000, 8000], 6000, 8000);
    expect(view).toMatchObject({ timestamps: [6000, 8000, 50_999], pending: 1, isFirst: false, isLast: false });
    // Five newer messages and seven up to 7 cover 1 to 12. They take the place of 6 and 8 in the
    // view, while the local message stays at the end.
    const merged = mergeHistoryViews(getRegistry(), view, collect({ maxTimestamp: 7000, limit: 12, offset: 5 }));
    expect(merged.timestamps).toEqual([...range(1, 12).map(index => index * 1000), 50_999]);
    expect(merged).toMatchObject({ isFirst: true, isLast: true, beginTs: 1000, endTs: 12_000 });
  });
});

describe("a history request", () => {
  // Settles only when the request calls back, so a case that awaits it also proves that the
  // callback came.
  const request = (query: Omit<HistoryQuery, "chatId">) =>
    new Promise<{ window: HistoryWindow; fromCache: boolean }>(resolve => {
      createHistoryRequest(store, "page", { ...query, chatId: groupId }).populate((window, fromCache) =>
        resolve({ window, fromCache }),
      );
    });

  /** A backend that holds messages 1 to 30. */
  const serve = vi.fn((page: HistoryPage) => async () => {
    const { maxTimestamp = 30_000, limit, offset = 0 } = page;
    // For a place of 24_999 and a limit of 20 the last message is 24 and the first 5, so 5 to 24
    // are received.
    const last = Math.min(30, Math.floor(maxTimestamp / 1000) + offset);
    receive(Math.max(1, last - limit + 1), last);
  });

  // Only 25 to 30 are held at the start; everything older has to be fetched.
  beforeEach(() => {
    serve.mockClear();
    setStatePorts({ fetchMessages: serve });
    const history = makeHistory(
      groupId,
      range(25, 30).map(index => makeMessage(index)),
    );
    store.dispatch(sharedActions.updateHistory({ histories: [history], authId: me }));
  });

  it("answers from the store without asking, at once when it may", () => {
    const callback = vi.fn();
    const query: HistoryQuery = { chatId: groupId, maxTimestamp: 30_000, limit: 5, sync: true };
    expect(createHistoryRequest(store, "page", query).populate(callback)).toBe(true);
    // Already called when `populate` returns, with no waiting in between, which is what `sync`
    // promises.
    expect(callback).toHaveBeenCalledOnce();
    expect(serve).not.toHaveBeenCalled();
  });

  it("fetches what is missing, and gives up after three answers that bring nothing", async () => {
    // Six messages are held, and one page brings 5 to 24. The second look finds 11 to 30, so
    // `fromCache` is false.
    const { window, fromCache } = await request({ maxTimestamp: 30_000, limit: 20 });
    expect(seconds(window)).toEqual(range(11, 30));
    expect(fromCache).toBe(false);

    serve.mockImplementation(() => async () => {});
    const { window: short } = await request({ maxTimestamp: 12_000, limit: 20, exclude: true });
    // Messages 5 to 11 were left by the first request. The window is handed over incomplete after
    // three vain fetches.
    expect(seconds(short)).toEqual(range(5, 11));
    // One call for the first request and three for the second.
    expect(serve).toHaveBeenCalledTimes(4);
  });

  it("never calls back once it is canceled", async () => {
    const callback = vi.fn();
    const canceled = createHistoryRequest(store, "page", { chatId: groupId, maxTimestamp: 30_000, limit: 20 });
    canceled.populate(callback);
    canceled.cancel();
    // The fetch had already begun when the request was canceled; its answer must not lead to a
    // callback.
    await vi.waitFor(() => expect(serve).toHaveBeenCalled());
    await Promise.resolve();
    expect(callback).not.toHaveBeenCalled();
  });
});
