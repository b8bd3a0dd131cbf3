/*
 * Pins down which forwarded messages keep a row of their own and which are folded into the one
 * after them.
 */
import { expect, test } from "vitest";
import { makeMessage } from "#www/state/test-support/records.ts";
import { getForwardedItems } from "./forwarded-items.ts";

test("an answer that is passed on quotes what it answers, which is not shown once more", () => {
  const [first, second, third] = [makeMessage(1), makeMessage(2), makeMessage(3)];
  const quoting = { ...third, quoteFragment: "words" };
  const answer = { ...third, forwarded: [second] };
  expect(getForwardedItems([first, second, third])).toEqual([first, second, third].map(message => ({ message })));
  for (const last of [quoting, answer]) {
    // The second message loses its row both times: a quote fragment takes the message before it as
    // its source, an answer brings its own.
    expect(getForwardedItems([first, second, last])).toEqual([{ message: first }, { message: last, source: second }]);
  }
  // An answer needs no neighbour in the list to have a source.
  expect(getForwardedItems([answer])).toEqual([{ message: answer, source: second }]);
});
