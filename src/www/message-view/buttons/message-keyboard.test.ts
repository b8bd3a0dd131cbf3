/*
 * Checks which buttons a message offers, by comparing their titles: when they go, how a
 * translation renames them and how many actions fit.
 */
import { expect, test } from "vitest";
import type { ActionButton, SuggestButtons } from "#www/chats/model/message-buttons.ts";
import { makeMessage } from "#www/state/test-support/records.ts";
import { getMessageKeyboard } from "./message-keyboard.ts";

const button = (title: string): ActionButton => ({
  id: title,
  title,
  icon: { type: 0, value: 0 },
  directives: [],
  state: "idle",
});
const offer = (isPersistent: boolean): SuggestButtons => ({
  type: "LayoutSuggestButtons",
  isPersistent,
  buttons: [[button("yes"), button("no")], [button("later")]],
});
/**
 * Inline titles come one by one, while each row is joined into one string, so the rows of the
 * offer below read "yes no" and "later".
 */
const titlesOf = (message: Parameters<typeof getMessageKeyboard>[0], isLast: boolean, titles?: string[]) => {
  const { inline, rows } = getMessageKeyboard(message, isLast, titles);
  return [...inline.map(({ title }) => title), ...rows.map(row => row.map(({ title }) => title).join(" "))];
};

test("offers of an older message are gone unless they are to stay", () => {
  const asking = makeMessage(1, { suggestButtonsHolder: { suggests: offer(false) } });
  expect(titlesOf(asking, true)).toEqual(["yes no", "later"]);
  expect(titlesOf(asking, false)).toEqual([]);
  // Both rows stay here although the message is not the last one.
  expect(titlesOf(makeMessage(1, { suggestButtonsHolder: { suggests: offer(true) } }), false)).toHaveLength(2);
  const inline = makeMessage(1, { inlineButtons: [{ title: "Site", text: "" }] });
  expect([titlesOf(inline, true), titlesOf(inline, false)]).toEqual([["Site"], []]);
});

test("a translation names the buttons in the order of reading, and those it leaves out keep their names", () => {
  const asking = makeMessage(1, { suggestButtonsHolder: { suggests: offer(false) } });
  // Two titles for three buttons: the first row uses both up, so nothing is left for "later".
  expect(titlesOf(asking, true, ["да", "нет"])).toEqual(["да нет", "later"]);
});

// The seventh button, "6", is cut off. The message is not the last one, which shows that actions
// do not go with age.
test("a message has room for six actions", () => {
  const actionButtons = Array.from({ length: 7 }, (_, index) => button(String(index)));
  expect(titlesOf(makeMessage(1, { actionButtonsHolder: { actionButtons } }), false)).toEqual(["0 1 2 3 4 5"]);
});
