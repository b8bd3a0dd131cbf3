/**
 * Stops an element from scrolling through inline styles and counts the locks on it. The first lock
 * saves the old styles and the last release puts them back, so each returned function is to be
 * called once.
 */
interface Lock {
  count: number;
  restore: () => void;
}

const locks = new WeakMap<HTMLElement, Lock>();

function setStyles(element: HTMLElement, styles: Record<string, string>): () => void {
  const before = Object.keys(styles).map(name => [name, element.style.getPropertyValue(name)] as const);
  for (const [name, value] of Object.entries(styles)) element.style.setProperty(name, value);
  return () => {
    for (const [name, value] of before) element.style.setProperty(name, value);
  };
}

function hideOverflow(element: HTMLElement): () => void {
  const { ownerDocument } = element;
  if (element !== ownerDocument.documentElement) {
    return setStyles(element, { overflow: "hidden", "overscroll-behavior": "contain" });
  }
  // The content keeps its place when the bar goes.
  const barWidth = (ownerDocument.defaultView?.innerWidth ?? 0) - element.clientWidth;
  return setStyles(element, { overflow: "hidden", ...(barWidth > 0 && { "padding-right": `${barWidth}px` }) });
}

/** Stops an element, or the page through its root, from scrolling. Locks nest. */
export function lockScroll(element: HTMLElement = document.documentElement): () => void {
  // Styles are read for the first lock only; a nested one would save the hidden state as the one
  // to restore.
  const lock = locks.get(element) ?? { count: 0, restore: hideOverflow(element) };
  lock.count += 1;
  locks.set(element, lock);
  return () => {
    lock.count -= 1;
    if (lock.count) return;
    lock.restore();
    locks.delete(element);
  };
}
