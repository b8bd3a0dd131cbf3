/**
 * Turns wheel, keys, touch, text selection and scrollbar dragging into calls on one scroll target,
 * which does the moving. Small continuous input goes to scrollBy as it comes, while large single
 * steps such as wheel notches and page keys go to glideBy. Positive deltas lead towards newer rows
 * throughout. Listeners live until the caller's signal aborts, and a drag adds its own signal that
 * ends it earlier.
 */
export interface ScrollTarget {
  /** Pixels towards newer rows; older ones lie in the negative direction. */
  scrollBy(delta: number): void;
  glideBy(delta: number): void;
  scrollToStart(): void;
  scrollToEnd(): void;
}

const linePixels = 40;
/** A notch of a mouse wheel comes as one large step, a touch pad sends many small ones. */
const notchPixels = 50;

/**
 * Brings the three wheel units to pixels before the notch test. Three lines become 120 pixels and
 * count as a notch; one page becomes the height of the viewport.
 */
function getWheelPixels(event: WheelEvent, viewportHeight: number) {
  if (event.deltaMode === WheelEvent.DOM_DELTA_LINE) return event.deltaY * linePixels;
  if (event.deltaMode === WheelEvent.DOM_DELTA_PAGE) return event.deltaY * viewportHeight;
  return event.deltaY;
}

const pageKeys: readonly string[] = ["PageUp", "PageDown"];

/** A text that fits into its field has no use for the keys that turn pages. */
function ownsKey({ target, key }: KeyboardEvent) {
  if (!(target instanceof Element)) return false;
  // Only the page keys get this exception. Home and End in a text area fall through to the next
  // check, which leaves them to the field.
  if (target instanceof HTMLTextAreaElement && pageKeys.includes(key)) return target.scrollHeight > target.clientHeight;
  return target.closest("input, textarea, select, [contenteditable], [role=menu]") !== null;
}

function handleKey(event: KeyboardEvent, viewportHeight: number, target: ScrollTarget) {
  if (event.defaultPrevented || event.altKey || event.shiftKey || ownsKey(event)) return;
  // A tenth of the view stays on screen as a point to read on from: 540 pixels of 600.
  const page = viewportHeight * 0.9;
  const actions: Record<string, (() => void) | undefined> = {
    PageUp: () => target.glideBy(-page),
    PageDown: () => target.glideBy(page),
    Home: () => target.scrollToStart(),
    End: () => target.scrollToEnd(),
  };
  const action = actions[event.key];
  if (!action) return;
  // Reached only for the four keys above, so the browser keeps its own handling of the others.
  event.preventDefault();
  action();
}

function listenToTouch(viewport: HTMLElement, target: ScrollTarget, signal: AbortSignal) {
  let last: number | undefined;
  // Undefined unless exactly one finger is down, so a pinch does not scroll.
  const getY = (event: TouchEvent) => (event.touches.length === 1 ? event.touches[0]?.clientY : undefined);
  const start = (event: TouchEvent) => {
    last = getY(event);
  };
  const move = (event: TouchEvent) => {
    const y = getY(event);
    if (y !== undefined && last !== undefined) target.scrollBy(last - y);
    last = y;
  };
  viewport.addEventListener("touchstart", start, { passive: true, signal });
  viewport.addEventListener("touchmove", move, { passive: true, signal });
  // Lifting a finger starts afresh from those that remain. After a pinch the finger left behind
  // becomes the new reference, and the list does not jump by the distance between the two.
  viewport.addEventListener("touchend", start, { passive: true, signal });
  viewport.addEventListener("touchcancel", start, { passive: true, signal });
}

/** Of the distance between pointer and edge, for each frame. */
const selectionSpeed = 0.2;

/** Nothing here scrolls natively, so a selection that is drawn over the edge has to take the list along. */
function listenToTextSelection(viewport: HTMLElement, target: ScrollTarget, signal: AbortSignal) {
  const onDown = (down: PointerEvent) => {
    if (down.button !== 0 || down.pointerType !== "mouse") return;
    const drag = new AbortController();
    const held = { signal: AbortSignal.any([drag.signal, signal]) };
    let pointer = down;
    // Runs for as long as the button is held, because a pointer resting outside the viewport sends
    // no moves and the list still has to go on. The next frame is requested first, so the early
    // return below does not end the loop.
    let frame = requestAnimationFrame(function follow() {
      frame = requestAnimationFrame(follow);
      const { top, bottom } = viewport.getBoundingClientRect();
      // Negative above the viewport, positive below, zero inside. With the top at 100 and the
      // pointer at 60 it is -40, which scrolls by -8 in each frame.
      const beyond = Math.min(0, pointer.clientY - top) + Math.max(0, pointer.clientY - bottom);
      const selection = getSelection();
      if (beyond === 0 || !selection || selection.isCollapsed) return;
      target.scrollBy(beyond * selectionSpeed);
      // The pointer is outside the list, so the text is looked up one pixel inside the edge it
      // crossed. Extending moves only the loose end of the selection; its starting point stays.
      const caret = document.caretPositionFromPoint(pointer.clientX, beyond < 0 ? top + 1 : bottom - 1);
      if (caret && viewport.contains(caret.offsetNode)) selection.extend(caret.offsetNode, caret.offset);
    });
    held.signal.addEventListener("abort", () => cancelAnimationFrame(frame));
    window.addEventListener("pointermove", move => (pointer = move), held);
    for (const end of ["pointerup", "pointercancel"]) window.addEventListener(end, () => drag.abort(), held);
  };
  viewport.addEventListener("pointerdown", onDown, { signal });
}

export function listenToScrollInput(viewport: HTMLElement, target: ScrollTarget, signal: AbortSignal) {
  const onWheel = (event: WheelEvent) => {
    // With Ctrl or Shift held the wheel commonly means zoom or sideways scrolling, which is left
    // to the browser.
    if (event.ctrlKey || event.shiftKey || event.deltaY === 0) return;
    const pixels = getWheelPixels(event, viewport.clientHeight);
    if (Math.abs(pixels) >= notchPixels) target.glideBy(pixels);
    else target.scrollBy(pixels);
  };
  viewport.addEventListener("wheel", onWheel, { passive: true, signal });
  // The whole pane: one pages through the messages while writing.
  const pane = viewport.closest<HTMLElement>("section") ?? viewport;
  pane.addEventListener("keydown", event => handleKey(event, viewport.clientHeight, target), { signal });
  listenToTouch(viewport, target, signal);
  listenToTextSelection(viewport, target, signal);
}

/** `getScale` tells how many pixels of content one pixel of the track stands for. */
export function listenToThumb(
  track: HTMLElement,
  thumb: HTMLElement,
  getScale: () => number,
  target: ScrollTarget,
  signal: AbortSignal,
) {
  const onDown = (event: PointerEvent) => {
    if (event.button !== 0) return;
    event.preventDefault();
    // A press beside the thumb moves by one track height towards the pointer. The comparison is
    // with the thumb element itself, so a child inside it would count as the track.
    if (event.target !== thumb) {
      target.glideBy(track.clientHeight * (event.clientY < thumb.getBoundingClientRect().top ? -1 : 1));
      return;
    }
    thumb.setPointerCapture(event.pointerId);
    let last = event.clientY;
    const drag = new AbortController();
    const onMove = (move: PointerEvent) => {
      // The scale is asked for on each move, as it can change while rows load during a drag. At a
      // scale of 5, ten pixels of thumb travel scroll 50 pixels of content.
      target.scrollBy((move.clientY - last) * getScale());
      last = move.clientY;
    };
    const released = { signal: AbortSignal.any([drag.signal, signal]) };
    thumb.addEventListener("pointermove", onMove, released);
    // Capture ends on release and on cancellation alike, so this one event covers both.
    thumb.addEventListener("lostpointercapture", () => drag.abort(), released);
  };
  track.addEventListener("pointerdown", onDown, { signal });
}
