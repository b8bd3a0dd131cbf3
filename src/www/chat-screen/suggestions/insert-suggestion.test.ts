/*
 * Checks how chosen suggestions change the text, the caret and the recorded mentions. The helper
 * goes the way of a user: it inserts text at the end, looks for a match at the new caret and puts
 * the person in its place.
 */
import { expect, test } from "vitest";
import { collapseMentions } from "#www/content/markup/mentions.ts";
import { findSuggestMatch } from "#www/content/markup/suggest-triggers.ts";
import { insertEmoji, insertMention, insertText } from "./insert-suggestion.ts";

const anna = { guid: "guid-anna", display_name: "Anna Berg" };
const ben = { guid: "guid-ben", display_name: "Ben" };

/** Types the text and chooses the person that the words before its end ask for. */
function mention(
  written: { text: string; mentions: Parameters<typeof insertText>[0]["mentions"] },
  typed: string,
  user = anna,
) {
  const { length } = written.text;
  const edited = insertText(written, { start: length, end: length }, typed);
  const match = findSuggestMatch(edited.text, edited.caret);
  if (!match) throw new Error("nothing to suggest");
  return insertMention(edited, match, user);
}

test("chosen people stand in the text by name, and are sent by id", () => {
  const first = mention({ text: "", mentions: [] }, "Ask @an");
  expect(first).toMatchObject({ text: "Ask @Anna Berg ", caret: 15 });
  const both = mention(first, "or @b", ben);
  expect(both.text).toBe("Ask @Anna Berg or @Ben ");
  // Ten characters replace three, so both mentions have to move by 7 to still cover their names.
  const before = insertText(both, { start: 0, end: 3 }, "Please ask");
  expect(collapseMentions(before.text, before.mentions)).toEqual({
    text: "Please ask @guid-anna or @guid-ben",
    mentions: ["guid-ben", "guid-anna"],
  });
});

test("an emoji takes the place of its name", () => {
  const text = "fine :smi later";
  // Offset 9 is just behind ":smi", which starts at 5. The emoji takes two UTF-16 units and its
  // space one, hence the caret at 8.
  const match = findSuggestMatch(text, 9);
  expect(match && insertEmoji({ text, mentions: [] }, match, "😀")).toMatchObject({ text: "fine 😀 later", caret: 8 });
});
