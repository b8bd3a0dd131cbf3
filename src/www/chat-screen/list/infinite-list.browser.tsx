/*
 * Runs the list in a real browser and checks where rows stand on the screen, in pixels from the
 * top of a host 600 px high. The tests change props through show, scroll with real wheel events
 * and wait whole frames, so that React, the resize observer and the animation have had their turn
 * before anything is measured. The variables below are set anew for each test, and the rows are
 * plain numbers that serve as timestamps and keys alike.
 */
import { createRoot, type Root } from "react-dom/client";
import { afterEach, beforeEach, expect, test } from "vitest";
import { InfiniteList, type InfiniteListProps, type InfiniteListState } from "./infinite-list.tsx";

const nextFrame = () => new Promise<number>(resolve => requestAnimationFrame(resolve));
const frames = async (count: number) => {
  for (let frame = 0; frame < count; frame += 1) await nextFrame();
};

let root: Root;
let host: HTMLElement;
let heights: Map<number, number>;
/**
 * Extra bottom padding by row. Changing the map draws nothing by itself; a following show does.
 */
let grown: Map<number, number>;
let state: InfiniteListState | undefined;
let props: InfiniteListProps;

const rowRange = (from: number, to: number) => Array.from({ length: to - from }, (_, index) => from + index);
/**
 * Gives rows of different but repeatable height, from 3 to 62 words: row 1000 gets 3 + 37000 % 60
 * = 43.
 */
const words = (row: number) => "word ".repeat(3 + ((row * 37) % 60));

/**
 * Changes add up within a test, since the merged props are kept for the next call.
 */
const show = async (change: Partial<InfiniteListProps> = {}) => {
  props = { ...props, ...change };
  root.render(<InfiniteList {...props} />);
  await frames(3);
};
const scrollBy = (delta: number) => {
  const viewport = host.querySelector("[data-scroll-container]");
  viewport?.dispatchEvent(new WheelEvent("wheel", { deltaY: delta, bubbles: true }));
};
/**
 * Splits a long way into events of at most 40 px: -150 goes out as -40, -40, -40 and -30. A
 * negative delta leads to older rows and moves what is shown down.
 */
const wheel = async (delta: number) => {
  for (let left = Math.abs(delta); left > 0; left -= 40) scrollBy(Math.sign(delta) * Math.min(40, left));
  await nextFrame();
};
const rowElement = (row: number) => host.querySelector<HTMLElement>(`[data-row="${row}"]`);
const topOf = (row: number) => {
  const element = rowElement(row);
  if (!element) throw new Error(`row ${row} is not in the page`);
  return element.getBoundingClientRect().top - host.getBoundingClientRect().top;
};
const bottomOf = (row: number) => topOf(row) + (rowElement(row)?.offsetHeight ?? 0);
const drawnRows = () => Array.from(host.querySelectorAll<HTMLElement>("[data-row]"), row => Number(row.dataset.row));
const firstWholeRow = () => drawnRows().find(row => topOf(row) >= 0) ?? Number.NaN;
/**
 * The drawn rows have to reach from the upper edge of the host to its lower edge, or the reader
 * would see a gap.
 */
const expectNoHole = () => {
  const drawn = drawnRows();
  expect(topOf(drawn[0] ?? 0)).toBeLessThanOrEqual(0);
  expect(bottomOf(drawn.at(-1) ?? 0)).toBeGreaterThanOrEqual(host.clientHeight);
};

beforeEach(() => {
  host = document.createElement("div");
  host.style.cssText = "display: flex; width: 500px; height: 600px; font: 14px/20px sans-serif";
  document.body.append(host);
  root = createRoot(host);
  heights = new Map();
  grown = new Map();
  props = {
    rows: rowRange(1000, 1200),
    getKey: row => row,
    heights,
    hasLastItem: true,
    onChange: next => {
      state = next;
    },
    renderRow: row => (
      <div data-row={row} style={{ paddingBottom: 8 + (grown.get(row) ?? 0) }}>
        {row} {words(row)}
      </div>
    ),
  };
});
afterEach(() => {
  root.unmount();
  host.remove();
});

test("reads years of messages without a jump while pages arrive, and holds only the rows near the screen", async () => {
  await show();
  expect(bottomOf(1199)).toBeCloseTo(600, 0);

  let oldest = 1000;
  for (let step = 0; step < 200; step += 1) {
    const row = firstWholeRow();
    const before = topOf(row);
    await wheel(-150);
    expect(topOf(row) - before).toBeCloseTo(150, 0);
    expectNoHole();
    expect(drawnRows().length).toBeLessThan(60);
    // Loads a page of 40 older rows before the reader gets to the first one. Such rows shift every
    // index, so the check compares the place of a row, not its index.
    if ((state?.firstVisibleIndex ?? 0) < 20 && oldest > 0) {
      const anchor = firstWholeRow();
      const place = topOf(anchor);
      oldest -= 40;
      await show({ rows: rowRange(oldest, 1200) });
      expect(topOf(anchor)).toBeCloseTo(place, 0);
    }
  }
  // Starting from 1000, at least four pages must have come: three would leave 880, four give 840.
  expect(oldest).toBeLessThan(850);
});

test("keeps the row that is read in its place when others grow, disappear or wrap anew", async () => {
  await show();
  await wheel(-4000);
  const row = firstWholeRow();
  const place = topOf(row);

  for (const changed of [row - 2, row - 1, row + 1]) grown.set(changed, 137);
  // The rows array stays the same object, so no new window is planned; the list has to keep the
  // place by measuring again after the render.
  await show({ renderRow: props.renderRow.bind(undefined) });
  expect(topOf(row)).toBeCloseTo(place, 0);

  // Changes the element behind React's back, so there is no render, and the resize observer is
  // what has to notice it.
  const element = rowElement(row - 1);
  if (element) element.style.paddingBottom = "400px";
  await frames(2);
  expect(topOf(row)).toBeCloseTo(place, 0);

  // Takes out a neighbour on either side and a row far above, while the row being read stays.
  await show({ rows: props.rows.filter(other => other !== row - 1 && other !== row + 2 && other !== 1003) });
  expect(topOf(row)).toBeCloseTo(place, 0);

  for (const width of [380, 250, 700]) {
    host.style.width = `${width}px`;
    await frames(3);
    expect(topOf(row)).toBeCloseTo(place, 0);
    expectNoHole();
  }
});

test("follows new messages at the end, and leaves a reader of older ones alone", async () => {
  await show();
  await show({ rows: rowRange(1000, 1203) });
  expect(bottomOf(1202)).toBeCloseTo(600, 0);

  // Now the last row itself grows, and its lower edge has to stay at the end.
  grown.set(1202, 300);
  await show({ renderRow: props.renderRow.bind(undefined) });
  expect(bottomOf(1202)).toBeCloseTo(600, 0);

  await wheel(-1500);
  const row = firstWholeRow();
  const place = topOf(row);
  await show({ rows: rowRange(1000, 1300) });
  expect(topOf(row)).toBeCloseTo(place, 0);
});

test("opens at the row it is told to, and glides to one near by", async () => {
  await show({ anchor: { timestamp: 1100, offset: 1, align: "top" } });
  expect(topOf(1101)).toBeCloseTo(0, 0);
  // An anchor that is neither soft nor sticky stops the list from following its end.
  expect(state?.autoreadEnabled).toBe(false);

  await show({ anchor: { timestamp: 1115, align: "top", scrollBehavior: "smooth" } });
  // Three frames after the start the glide must still be on its way; a jump would have arrived
  // already.
  expect(topOf(1115)).toBeGreaterThan(1);
  await frames(30);
  expect(topOf(1115)).toBeCloseTo(0, 0);
});

test("a glide arrives also when the page is too busy to draw the way", async () => {
  await show({ anchor: { timestamp: 1150, align: "top" } });
  await show({ anchor: { timestamp: 1100, align: "top", scrollBehavior: "smooth" } });
  // Blocks the thread for 400 ms, so no frame can be drawn while the time of the glide runs on.
  for (const end = performance.now() + 400; performance.now() < end; );
  await frames(12);
  expect(topOf(1100)).toBeCloseTo(0, 0);
});

test("a notch of the wheel back after a glide to a row does not undo the glide", async () => {
  await show({ anchor: { timestamp: 1100, align: "top" } });
  await show({ anchor: { timestamp: 1130, align: "top", scrollBehavior: "smooth" } });
  await frames(30);
  const place = topOf(1130);
  scrollBy(-100);
  await frames(20);
  expect(topOf(1130) - place).toBeCloseTo(100, 0);
});

test("reaches the message just sent although its time changes on the way", async () => {
  await show({ anchor: { timestamp: 1180, align: "top" } });
  await show({ anchor: { timestamp: 1199, align: "bottom", soft: true, scrollBehavior: "smooth" } });
  // Row 1199 gives way to 1250 during the glide, so the anchor's timestamp is found no more; being
  // soft, the anchor then means the last row.
  await show({ rows: [...rowRange(1000, 1199), 1250] });
  await frames(30);
  expect(bottomOf(1250)).toBeCloseTo(600, 0);
});

test("stays at the end for one who is away until the first new message would leave the screen", async () => {
  // With 200 rows, 1199 plus offset 1 points past the end, to a row still to come. Two new rows
  // fit on the screen and the end is kept; with sixty, the first of them, 1200, stops at the top.
  await show({ anchor: { timestamp: 1199, offset: 1, align: "top", sticky: true, soft: true } });
  await show({ rows: rowRange(1000, 1202) });
  expect(bottomOf(1201)).toBeCloseTo(600, 0);
  await show({ rows: rowRange(1000, 1260) });
  expect(topOf(1200)).toBeCloseTo(0, 0);
});

test("the end of a long message stays in view when its reader turns away", async () => {
  // Makes the last message taller than the viewport, so aligning its top would move its end out of
  // view.
  grown.set(1199, 900);
  await show();
  await show({ anchor: { timestamp: 1199, offset: 1, align: "top", sticky: true } });
  expect(bottomOf(1199)).toBeCloseTo(600, 0);
});

test("a short list stands at the end of the viewport and has no scrollbar", async () => {
  await show({ rows: rowRange(1, 3) });
  expect(bottomOf(2)).toBeCloseTo(600, 0);
  expect(host.querySelector<HTMLElement>(".ui-InfiniteList-Track")?.hidden).toBe(true);
});
