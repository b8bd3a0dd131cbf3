/*
 * Checks chatOpenTimer against a stub counter whose clock the test moves by hand. The timer is one
 * shared object, so its steps and the counter are cleared after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { chatOpenTimer } from "./chat-open-timer.ts";
import { type RumCounter, setRumCounter } from "./rum-counter.ts";

afterEach(() => {
  chatOpenTimer.fail();
  setRumCounter(undefined);
});

test("a chat's opening is measured once, from its click over every redirect", () => {
  let now = 100;
  const sendDelta = vi.fn();
  setRumCounter({ getTime: () => now, sendDelta } as unknown as RumCounter);
  chatOpenTimer.navigate("/c/offcuts", { source: "message_link" });
  // This path is already being timed, so the call neither adds a step nor restarts the clock at
  // 100.
  chatOpenTimer.handleLocationChange("/c/offcuts", { source: "history_change" });
  now = 130;
  chatOpenTimer.onChatResolved();
  chatOpenTimer.navigate("/chats/c.0.1", { source: "redirect_to_alias" }, true);
  expect(chatOpenTimer.events).toBe("message_link,chat_resolved,redirect_to_alias");

  now = 150;
  chatOpenTimer.onChatOpened();
  // Opening the chat ended the measurement, so this later step sends nothing.
  chatOpenTimer.onFirstPageRequestStart();
  expect(sendDelta).toHaveBeenCalledOnce();
  expect(sendDelta).toHaveBeenCalledWith("chat_opened", 50, expect.anything());

  chatOpenTimer.handleLocationChange("/settings", { source: "history_change" });
  expect(chatOpenTimer.events).toBe("");
});
