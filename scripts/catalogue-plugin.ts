/*
 * Builds the language modules of the client from JSON files with flat dotted keys. For each tag
 * `load` reads the file, `resolveTexts` fills in markers, `makeTree` nests the keys and
 * `printSection` writes the tree as code. English is the measure: catalogues and sources that name
 * a key it lacks stop the build.
 */
import { readdirSync, readFileSync } from "node:fs";
import { basename, join } from "node:path";
import type { Plugin } from "vite";

type Text = string | string[];
type Marker = { copy: string } | { write: string; forms?: number; hint?: string };
type Texts = Record<string, Text>;
interface Section {
  [name: string]: Text | Section;
}

const listId = "virtual:catalogues";
const isText = (value: Text | Section): value is Text => typeof value === "string" || Array.isArray(value);

/** Turns flat "dotted.key" texts into a tree. */
export function makeTree(texts: Texts): Section {
  const root: Section = {};
  for (const [key, text] of Object.entries(texts)) {
    const path = key.split(".");
    // "a.b.c" gives the name "c" and the path "a", "b"; a key without dots lands in the root.
    const name = path.pop() ?? key;
    let section = root;
    for (const step of path) {
      const next = section[step] ?? {};
      if (isText(next)) throw new Error(`The text key ${key} lies below a text`);
      section[step] = next;
      section = next;
    }
    section[name] = text;
  }
  return root;
}

/** Code that builds each section when it is first read: a screen pays for the texts that it shows. */
export function printSection(section: Section): string {
  const members = Object.entries(section).map(([name, value]) => {
    const key = JSON.stringify(name);
    if (isText(value)) return `${key}:${JSON.stringify(value)}`;
    // The getter calls `keep`, so this code runs only where that name is in scope.
    return `get ${key}(){return keep(this,${key},${printSection(value)})}`;
  });
  return `{${members.join(",")}}`;
}

/**
 * Replaces the getter by the finished section at the first read, so later reads get the same
 * object. Getters in an object literal are configurable, which allows this.
 */
const moduleHead =
  "const keep=(parent,name,value)=>(Object.defineProperty(parent,name,{value,enumerable:true,writable:true}),value);";

export function resolveTexts(tag: string, source: Record<string, Text | Marker>, references: Record<string, Texts>) {
  const { en } = references;
  const unknown = Object.keys(source).filter(key => en?.[key] === undefined);
  if (unknown.length > 0) throw new Error(`The catalogue "${tag}" has keys that English lacks: ${unknown.join(", ")}`);
  const texts: Texts = {};
  let missing = 0;
  for (const [key, value] of Object.entries(source)) {
    if (typeof value === "string" || Array.isArray(value)) {
      texts[key] = value;
      continue;
    }
    // Only `write` counts as missing; a copy does not, even where it falls back to English.
    if ("write" in value) missing += 1;
    // Copies can come from the languages in `references`; any other tag, or a key absent there,
    // gives the English text.
    texts[key] = references["copy" in value ? value.copy : "en"]?.[key] ?? en?.[key] ?? "";
  }
  return { texts, missing };
}

/**
 * Finds keys written as a plain string in first place, such as `i18n("a.b")` or `toReact("a.b",
 * x)`. Keys held in variables or templates go unchecked.
 */
const usedKey = /\b(?:i18n|toReact)\(\s*"([^"]+)"\s*[,)]/g;

/**
 * Makes a lazily loaded module `lang-<tag>` of each file in `folder`, and the module "virtual:catalogues" that lists
 * them. Code that names a key which English lacks does not build.
 */
export function catalogues(folder: string): Plugin {
  const tags = readdirSync(folder).map(file => basename(file, ".json"));
  const read = (tag: string) => JSON.parse(readFileSync(join(folder, `${tag}.json`), "utf8"));
  const references: Record<string, Texts> = { en: read("en"), ru: read("ru") };
  const idOf = (tag: string) => join(folder, `lang-${tag}`);
  return {
    name: "catalogues",
    // Undefined leaves foreign ids to other resolvers.
    resolveId: id => (id === listId || tags.some(tag => idOf(tag) === id) ? id : undefined),
    load(id) {
      if (id === listId) {
        const entries = tags.map(tag => `${JSON.stringify(tag)}:()=>import(${JSON.stringify(idOf(tag))})`);
        return `export const catalogueModules={${entries.join(",")}};`;
      }
      const tag = tags.find(each => idOf(each) === id);
      if (!tag) return undefined;
      // The JSON is read from disk, not imported, so it must be named for a change to rebuild the
      // module.
      this.addWatchFile(join(folder, `${tag}.json`));
      const { texts, missing } = resolveTexts(tag, read(tag), references);
      if (missing > 0) this.info(`${tag}: ${missing} texts are still to be written and stand in English`);
      return `${moduleHead}export default ${printSection(makeTree(texts))};`;
    },
    transform(code, id) {
      if (!/\/src\/www\/.*\.tsx?$/.test(id) || /\.(test|browser|bench)\.tsx?$/.test(id)) return;
      for (const [, key = ""] of code.matchAll(usedKey)) {
        if (!(key in (references.en ?? {}))) this.error(`${id} shows the text "${key}", which English lacks`);
      }
    },
  };
}
