/*
 * Mounts the list in a real page and judges it by geometry: which `li` elements overlap the host
 * box after a scroll, a change of props or a call on the handle. The tests build on `base`, where
 * 40px rows in a box 400px high show ten at a time, and replace the parts they are about. Scroll
 * events arrive after the assignment to `scrollTop`, so the tests wait with `settle` before they
 * read the rows again.
 */
import { createRef } from "react";
import { expect, test } from "vitest";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { VirtualList } from "./virtual-list.tsx";
import type { RowHeightQuery, VirtualListHandle } from "./virtual-list-props.ts";

const rowHeight = 40;
const rows = Array.from({ length: 10_000 }, (_, index) => index);

const Line = ({ index }: { index: number }) => (
  <li tabIndex={-1} style={{ height: rowHeight }}>
    {`Row ${index}`}
  </li>
);

const box = "width: 300px; height: 400px";

/**
 * Both comparisons are strict, so a row that only touches an edge of the view is left out: with
 * row 0 at the top, row 10 starts at 400px, the lower edge, and does not count.
 */
const shown = (host: HTMLElement) =>
  [...host.querySelectorAll("li")]
    .filter(row => {
      const { top, bottom } = row.getBoundingClientRect();
      const view = host.getBoundingClientRect();
      return bottom > view.top && top < view.bottom;
    })
    .map(row => row.textContent);

const base = {
  items: rows,
  getRowHeight: () => rowHeight,
  getKey: (row: number) => row,
  renderRow: ({ index }: { index: number }) => <Line index={index} />,
};

test("shows the rows of any scroll position, and only those near it exist", async () => {
  const list = createRef<VirtualListHandle<number>>();
  const header = () => <div style={{ height: 30 }}>Header</div>;
  const { host } = mount(<VirtualList {...base} ref={list} renderHeader={header} />, box);
  const scroller = host.querySelector("[data-scroller]") as HTMLElement;
  expect(scroller.scrollHeight).toBe(30 + rows.length * rowHeight);
  // The header takes 30px, so row 9 starts at 390px and still shows its first 10px; rows 0 to 9
  // make ten.
  expect(shown(host)).toHaveLength(10);

  // Row 5000 starts at 30 + 200,000px, exactly at the upper edge, so rows 5000 to 5009 fill the
  // view.
  scroller.scrollTop = 30 + 5000 * rowHeight;
  await settle();
  expect(shown(host)).toEqual(Array.from({ length: 10 }, (_, offset) => `Row ${5000 + offset}`));
  expect(host.querySelectorAll("li").length).toBeLessThan(20);

  list.current?.scrollToElement(rows.length - 1);
  await settle();
  expect(shown(host).at(-1)).toBe(`Row ${rows.length - 1}`);
  expect(list.current?.getFirstVisibleNode()?.textContent).toBe(`Row ${rows.length - 10}`);
});

test("a list that shrinks under the reader still shows rows; an empty one says so", async () => {
  const { host, render } = mount(<VirtualList {...base} activeElementIndex={{ index: 9000 }} />, box);
  await settle();
  // The reader is near 9000 * 40 = 360,000px when the content shrinks to 20 * 40 = 800px.
  render(<VirtualList {...base} items={rows.slice(0, 20)} />);
  await settle();
  expect(shown(host).at(-1)).toBe("Row 19");
  render(<VirtualList {...base} items={[]} renderEmpty={() => "Nothing here"} />);
  expect(host.textContent).toBe("Nothing here");
});

test("rows that are measured only when shown leave neither gap nor overlap", async () => {
  const measured = new Map<number, number>();
  // A row has a height only while its element exists. Measured heights stay in the map for rows
  // that have left the page, and 30 stands in for rows not yet seen.
  const getRowHeight = ({ item, getElement }: RowHeightQuery<number>) => {
    const height = getElement()?.offsetHeight;
    if (height) measured.set(item, height);
    return measured.get(item) ?? 30;
  };
  // Heights run from 40 to 100px, all above the guess of 30, so measuring a row moves those below
  // it.
  const realHeight = (index: number) => 40 + (index % 7) * 10;
  const renderRow = ({ index }: { index: number }) => <li style={{ height: realHeight(index) }}>{`Row ${index}`}</li>;
  const { host } = mount(<VirtualList {...base} getRowHeight={getRowHeight} renderRow={renderRow} />, box);
  const scroller = host.querySelector("[data-scroller]") as HTMLElement;
  for (let step = 0; step < 12; step++) {
    scroller.scrollTop += 300;
    await settle();
  }
  // The true heights say where the first shown row begins; the scroll position must fall inside
  // that row.
  const top = Number(shown(host)[0]?.split(" ")[1]);
  const above = rows.slice(0, top).reduce((sum, index) => sum + realHeight(index), 0);
  const firstTop = host.querySelector("li")?.parentElement?.getBoundingClientRect().top ?? 0;
  expect(above).toBeLessThanOrEqual(scroller.scrollTop);
  expect(above + realHeight(top)).toBeGreaterThan(scroller.scrollTop);
  expect(firstTop).toBeLessThanOrEqual(host.getBoundingClientRect().top);
});

test("with a dynamic height it is as high as its rows, up to the limit", async () => {
  const { host, render } = mount(
    <VirtualList {...base} items={rows.slice(0, 3)} dynamicHeight maxHeight={200} />,
    "width: 300px; display: flex; flex-direction: column",
  );
  const height = () => host.firstElementChild?.clientHeight;
  await settle();
  // Three rows need 120px, which is under the limit; 10,000 rows would need 400,000px and stop at
  // 200.
  expect(height()).toBe(3 * rowHeight);
  render(<VirtualList {...base} dynamicHeight maxHeight={200} />);
  await settle();
  expect(height()).toBe(200);
  expect(shown(host).at(0)).toBe("Row 0");
});

/**
 * One entry per draw, so a row that is drawn again appears twice.
 */
const drawn: number[] = [];
const CountedLine = ({ index }: { index: number }) => {
  drawn.push(index);
  return <Line index={index} />;
};

test("a fast scroll through 10,000 rows never shows a gap, and draws few rows again", async () => {
  const { host } = mount(<VirtualList {...base} renderRow={({ index }) => <CountedLine index={index} />} />, box);
  const scroller = host.querySelector("[data-scroller]") as Element;
  let gaps = 0;
  for (let frame = 1; frame <= 180; frame++) {
    scroller.scrollTop = frame * 130;
    await settle(1);
    if (shown(host).length < 10) gaps += 1;
  }
  expect(gaps).toBe(0);
  // For 600 different rows, fewer than 720 draws are allowed.
  expect(drawn.length).toBeLessThan(1.2 * new Set(drawn).size);
});
