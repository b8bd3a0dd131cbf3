/*
 * Covers the text side of the composer: turning stored mentions into shown names and back, moving
 * their offsets while the text is edited, and finding what the caret asks suggestions for. Offsets
 * count UTF-16 units, with the end exclusive.
 */
import { expect, test } from "vitest";
import { collapseMentions, expandMentions, shiftMentions } from "./mentions.ts";
import { findStickerSuggest, findSuggestMatch } from "./suggest-triggers.ts";

const mum = { guid: "id-1", contact_name: "Mum", display_name: "Ann Berg" };
const tom = { guid: "id-2", display_name: "Tom" };
const users = new Map([mum, tom].map(user => [user.guid, user]));

test("a mention keeps its user on the way into a draft and back, whatever name it shows", () => {
  const stored = "@id-1 and\n@id-2, not @nobody or a@id-1";
  const { text, mentions } = expandMentions(stored, users);
  expect(text).toBe("@Mum and\n@Tom, not @nobody or a@id-1");
  expect(mentions.map(({ startOffset, endOffset }) => text.slice(startOffset, endOffset))).toEqual(["@Mum", "@Tom"]);
  // The ids come back from the last mention to the first.
  expect(collapseMentions(` ${text}`.slice(1), mentions)).toEqual({ text: stored, mentions: ["id-2", "id-1"] });
  const chosen = [{ startOffset: 0, endOffset: 9, user: mum }];
  // The display name is accepted although this user also has a contact name; the space at the end
  // is trimmed.
  expect(collapseMentions("@Ann Berg hi ", chosen)).toEqual({ text: "@id-1 hi", mentions: ["id-1"] });
  // The text in the range no longer spells a name of the user, so it stays as typed and mentions
  // no one.
  expect(collapseMentions("@Ann Bert hi", chosen)).toEqual({ text: "@Ann Bert hi", mentions: [] });
});

test("mentions follow the text around them and go when it cuts into them", () => {
  const { mentions } = expandMentions("a @id-1 b @id-2", users);
  const places = (lengthChange: number, caret: number) =>
    shiftMentions(mentions, lengthChange, caret).map(({ startOffset }) => startOffset);
  expect(places(2, 2)).toEqual([4, 11]);
  expect(places(1, 4)).toEqual([10]);
  expect(places(-1, 5)).toEqual([8]);
  expect(places(-2, 0)).toEqual([0, 7]);
  expect(places(3, 9)).toEqual([2, 12]);
});

test.each([
  ["@", "mention", ""],
  ["hi @ann", "mention", "ann"],
  ["hi @Ann Berg", "mention", "Ann Berg"],
  ["first\n:smi", "shortname", "smi"],
  [":smile:", "shortname", "smile:"],
  ["👍 ", "stiker", "👍"],
])("%j asks for suggestions", (text, type, query) => {
  expect(findSuggestMatch(text, text.length, 5)).toMatchObject({ type, text: query });
});

test("other texts ask for none", () => {
  const texts = ["mail@ann", "@Ann Berg third", "👍 ok", "a:b"];
  expect(texts.map(text => findSuggestMatch(text, text.length))).toEqual(texts.map(() => undefined));
  expect(findSuggestMatch("hi @ann", 7, 0, { disableMentions: true })).toBeUndefined();
  // The emoji takes two units, so caret 2 stands right behind it; a second emoji after it rules
  // the suggestion out.
  expect([findStickerSuggest("👍", 2)?.text, findStickerSuggest("👍👍", 2)]).toEqual(["👍", undefined]);
});
