/*
 * Checks Authenticator with a mocked registry request: a newer sign-in replaces an older one,
 * failures reach onError in their converted form, and an anonymous user is reused from storage
 * until the lifetime is over.
 */
import { afterEach, expect, test, vi } from "vitest";
import { safeLocalStorage } from "#www/foundations/storage/safe-local-storage.ts";
import type { Credentials } from "#www/transport/proxy/channel-service.ts";
import { Authenticator } from "./authenticator.ts";

const credentials = (guid: string): Credentials => ({ user: { guid } });
const [onAuth, onError, requestUser] = [vi.fn(), vi.fn(), vi.fn()];
const authenticator = new Authenticator({ onAuth, onError, requestUser });

// The mocks and the authenticator are shared by both tests, so recorded calls and the fake clock
// must not carry over.
afterEach(() => {
  vi.clearAllMocks();
  vi.useRealTimers();
});

test("only the last sign-in counts; a failure says with which status", async () => {
  // Gets its real value at once, as the function given to a Promise runs synchronously. The test
  // can then answer the first request when it likes.
  let answerFirst = (_answer: Credentials) => {};
  const first = new Promise<Credentials>(resolve => {
    answerFirst = resolve;
  });
  requestUser.mockReturnValueOnce(first).mockResolvedValueOnce(credentials("second"));
  // The second call cancels the first before that has an answer, so "first" arrives late and must
  // be dropped.
  const both = [authenticator.auth(), authenticator.auth({ secretSignNeeded: true })];
  answerFirst(credentials("first"));
  await Promise.all(both);
  expect(onAuth.mock.calls).toEqual([[credentials("second")]]);
  expect(requestUser.mock.lastCall?.[0]).toEqual({ getSecretSign: true, fake: false });

  requestUser.mockRejectedValueOnce(new Error("Network Error"));
  await authenticator.auth();
  // A plain Error carries no status, but its message is kept as the text.
  expect(onError.mock.lastCall?.[0]).toMatchObject({ text: "Network Error", status: undefined });
});

test("an anonymous user stays the same for a week", async () => {
  // Stands in for the storage, so that what the first sign-in saves is read by the next.
  let stored: unknown = null;
  vi.spyOn(safeLocalStorage, "getJsonItem").mockImplementation(() => stored);
  vi.spyOn(safeLocalStorage, "setJsonItem").mockImplementation((_, value) => {
    stored = value;
  });
  // The clock starts at 0, so the entry is saved with timestamp 0 and the times below are also its
  // age.
  vi.useFakeTimers({ now: 0 });
  requestUser.mockResolvedValue(credentials("anonymous"));
  await authenticator.auth({ fake: true });
  // One millisecond before the end the entry still counts: one request has served two onAuth
  // calls.
  vi.setSystemTime(604799999);
  await authenticator.auth({ fake: true });
  expect([requestUser.mock.calls.length, onAuth.mock.calls.length]).toEqual([1, 2]);
  // At exactly the lifetime the entry is too old, and a second request goes out.
  vi.setSystemTime(604800000);
  await authenticator.auth({ fake: true });
  expect(requestUser).toHaveBeenCalledTimes(2);
});
