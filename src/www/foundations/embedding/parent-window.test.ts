/*
 * Checks the bridge to an embedding page against a fake transport: which messages are dropped,
 * which requests are rejected, and when a chat stops seeing global parameters. Each test gets its
 * bridge from embed() and calls the returned init only if it needs a connected one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { Signal } from "#shared/signal/signal.ts";
import type { EmbeddingMessage } from "./parent-window.ts";

// The bridge is a single instance made when its module loads. Resetting the registry makes the
// dynamic import in embed() build a new one, so options and the ready mark do not pass from test
// to test.
beforeEach(() => void vi.resetModules());

async function embed() {
  const { parentWindow } = await import("./parent-window.ts");
  const transport = {
    onMessage: new Signal<EmbeddingMessage>(),
    start: vi.fn(),
    ready: vi.fn(),
    sendMessage: vi.fn(),
    sendRequest: vi.fn().mockResolvedValue("answer"),
    stop: vi.fn(),
  };
  const onMessage = vi.fn();
  const init = () =>
    parentWindow.init({
      transport,
      onMessage,
      incomingMessageTypes: ["iframeOpen"],
      outgoingMessageTypes: ["ready", "getEnv"],
    });
  return { parentWindow, transport, onMessage, init };
}

test("outside an embedding page notices go nowhere and requests fail", async () => {
  const { parentWindow } = await embed();
  parentWindow.sendMessage({ type: "members" });
  await expect(parentWindow.sendRequest("getEnv")).rejects.toThrow("ParentWindow was not initialized");
});

test("lets through what is listed, and says ready once", async () => {
  const { parentWindow, transport, onMessage, init } = await embed();
  init();
  // Three sends leave one call: the second "ready" stops at the once-only mark, and "members" is
  // not among the outgoing types.
  for (const type of ["ready", "ready", "members"]) parentWindow.sendMessage({ type });
  expect(transport.sendMessage.mock.calls).toEqual([[{ type: "ready" }]]);
  expect(transport.ready).toHaveBeenCalledOnce();
  await expect(parentWindow.sendRequest("getLog")).rejects.toThrow("Outgoing getLog");
  expect(await parentWindow.sendRequest("getEnv")).toBe("answer");
  // The hyphenated type is renamed before the list is consulted, so it matches "iframeOpen";
  // "other" matches nothing and is dropped.
  transport.onMessage.dispatch({ type: "iframe-open" });
  transport.onMessage.dispatch({ type: "other" });
  expect(onMessage.mock.calls).toEqual([[{ type: "iframeOpen" }]]);
});

test("a chat has its own parameters as soon as any chat has some", async () => {
  const { parentWindow } = await embed();
  const { params } = parentWindow;
  params.update("context", "global");
  expect(params.get("context", "a")).toBe("global");
  params.updateFromPostMessage({ context: "of b", unknown: 1 }, "b");
  expect([params.get("context", "a"), params.get("context", "b"), params.get("unknown")]).toEqual([
    undefined,
    "of b",
    undefined,
  ]);
});
