/*
 * Parses the copied HTML in a real browser, to see what it becomes where it is pasted. One message
 * serves for both sides: its author's name must stay text, while the markup in its body must still
 * turn into elements.
 */
import { expect, test } from "vitest";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeMessage, me } from "#www/state/test-support/records.ts";
import { getMessagesCopyText } from "./selection-copy-text.ts";

test("a display name is text in the HTML that is copied", () => {
  const store = createAppStore({ authId: me });
  // Unescaped, this would parse into an img element, which the first expectation rules out.
  const name = "<img src=x onerror=alert(1)>";
  const message = makeMessage(1, {
    from: { guid: "eve", display_name: name },
    data: { text: { message_text: "**1** < 2" } },
  });
  store.dispatch(sharedActions.replaceMessages([message], me));
  const page = document.createElement("div");
  page.innerHTML = getMessagesCopyText(store.getState(), [{ chatId: groupId, timestamp: message.timestamp }], "html");
  expect(page.querySelector("img")).toBeNull();
  expect(page.textContent).toContain(name);
  expect(page.querySelector("b")?.textContent).toBe("1");
});
