/*
 * Walks through a message in both directions and checks which elements the walk stops at.
 */
import { expect, test } from "vitest";
import { findNextControl } from "./find-next-control.ts";

test("the keys to the side go through what can be pressed in a message, and back to it", () => {
  const row = document.createElement("article");
  row.innerHTML =
    '<a href="#">link</a><button disabled>off</button><button hidden>hidden</button><p>text</p><i role="link">name</i>';
  document.body.append(row);
  const walk = (isForward: boolean) => {
    const way = [isForward ? row : (row.lastElementChild as HTMLElement)];
    // The start is pushed a second time and slice drops the first copy. The walk ends when
    // undefined comes back past either end of the stops.
    for (let next = way[0]; next; next = findNextControl(row, next, isForward)) way.push(next);
    return way.slice(1).map(({ localName }) => localName);
  };
  expect(walk(true)).toEqual(["article", "a", "i"]);
  expect(walk(false)).toEqual(["i", "a", "article"]);
});
