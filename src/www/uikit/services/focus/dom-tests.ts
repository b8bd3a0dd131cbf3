/**
 * Answers questions about an element for the focus code, from its class, attributes and ancestors,
 * without keeping any state.
 */
export const isHtmlElement = (node: unknown): node is HTMLElement => node instanceof HTMLElement;

/**
 * Input types that take no text. Those not named here count as text, such as "email", and so does
 * an unknown type, which the browser reports as "text".
 */
const buttonLikeInputs = ["checkbox", "radio", "range", "color", "file", "image", "button", "submit", "reset"];

export const isTextEditable = (element: Element | null | undefined): boolean =>
  element instanceof HTMLTextAreaElement ||
  (element instanceof HTMLInputElement && !buttonLikeInputs.includes(element.type)) ||
  (isHtmlElement(element) && element.isContentEditable);

/**
 * A missing attribute becomes an empty string and does not match; neither does "listbox".
 */
export const opensPopup = (element: Element): boolean =>
  ["dialog", "menu", "true"].includes(element.getAttribute("aria-haspopup") ?? "");

// Marks of the accessibility primitives and of the design system's own layers.
const pressableSelector = "[data-react-aria-pressable]";
const modalSelector = ".Pav-Modal2";
const popoverSelector = ".Pav-Popover, .Pav-Popover2";

export const isPressableElement = (element: Element): boolean => element.matches(pressableSelector);
export const isInsideModal2 = (element: Element): boolean => !!element.closest(modalSelector);
export const isInsidePopover = (element: Element): boolean => !!element.closest(popoverSelector);
