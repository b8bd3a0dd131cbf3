/*
 * Checks that a status ending later than the longest possible timer does not cause a stream of
 * requests. It runs the real controller and store under fake time, with the page, the connection
 * and the server's answer replaced, and counts the requests sent while one subscription is open.
 */
import { afterEach, expect, test, vi } from "vitest";
import { Signal } from "#shared/signal/signal.ts";
import { setConnectionSource, type TransportStatus } from "#www/foundations/connection/connection-state.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { friend } from "#www/state/test-support/records.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { userStatusesSubscriptionController as controller } from "./user-statuses-subscription-controller.ts";

const day = 24 * 60 * 60 * 1000;

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  setConnectionSource(undefined);
});

test("a status that lasts for months is not asked for again and again", async () => {
  vi.useFakeTimers();
  vi.stubGlobal("document", Object.assign(new EventTarget(), { visibilityState: "visible", hidden: false }));
  const onStatusChanged = new Signal<TransportStatus>();
  const createConnectionError = () => new Error();
  setConnectionSource({ isReady: true, onStatusChanged, createConnectionError, isConnectionError: () => false });
  setAppStore(createAppStore({ flags: { base: { enableUserStatuses: "1" }, runtime: {} } }));
  // Sixty days are 5184000000 ms, more than the 2147483647 a timer can hold, so this duration
  // reaches the controller's cap.
  const away = { guid: friend, availability: 0, notificationMode: 0, timestamp: Date.now() * 1000, duration: 60 * day };
  const ask = vi
    .spyOn(messengerApi, "subscribeToUsersStatuses")
    .mockResolvedValue({ lastMessages: { [friend]: away as never }, serverCurrentTime: undefined });

  const unsubscribe = controller.subscribe(friend);
  // Long enough for the batched first request, yet shorter than the 55000 ms renewal, so a second
  // call could only come from the timer for the status's end.
  await vi.advanceTimersByTimeAsync(50_000);
  unsubscribe?.();
  expect(ask).toHaveBeenCalledOnce();
});
