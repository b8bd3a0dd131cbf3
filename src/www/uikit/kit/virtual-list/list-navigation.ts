const hasTabIndex = (element: Element) => element.hasAttribute("tabindex");

/** A row may hand its focus on to the first control inside it. */
export function focusTarget(child: HTMLElement | undefined): HTMLElement | undefined {
  if (!child) return undefined;
  if ("forwardFocusToChild" in child.dataset) return child.querySelector<HTMLElement>("[tabindex]") ?? undefined;
  return hasTabIndex(child) ? child : undefined;
}

const elementChildren = (parent: Element | null) =>
  [...(parent?.children ?? [])].filter(child => child instanceof HTMLElement);

export const getFocusableChildren = (parents: readonly (Element | null)[]): HTMLElement[] =>
  parents
    .flatMap(elementChildren)
    .map(focusTarget)
    .filter(target => target !== undefined);

/** The rendered row that is the element or hands its focus on to it. */
export const findRow = (rows: Element | null, element: Element): number =>
  elementChildren(rows).findIndex(child => child === element || focusTarget(child) === element);
