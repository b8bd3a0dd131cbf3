const controls = "a[href], button:enabled, [role=button], [role=link]";

const isVisible = (element: HTMLElement) => element.checkVisibility({ visibilityProperty: true });

/** What a key to the side leads to in a message: its links, pictures and buttons, one by one, and back to it. */
export function findNextControl(row: HTMLElement, current: HTMLElement, isForward: boolean): HTMLElement | undefined {
  const stops = [row, ...[...row.querySelectorAll<HTMLElement>(controls)].filter(isVisible)];
  const index = stops.indexOf(current);
  return index < 0 ? undefined : stops[index + (isForward ? 1 : -1)];
}
