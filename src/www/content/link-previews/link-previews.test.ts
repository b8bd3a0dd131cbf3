/*
 * Runs the preview thunks against a real store, with the registry request replaced by a spy and
 * the clock by fake timers. Expiry therefore depends only on how far a test moves the time.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { disableUrlPreview } from "#www/chats/commands/compose-options.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { followDraftLink } from "./follow-draft-link.ts";
import { getUrlPreview, loadUrlPreview } from "./load-url-preview.ts";

const url = "https://example.com/plan";
const chatId = "chat";
const answer = { preview: { title: "Plan" } };
const ask = vi.spyOn(registryApi, "getUrlPreview");

beforeEach(() => {
  vi.useFakeTimers();
  ask.mockReset().mockResolvedValue(answer);
});

test("a preview is asked for once, and again when it is old; a failure does not take it away", async () => {
  const store = createAppStore({ authId: "me" });
  const load = () => store.dispatch(loadUrlPreview(url));
  // The second call finds the link already loading and returns without a request; the later one is
  // stopped by the stored expiry.
  await Promise.all([load(), load()]);
  await load();
  expect(ask).toHaveBeenCalledTimes(1);

  // Eight days exceed the seven that an answer without `ttl` or user is kept.
  vi.advanceTimersByTime(8 * 24 * 3_600_000);
  ask.mockRejectedValue(new Error("no answer"));
  await load();
  // The failure just before it holds off new requests for five minutes and the clock stands still,
  // so the count stays at two.
  await load();
  expect(ask).toHaveBeenCalledTimes(2);
  expect(getUrlPreview(store.getState(), url)).toEqual(answer);
});

test("the preview of a draft follows its link and stays off for the link it was turned off for", () => {
  const store = createAppStore({ authId: "me" });
  const write = (text: string) => {
    store.dispatch(composeActions.update({ chatId, text }));
    // The thunk reads the text from the store, so the update has to come first.
    store.dispatch(followDraftLink(chatId));
    const { preview, urlPreviewDisabled } = store.getState().compose.get(chatId) ?? {};
    return [preview, urlPreviewDisabled];
  };
  expect(write("see example.com/plan")).toEqual([url, false]);
  store.dispatch(disableUrlPreview(chatId));
  // The text changed but its link did not, so the choice survives; another link starts with
  // previews on.
  expect(write("see example.com/plan now")).toEqual([url, true]);
  expect(write("see example.org")).toEqual(["https://example.org", false]);
  expect(write("see")).toEqual([undefined, false]);
});
