import { readFileSync } from "node:fs";
import { catalogueModules } from "virtual:catalogues";
import { expect, test } from "vitest";
import type { Catalogue } from "#shared/i18n/i18n.ts";

const read = (tag: string): Record<string, string | string[]> =>
  JSON.parse(readFileSync(new URL(`./texts/${tag}.json`, import.meta.url), "utf8"));

const placeholders = (text: string | string[] = "") =>
  [
    ...new Set(
      [text]
        .flat()
        .join()
        .match(/\{\w+\}/g),
    ),
  ]
    .sort()
    .join();

test("every section is built when it is first read, and once", async () => {
  const english = (await catalogueModules.en?.())?.default as Catalogue;
  const call = Object.getOwnPropertyDescriptor(english, "folders");
  expect(call?.get).toBeDefined();
  expect(english.folders).toBe(english.folders);
  expect(Object.getOwnPropertyDescriptor(english, "folders")?.get).toBeUndefined();
});

test("Russian has every English key, with the same placeholders and the forms that its grammar wants", () => {
  const [english, russian] = [read("en"), read("ru")];
  expect(Object.keys(russian)).toEqual(Object.keys(english));
  // English says it without dates.
  const odd = Object.keys(english)
    .filter(key => key !== "chat.gap.learning.date")
    .filter(key => {
      const text = russian[key];
      return Array.isArray(text) !== Array.isArray(english[key]) || placeholders(text) !== placeholders(english[key]);
    });
  expect(odd).toEqual([]);
});
