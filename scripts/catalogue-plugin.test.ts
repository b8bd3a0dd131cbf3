/*
 * Checks how catalogue texts are resolved, nested into sections and printed as code.
 */
import { expect, test } from "vitest";
import { makeTree, printSection, resolveTexts } from "./catalogue-plugin.ts";

const references = { en: { "a.b": "hello", "a.c": ["one", "many"] }, ru: { "a.b": "привет" } };

test("texts that are still to be written stand in English and are counted", () => {
  // `copy` takes the Russian text and counts as done; `write` falls back to the English forms and
  // makes the one missing.
  const source = { "a.b": { copy: "ru" }, "a.c": { write: "French", forms: 4 } };
  expect(resolveTexts("fr", source, references)).toEqual({
    texts: { "a.b": "привет", "a.c": ["one", "many"] },
    missing: 1,
  });
});

test("a key that English lacks, or one below a text, stops the build", () => {
  expect(() => resolveTexts("fr", { "a.d": "x" }, references)).toThrow("keys that English lacks: a.d");
  expect(() => makeTree({ a: "x", "a.b": "y" })).toThrow("a.b");
});

test("quotes, line feeds and odd names survive the way into code", () => {
  const texts = { 'a.400"': "`x`\n\u2028", __proto__x: "y" };
  // Stands in for the `keep` that real modules define: it hands the value back without storing it.
  const keep = (_parent: unknown, _name: string, value: unknown) => value;
  const built = new Function("keep", `return ${printSection(makeTree(texts))}`)(keep);
  expect(built.a['400"']).toBe(texts['a.400"']);
});
