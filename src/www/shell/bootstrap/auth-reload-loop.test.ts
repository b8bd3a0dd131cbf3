/*
 * Checks that the reload guard counts failing pages, not single failures, and that it copes with
 * storage that cannot be opened. A new `AuthReloadLoop` over the same storage plays the page after
 * a reload.
 */
import { expect, test, vi } from "vitest";
import { AuthReloadLoop } from "./auth-reload-loop.ts";

function createStorage(): Storage {
  const values = new Map<string, string>();
  return {
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => void values.set(key, value),
    removeItem: (key: string) => void values.delete(key),
  } as unknown as Storage;
}

test("only the second page that fails reports, and only once", () => {
  const storage = createStorage();
  const report = vi.fn();
  const openPage = () => new AuthReloadLoop({ getStorage: () => storage, report });
  const error = new Error("expired");

  const first = openPage();
  first.register(error);
  // A second failure on the same page adds nothing, so there is no report yet.
  first.register(error);
  expect(report).not.toHaveBeenCalled();

  openPage().register(error);
  openPage().register(error);
  expect(report).toHaveBeenCalledExactlyOnceWith(error);

  // Reset starts the count over: the next page to fail is a first one again, and the total stays
  // at one report.
  first.reset();
  openPage().register(error);
  expect(report).toHaveBeenCalledOnce();
});

test("closed storage turns the guard off and breaks nothing", () => {
  const report = vi.fn();
  const loop = new AuthReloadLoop({
    getStorage: () => {
      throw new Error("denied");
    },
    report,
  });
  // These two calls pass only if the error from `getStorage` stays inside the guard.
  loop.register(new Error("expired"));
  loop.reset();
  expect(report).not.toHaveBeenCalled();
});
