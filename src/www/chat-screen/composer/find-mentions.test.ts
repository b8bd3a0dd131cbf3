/*
 * Checks that names in plain text become mentions with the right offsets, in text order, even when
 * one known name begins another.
 */
import { expect, test } from "vitest";
import { findMentions } from "./find-mentions.ts";

test("people are found again where their whole names stand", () => {
  const known = ["Ben", "Ben Ali", "Eva"].map(name => ({
    startOffset: 0,
    endOffset: 0,
    user: { guid: `id-${name}`, display_name: name },
  }));
  const text = "@Ben Ali, ask @Ben\n@Eva, not @Benno or a@Eva";
  const found = findMentions(text, known);
  expect(found.map(({ startOffset, endOffset, user }) => [text.slice(startOffset, endOffset), user.guid])).toEqual([
    ["@Ben Ali", "id-Ben Ali"],
    ["@Ben", "id-Ben"],
    ["@Eva", "id-Eva"],
  ]);
});
