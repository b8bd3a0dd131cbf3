import { afterEach, expect, test } from "vitest";
import { hasLocaleKey, i18n, update } from "./i18n.ts";

const catalogue = {
  days: ["day", "days", "of days"],
  pair: ["one", "many"],
  date: "{d}/{m}/{y}",
  escaped: "a &amp; b&nbsp;{value}",
  section: { empty: "", gone: null },
};

afterEach(() => update("en", {}));

test.each([
  ["ru", "days", [1, 21, 101, -1], "day"],
  ["ru", "days", [2, 3, 4, 22, 2.5], "days"],
  ["ru", "days", [0, 1.5, 5, 11, 12, 14, 20, 25, 111, -12], "of days"],
  ["ru", "pair", [1], "one"],
  ["ru", "pair", [21, 0], "many"],
  ["en", "days", [1], "day"],
  ["en", "days", [0, 2, 1.5], "days"],
  ["fr", "days", [0, 1, 5], "day"],
])("%s picks the form of %s for %j", (language, key, counts, form) => {
  update(language, catalogue);
  expect(counts.map(count => i18n(key, null, count))).toEqual(counts.map(() => form));
});

test("fills placeholders once and leaves the rest as written", () => {
  update("en", () => catalogue);
  expect(i18n("date")).toBe("{d}/{m}/{y}");
  expect(i18n("date", { d: "{m}", m: 5, y: null })).toBe("{m}/5/{y}");
  expect(i18n("escaped", { value: "&amp;" }, 3)).toBe("a & b\u00a0&amp;");
  expect(i18n("escaped", null, 3)).toBe("a & b\u00a03");
});

test("shows a key that is missing, or the fallback", () => {
  update("en", catalogue);
  expect([i18n("no.key"), i18n("no.key", null, 1, "text"), i18n("section.gone")]).toEqual([
    "{no.key}",
    "text",
    "{section.gone}",
  ]);
  expect([i18n("section.empty"), hasLocaleKey("section.empty"), hasLocaleKey("section.gone")]).toEqual([
    "",
    true,
    false,
  ]);
});
