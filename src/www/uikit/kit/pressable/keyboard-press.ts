/*
 * Turns Space and Enter on a focused element into a click or a menu opening. A plain press goes
 * through the element's own click(), so it reaches the same click handlers as the mouse, while a
 * menu gets an event built from the key press and marked with keyboardNavigation. A disabled
 * target is left alone, and its key event goes on untouched.
 */
import type { KeyboardEvent, MouseEvent } from "react";

/** A context-menu event made from a key press: menus open at the element's corner. */
export type KeyboardMenuEvent = MouseEvent<HTMLElement> & { readonly keyboardNavigation: true };

export function createKeyboardMenuEvent(event: KeyboardEvent): KeyboardMenuEvent {
  const { target } = event;
  const corner = target instanceof Element ? target.getBoundingClientRect() : { left: 0, top: 0 };
  return {
    ...event,
    button: 2,
    clientX: corner.left,
    clientY: corner.top,
    target,
    relatedTarget: target,
    currentTarget: target,
    keyboardNavigation: true,
    // Spreading copies own properties only, so methods the event inherits have to be supplied
    // here, tied to the original event.
    preventDefault: () => event.preventDefault(),
    stopPropagation: () => event.stopPropagation(),
    stopImmediatePropagation: () => {},
  } as unknown as KeyboardMenuEvent;
}

export const isKeyboardMenuEvent = (event: unknown): event is KeyboardMenuEvent =>
  typeof event === "object" && event !== null && "keyboardNavigation" in event && event.keyboardNavigation === true;

const isDisabled = (element: Element) =>
  element.getAttribute("aria-disabled") === "true" || element.hasAttribute("disabled");

const opensMenu = (element: Element) => ["menu", "true"].includes(element.getAttribute("aria-haspopup") ?? "");

/**
 * A wrapper can stand for a control inside it; without a match the element itself is clicked.
 */
function clickTarget(element: HTMLElement): HTMLElement {
  const inner =
    element.role === "link"
      ? element.querySelector<HTMLElement>("a")
      : "clickByEnterFirstButton" in element.dataset
        ? element.querySelector<HTMLElement>("[role=button], [role=link], a")
        : null;
  return inner ?? element;
}

type MenuHandler = (event: KeyboardMenuEvent) => void;

/** Space and Enter press what has the focus, or open its menu. */
export function handleKeyboardPress(event: KeyboardEvent, onMenu?: MenuHandler, onKeyboardMenu?: MenuHandler): void {
  const { target } = event;
  if (!(target instanceof HTMLElement) || isDisabled(target)) return;
  const isSpace = event.key === " ";
  const consume = () => {
    event.preventDefault();
    event.stopPropagation();
  };
  // Checked before the menu, so Space toggles a switch or checkbox even if it has a popup.
  if (isSpace && (target.role === "switch" || target.role === "checkbox")) {
    consume();
    target.click();
    return;
  }
  const openMenu = onMenu ?? onKeyboardMenu;
  // Enter opens a menu only with data-open-menu-by-enter on the target; otherwise it goes on to
  // the press check.
  const isMenuKey = isSpace || (event.key === "Enter" && "openMenuByEnter" in target.dataset);
  if (openMenu && isMenuKey && opensMenu(target)) {
    consume();
    openMenu(createKeyboardMenuEvent(event));
  } else if (isSpace || event.code === "Enter") {
    consume();
    clickTarget(target).click();
  }
}
