/*
 * Checks the pure functions that turn a user into what is shown: names, monogram, placeholder
 * colours and the kind of list row. Most cases are tables whose rows give an input and the
 * expected result. Names depend on the interface language, so a small English catalogue is
 * installed before each test.
 */
import { beforeEach, describe, expect, it } from "vitest";
import { update } from "#shared/i18n/i18n.ts";
import { getMonogram } from "./monogram.ts";
import { getPlaceholderColors } from "./placeholder-colors.ts";
import { getUserListItemKind } from "./user-list-item.ts";
import { getUserDisplayName, getUserFirstName, getUserLastName } from "./user-names.ts";
import type { UserRecord } from "./user-record.ts";

// Sets the locale that `getUserDisplayName` compares with, and the text that the deleted account
// case expects.
beforeEach(() => update("en", { user: { deleted_account: "Deleted" } }));

/**
 * Fields given by a case replace the defaults, so a row lists only what matters to it.
 */
const user = (fields: Partial<UserRecord> = {}): UserRecord => ({ guid: "ann", display_name: "Ann Lee", ...fields });

describe("names", () => {
  // The rows follow the order of precedence: deletion beats the stored name, a name at an employer
  // beats the deletion text, and a localised name is used only if its language is not the user's
  // default.
  it.each([
    { name: "nobody", record: undefined, expected: "" },
    { name: "the own name before the address book", record: user({ contact_name: "Mum" }), expected: "Ann Lee" },
    {
      name: "the address book without an own name",
      record: user({ display_name: "", contact_name: "Mum" }),
      expected: "Mum",
    },
    { name: "a deleted account", record: user({ account_deleted: true }), expected: "Deleted" },
    {
      name: "a deleted account of a colleague",
      record: user({ account_deleted: true, employees_info: { 5: { organization_id: 5, display_name: "Ann" } } }),
      expected: "Ann",
    },
    {
      name: "the name in the interface language",
      record: user({ localization: { en: { display_name: "Anna" } }, localization_descriptor: { default: "ru" } }),
      expected: "Anna",
    },
    {
      name: "a name whose own language is that of the interface",
      record: user({ localization: { en: { display_name: "Anna" } }, localization_descriptor: { default: "en" } }),
      expected: "Ann Lee",
    },
  ])("shows $name", ({ record, expected }) => expect(getUserDisplayName(record)).toBe(expected));

  it("splits a name at its first blank", () => {
    // The double blank splits into an empty part, which must not show up in the last name: "Mary
    // Lee", without a leading blank.
    const record = user({ display_name: "Ann  Mary Lee" });
    expect([getUserFirstName(record), getUserLastName(record), getUserLastName(user({ display_name: "Ann" }))]).toEqual(
      ["Ann", "Mary Lee", ""],
    );
  });

  // A hyphen starts no new word, so "anna-maria smith" gives "AS". Emoji give way to a letter, and
  // stand in themselves when there is nothing else: the first two of three are kept.
  it.each([
    ["anna-maria smith", "AS"],
    ["   ", ""],
    ["42", "4"],
    ["ёлка", "Ё"],
    ["🙂 🎉 x", "X"],
    ["🙂🎉🙂", "🙂🎉"],
    ["(ann)", "A"],
  ])("makes a monogram of %j", (name, monogram) => expect(getMonogram(name)).toBe(monogram));

  it("gives a seed the same colours every time, spread over the palette", () => {
    const colors = Array.from({ length: 200 }, (_, seed) => getPlaceholderColors(`user ${seed}`).backgroundColor);
    // 14 is the number of palette entries: all are hit by 200 seeds, and the grey fallback, which
    // would make 15, is not. Change it along with the palette.
    expect(new Set(colors).size).toBe(14);
    expect(getPlaceholderColors("ann")).toEqual(getPlaceholderColors("ann"));
  });

  // The third row differs from the second just by an empty marker list, which is enough for a
  // fourth line.
  it.each([
    { item: {}, kind: "base" },
    { item: { position: "dev", organization: "org" }, kind: "three" },
    { item: { position: "dev", organization: "org", markers: [] }, kind: "four" },
    { item: { markers: [1, 2, 3] }, kind: "three" },
    { item: { markers: [1, 2, 3], email: "a@b" }, kind: "four" },
  ])("lays out $item in $kind lines", ({ item, kind }) =>
    expect(getUserListItemKind(item)).toBe(`${kind}-lines-list-item`),
  );
});
