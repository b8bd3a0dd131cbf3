/*
 * Checks how properties are merged and filtered, and how a spacing shorthand spreads over the four
 * sides.
 */
import { expect, test } from "vitest";
import { parseSpacing } from "#www/uikit/design/text/spacing.ts";
import { filterDOMProps } from "./filter-dom-props.ts";
import { mergeProps } from "./merge-props.ts";

test("merging keeps what both sides want", () => {
  const calls: string[] = [];
  const own = { onClick: () => calls.push("own"), className: "a b", style: { color: "red", margin: 0 }, title: "A" };
  const given = { onClick: () => calls.push("given"), className: "b c", style: { color: "blue" }, title: null };
  // Neither the empty record nor the undefined onClick may remove the chained handler. The
  // object[] argument avoids the inferred intersection, in which title would have to be both a
  // string and null.
  const merged: { onClick?: () => void } = mergeProps<object[]>(own, {}, given, { onClick: undefined });
  merged.onClick?.();
  expect(calls).toEqual(["own", "given"]);
  expect(merged).toMatchObject({ className: "a b c", style: { color: "blue", margin: 0 }, title: null });
  // Merging must not write to the records it is given.
  expect(own.className).toBe("a b");
});

test("only what an element understands reaches it", () => {
  // onKeyDown and size stay out in both cases: the first is not in the event list, and neither
  // filter names the second.
  const props = { id: "a", "data-x": 1, "aria-label": "A", onPointerDownCapture: 1, onKeyDown: 1, size: "m", tone: 1 };
  expect(Object.keys(filterDOMProps(props))).toEqual(["id", "data-x"]);
  const filter = { arias: true, events: true, propNames: new Set(["tone"]) };
  expect(Object.keys(filterDOMProps(props, filter))).toEqual([
    "id",
    "data-x",
    "aria-label",
    "onPointerDownCapture",
    "tone",
  ]);
});

// The last case shows that a missing left side copies the right one, 8m, and not the top.
test.each([
  ["4m", ["4m", "4m", "4m", "4m"]],
  ["4m 8m", ["4m", "8m", "4m", "8m"]],
  ["4m 8m 2m", ["4m", "8m", "2m", "8m"]],
])("spacing %s", (shorthand, sides) => expect(Object.values(parseSpacing(shorthand))).toEqual(sides));
