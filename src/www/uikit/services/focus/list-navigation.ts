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

/** The row to which a key moves the focus; nothing when it moves nowhere. */
export function findNextNode(
  rows: readonly HTMLElement[],
  event: NavigationKey,
  { wraps = false, firstVisible }: { wraps?: boolean; firstVisible?: HTMLElement | undefined } = {},
): HTMLElement | undefined {
  const { key, target } = event;
  if (!rows.length || event.altKey || event.ctrlKey || event.metaKey) return undefined;
  if (!isHtmlElement(target) || holdsLines(target)) return undefined;
  const isInField = target instanceof HTMLInputElement;
  if (key === "Home" && !isInField) return rows[0];
  if (key === "End" && !isInField) return rows.at(-1);
  const step = stepOf(key, rows);
  if (!step) return undefined;
  const current = rows.findIndex(row => row.contains(target));
  if (current < 0 && step > 0) return firstVisible ?? rows[0];
  if (current < 0) return wraps ? rows.at(-1) : undefined;
  const next = current + step;
  return wraps ? rows.at(next % rows.length) : rows[next];
}
