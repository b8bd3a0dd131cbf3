import { isHtmlElement } from "./dom-tests.ts";

interface NavigationKey {
  key: string;
  target: EventTarget | null;
  altKey?: boolean;
  ctrlKey?: boolean;
  metaKey?: boolean;
}

/** Rows that stand beside each other are walked with the keys that point that way. */
function stepOf(key: string, rows: readonly HTMLElement[]): number {
  const [first, second] = rows;
  const isHorizontal =
    !!first && !!second && first.offsetTop === second.offsetTop && first.offsetLeft !== second.offsetLeft;
  if (!isHorizontal) return key === "ArrowDown" ? 1 : key === "ArrowUp" ? -1 : 0;
  const forward = getComputedStyle(first).direction === "rtl" ? "ArrowLeft" : "ArrowRight";
  if (key !== "ArrowLeft" && key !== "ArrowRight") return 0;
  return key === forward ? 1 : -1;
}

const holdsLines = (target: HTMLElement) => target instanceof HTMLTextAreaElement || target.isContentEditable;

const farKeys = ["Home", "End", "PageUp", "PageDown"] as const;
export type FarKey = (typeof farKeys)[number];

const isPlain = ({ altKey, ctrlKey, metaKey }: NavigationKey) => !altKey && !ctrlKey && !metaKey;

/** The key that leads further than the next row, perhaps to one that is not drawn yet. */
export function findFarKey(event: NavigationKey): FarKey | undefined {
  const { key, target } = event;
  const isInText = !isHtmlElement(target) || holdsLines(target) || target instanceof HTMLInputElement;
  return isPlain(event) && !isInText ? farKeys.find(farKey => farKey === key) : undefined;
}

function findFarNode(
  rows: readonly HTMLElement[],
  key: FarKey,
  target: EventTarget | null,
  firstVisible?: HTMLElement,
) {
  if (key === "Home") return rows[0];
  if (key === "End") return rows.at(-1);
  // Where no page is left to turn, the key leads to the end.
  return target === firstVisible ? rows.at(key === "PageUp" ? 0 : -1) : firstVisible;
}

/** The row to which a key moves the focus; nothing when it moves nowhere. */
export function findNextNode(
  rows: readonly HTMLElement[],
  event: NavigationKey,
  { wraps = false, firstVisible }: { wraps?: boolean; firstVisible?: HTMLElement | undefined } = {},
): HTMLElement | undefined {
  const { key, target } = event;
  if (!rows.length || !isPlain(event) || !isHtmlElement(target) || holdsLines(target)) return undefined;
  const farKey = findFarKey(event);
  if (farKey) return findFarNode(rows, farKey, target, firstVisible);
  const step = stepOf(key, rows);
  if (!step) return undefined;
  const current = rows.findIndex(row => row.contains(target));
  if (current < 0 && step > 0) return firstVisible ?? rows[0];
  if (current < 0) return wraps ? rows.at(-1) : undefined;
  const next = current + step;
  return wraps ? rows.at(next % rows.length) : rows[next];
}
