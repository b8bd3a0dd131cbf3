/*
 * Runs the list and virtua through the same course: mount equal rows in an equal box, scroll one
 * box height per frame, unmount. Row content and row height are shared, so the two runs differ in
 * the list around them.
 */
import { VList } from "virtua";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { mountView, nextFrame } from "#www/uikit/testing/mount-view.ts";
import { VirtualList } from "./virtual-list.tsx";

export const name = "10,000 rows shown and scrolled through 400 screens, against virtua";

const rowHeight = 56;
const rows = Array.from({ length: 10_000 }, (_, index) => index);
const box = "width: 320px; height: 700px";

const Row = ({ index }: { index: number }) => (
  <div style={{ height: rowHeight, display: "flex", gap: 8 }}>
    <Avatar monogram="PN" size="l" />
    <div>
      <b>{`Person ${index}`}</b>
      <div>{`The last words of chat ${index}`}</div>
    </div>
  </div>
);

async function scrollThrough(scroller: Element | null | undefined) {
  // 400 turns of 700 pixels make 280,000, half of the 560,000 that the rows take up, so neither
  // list reaches its end.
  for (let turn = 0; turn < 400; turn++) {
    scroller?.scrollBy(0, 700);
    // Each step gets a frame of its own, or several scrolls could be drawn as one.
    await nextFrame();
  }
}

export async function ours() {
  const { host, unmount } = mountView(
    <VirtualList
      items={rows}
      getRowHeight={() => rowHeight}
      getKey={(row: number) => row}
      renderRow={({ index }: { index: number }) => <Row index={index} />}
    />,
    box,
  );
  await scrollThrough(host.querySelector("[data-scroller]"));
  unmount();
}

export async function yardstick() {
  const { host, unmount } = mountView(
    <VList itemSize={rowHeight}>
      {rows.map(row => (
        <Row key={row} index={row} />
      ))}
    </VList>,
    box,
  );
  // Here the outermost element is taken as the one that scrolls, where the other run looks for a
  // data attribute.
  await scrollThrough(host.firstElementChild);
  unmount();
}
