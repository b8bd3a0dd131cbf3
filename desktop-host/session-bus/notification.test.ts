/*
 * Checks that the message text is escaped only for a desktop that announces `body-markup`.
 */
import { expect, test, vi } from "vitest";
import { Notification } from "./notification.ts";
import { sessionBus } from "./session-bus.ts";

test.each([
  [["body"], "<b>1 < 2</b> & more"],
  [["body", "body-markup"], "&lt;b>1 &lt; 2&lt;/b> &amp; more"],
])("a message is shown as it was written on a desktop with %j", async (capabilities, sent) => {
  // Any call but `GetCapabilities` gets 1, which `show` takes as the notification's id.
  const call = vi.spyOn(sessionBus, "call").mockImplementation(async (...[, , , member]) => {
    return (member === "GetCapabilities" ? capabilities : 1) as never;
  });
  await new Notification({ title: "Ann", body: "<b>1 < 2</b> & more" }).show();
  const notify = call.mock.calls.findLast(([, , , member]) => member === "Notify");
  // Argument 5 is the body of the call, and its item 4 the message text.
  expect(notify?.[5]?.[4]).toBe(sent);
});
