/*
 * Drives a real menu in a browser, once by keyboard and once by mouse. A small button component
 * plays the part of the popup: it holds the open state and provides the context whose closing
 * functions the items call. The tests read the focused element and the recorded payloads.
 */
import { useState } from "react";
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { PopupContextProvider } from "#www/uikit/kit/popup/popup-context.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { Menu } from "./menu.tsx";
import { MenuItem } from "./menu-item.tsx";

/**
 * Waits for `settle` after the keys, so that checks do not run ahead of the updates they cause.
 */
const press = async (keys: string) => {
  await userEvent.keyboard(keys);
  await settle();
};
/**
 * Names the focused element by its text, which works while the focus is on a single item or
 * button.
 */
const focused = () => document.activeElement?.textContent;

function MenuButton({ onSelect }: { onSelect: (payload: unknown) => void }) {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  // One popup has no chain, so each way of closing ends in the same setter. `updatePosition` only
  // fills the interface here.
  const popup = { close, closeAll: close, closeSubpopup: close, updatePosition: close, type: "menu", depth: 0 };
  // Drops the event, so the recorded calls hold payloads alone and can be compared as plain
  // values.
  const select = (_event: unknown, payload: unknown) => onSelect(payload);
  return (
    <>
      <button type="button" onClick={() => setOpen(true)}>
        More
      </button>
      {isOpen && (
        <PopupContextProvider {...popup} visible shouldShowCompact={false}>
          <Menu>
            <MenuItem text="Reply" payload="reply" onClick={select} />
            <MenuItem text="Pin" disabled onClick={select} />
            <MenuItem text="Delete" payload="delete" onClick={select} />
          </Menu>
        </PopupContextProvider>
      )}
    </>
  );
}

test("arrow keys walk the enabled items, Enter chooses, and the focus returns", async () => {
  const onSelect = vi.fn();
  const { host } = mount(<MenuButton onSelect={onSelect} />);
  host.querySelector("button")?.focus();
  // Turned on before the menu opens, because the keyboard mode decides where the focus lands: here
  // on the first item, in the mouse test on the menu itself.
  focusManager.toggleKeyboardNavigation(true);
  await press("{Enter}");
  expect(focused()).toBe("Reply");
  await press("{ArrowDown}");
  // "Pin" is disabled and is stepped over.
  expect(focused()).toBe("Delete");
  await press("{ArrowDown}");
  // From the last enabled item the walk wraps round to the first.
  expect(focused()).toBe("Reply");
  // The match ignores case, so "d" finds "Delete".
  await press("d");
  expect(focused()).toBe("Delete");
  await press("{Home}");
  expect(focused()).toBe("Reply");
  await press("{End}{Enter}");
  expect(onSelect.mock.calls).toEqual([["delete"]]);
  // Choosing an item calls `closeAll`, which unmounts the menu, and the focus goes back to the
  // button.
  expect(host.querySelector("[role=menu]")).toBeNull();
  expect(focused()).toBe("More");
});

test("under the mouse nothing is chosen yet, and a disabled item does nothing", async () => {
  const onSelect = vi.fn();
  const { host } = mount(<MenuButton onSelect={onSelect} />);
  await userEvent.click(host.querySelector("button") as HTMLElement);
  await settle();
  expect(document.activeElement?.role).toBe("menu");
  const [reply, pin] = [...host.querySelectorAll("[role=menuitem]")] as [HTMLElement, HTMLElement];
  // Sends the click straight to the element; a disabled item has no click handler attached.
  pin.click();
  expect(onSelect).not.toHaveBeenCalled();
  await userEvent.click(reply);
  expect(onSelect).toHaveBeenCalledWith("reply");
});
