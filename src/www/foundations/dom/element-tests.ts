/**
 * Tests what an element is by its tag, attributes and style. The tests that accept a missing
 * element answer false for it, so callers need no check of their own. Attribute tests come from
 * `hasAttribute`, which builds a predicate from a name and the accepted values.
 */
type MaybeElement = Element | null | undefined;

/**
 * Compares the whole value, case included. A missing attribute reads as "", so an empty string
 * among `values` would match elements without it.
 */
const hasAttribute =
  (name: string, ...values: string[]) =>
  (element: MaybeElement): boolean =>
    values.includes(element?.getAttribute(name) ?? "");

/**
 * Goes by the `click` method instead of `instanceof`, which would fail for elements from another
 * frame.
 */
export const isHtmlElement = (node: unknown): node is HTMLElement =>
  typeof (node as HTMLElement | null)?.click === "function";

export const isAnchorElement = (element: MaybeElement): boolean => element?.tagName === "A";
export const isInputElement = (element: MaybeElement): boolean => element?.tagName === "INPUT";
export const isTextareaElement = (element: MaybeElement): boolean => element?.tagName === "TEXTAREA";
export const isFileInput = (element: MaybeElement): boolean =>
  isInputElement(element) && hasAttribute("type", "file")(element);

const isContentEditable = (element: MaybeElement) => isHtmlElement(element) && element.isContentEditable;

/** Takes keys for itself. */
export const isEditableElement = (element: MaybeElement): boolean =>
  (isInputElement(element) && !isFileInput(element)) || isTextareaElement(element) || isContentEditable(element);

/**
 * The `type` property is also "text" when the attribute is missing or unknown, so a plain input
 * passes.
 */
export const isTextEditable = (element: MaybeElement): boolean =>
  (isInputElement(element) && (element as HTMLInputElement).type === "text") ||
  isTextareaElement(element) ||
  isContentEditable(element);

export const hasTabIndexAttribute = (element: MaybeElement): boolean =>
  isHtmlElement(element) && element.hasAttribute("tabindex");

/** An empty "disabled" attribute does not count. */
export const isDisabledElement = (element: MaybeElement): boolean =>
  hasAttribute("aria-disabled", "true")(element) || Boolean(element?.getAttribute("disabled"));

/**
 * In ARIA, "true" means the same as "menu" here.
 */
export const hasMenuPopup = hasAttribute("aria-haspopup", "menu", "true");
export const hasDialogPopup = hasAttribute("aria-haspopup", "dialog");
export const isSwitchRole = hasAttribute("role", "switch");
export const isCheckboxRole = hasAttribute("role", "checkbox");
export const isMenuRole = hasAttribute("role", "menu");
export const isTabRole = hasAttribute("role", "tab");

export const isInsideTextBlock = (element: MaybeElement): boolean => Boolean(element?.closest(".text"));

/**
 * A text node gives null even inside a link, since it is no `Element`.
 */
export const closestAnchor = (node: Node | null): HTMLAnchorElement | null =>
  node instanceof Element ? node.closest("a") : null;

export const isScrollableY = (element: Element): boolean =>
  element.scrollHeight > element.clientHeight && ["scroll", "auto"].includes(getComputedStyle(element).overflowY);
