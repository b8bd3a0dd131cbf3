/*
 * Checks in a real browser how the focus enters, crosses and leaves a virtual list that sits
 * beside a message input. The page is one ordinary trap with the list as a navigated area inside
 * it, and a second trap can be opened on top as a dialog. Waiting for the page to settle gives
 * rendering and the throttled autofocus time to finish.
 */
import { useRef } from "react";
import { expect, test } from "vitest";
import { userEvent } from "vitest/browser";
import { VirtualList } from "#www/uikit/kit/virtual-list/virtual-list.tsx";
import type { VirtualListHandle } from "#www/uikit/kit/virtual-list/virtual-list-props.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { FocusTrap } from "./focus-trap.tsx";
import { TabIndexSlot } from "./keyboard-order.ts";
import { ListKeyboardNavigation } from "./list-keyboard-navigation.tsx";
import { focusManager } from "./manager.ts";

/**
 * At 40 pixels a row, these need 8000 pixels in a zone of 200, so only five rows fit at once.
 */
const chats = Array.from({ length: 200 }, (_, index) => index);

/**
 * `shown` switches the list's navigation off without removing the list, while `hasDialog` adds a
 * trap that covers it.
 */
function Page({ shown = true, hasDialog = false }) {
  const list = useRef<VirtualListHandle<number>>(null);
  return (
    <FocusTrap>
      {page => (
        <div ref={page} tabIndex={-1}>
          <ListKeyboardNavigation
            enabled={shown}
            controllerRef={list}
            activationHotKeyName="FocusToChatList"
            baseTabIndex={20}
          >
            {zone => (
              <div ref={zone} style={{ height: 200 }}>
                <VirtualList
                  ref={list}
                  items={chats}
                  getKey={chat => chat}
                  getRowHeight={() => 40}
                  tabIndex={TabIndexSlot.CHAT_LIST}
                  renderRow={({ index }) => (
                    <li tabIndex={-1} style={{ height: 40 }}>
                      {`Chat ${index}`}
                    </li>
                  )}
                />
              </div>
            )}
          </ListKeyboardNavigation>
          <input aria-label="Message" tabIndex={TabIndexSlot.MESSAGE_INPUT} />
          <button type="button" tabIndex={TabIndexSlot.USER_STATUS}>
            Menu
          </button>
          {hasDialog && (
            <FocusTrap>
              {dialog => (
                <div ref={dialog} tabIndex={-1}>
                  <button type="button">Close</button>
                </div>
              )}
            </FocusTrap>
          )}
        </div>
      )}
    </FocusTrap>
  );
}

const focused = () => document.activeElement?.textContent || document.activeElement?.getAttribute("aria-label");

test("a hotkey leads into the list, arrow keys far down it, and typing back to the message", async () => {
  const { host } = mount(<Page />);
  await settle();
  expect(focused()).toBe("Message");
  await userEvent.keyboard("{Shift>}{F1}{/Shift}");
  expect(focused()).toBe("Chat 0");
  // Twelve steps from row 0 go well past the five rows that fit, so the list has to scroll and
  // draw new rows on the way.
  for (let step = 0; step < 12; step++) {
    await userEvent.keyboard("{ArrowDown}");
    await settle();
  }
  expect(focused()).toBe("Chat 12");
  const { top, bottom } = (document.activeElement as Element).getBoundingClientRect();
  // Having the focus is not enough: the row must also have been scrolled into sight.
  expect([top >= 0, bottom <= host.getBoundingClientRect().bottom]).toEqual([true, true]);
  await userEvent.keyboard("a");
  await settle();
  expect(focused()).toBe("Message");
});

test("paging keys lead to rows that are not drawn yet, and to both ends", async () => {
  mount(<Page />);
  await settle();
  await userEvent.keyboard("{Shift>}{F1}{/Shift}{PageDown}");
  // The first page shows rows 0 to 4, so the next one begins at 5.
  expect(focused()).toBe("Chat 5");
  await userEvent.keyboard("{End}");
  expect(focused()).toBe("Chat 199");
  await userEvent.keyboard("{PageUp}");
  // At the end rows 195 to 199 are in view, and the page before them begins at 190.
  expect(focused()).toBe("Chat 190");
  // Paging up from the first row has nowhere to go and must stay there.
  await userEvent.keyboard("{Home}{PageUp}");
  expect(focused()).toBe("Chat 0");
});

test("Tab leaves the list for what comes before and after it", async () => {
  mount(<Page />);
  await settle();
  // Menu comes after the input in the DOM, yet Shift+Tab must reach it from the list: the tab
  // index slots decide the order.
  for (const [keys, expected] of [
    ["{Tab}", "Message"],
    ["{Shift>}{Tab}{/Shift}", "Menu"],
  ] as const) {
    // The hotkey enters at Chat 0 and the arrow moves on to Chat 1, so both rounds start from the
    // same row.
    await userEvent.keyboard("{Shift>}{F1}{/Shift}{ArrowDown}");
    expect(focused()).toBe("Chat 1");
    await userEvent.keyboard(keys);
    await settle();
    expect(focused()).toBe(expected);
  }
});

test("a click on a row leaves the focus with the message", async () => {
  const { host } = mount(<Page />);
  await settle();
  // The row has a tab index and could take the focus by itself; a click must still leave it with
  // the input.
  await userEvent.click(host.querySelectorAll("li")[2] as HTMLElement);
  await settle();
  expect(focused()).toBe("Message");
});

test("after a dialog one is back at the row, and whoever has left the list stays away when it closes", async () => {
  const { host, render } = mount(<Page />);
  await settle();
  await userEvent.keyboard("{Shift>}{F1}{/Shift}{ArrowDown}");
  // The dialog's trap replaces the list's on the stack and remembers Chat 1 as its way back.
  render(<Page hasDialog />);
  await settle();
  expect(focused()).toBe("Close");
  render(<Page />);
  await settle();
  expect(focused()).toBe("Chat 1");

  // With the dialog closed, Menu is the only button left in the page.
  const menu = host.querySelector("button") ?? expect.fail("there is no button");
  // Moves the focus out of the list directly, without the check that `focus` makes against the
  // current trap.
  focusManager.setFocus(menu);
  // Turning the navigation off releases the list's trap. The focus is already outside the list and
  // inside the page, so it is not sent back to where it was before.
  render(<Page shown={false} />);
  await settle();
  expect(focused()).toBe("Menu");
});
