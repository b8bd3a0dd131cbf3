const escapes: Readonly<Record<string, string>> = {
  "&": "&amp;",
  "<": "&lt;",
  ">": "&gt;",
  '"': "&quot;",
  "'": "&#39;",
};

const characters: Readonly<Record<string, string>> = {
  ...Object.fromEntries(Object.entries(escapes).map(([character, entity]) => [entity, character])),
  "&nbsp;": "\u00a0",
};

export const escapeHtmlChars = (text = "", pattern = /[&<>"']/g): string =>
  text.replace(pattern, character => escapes[character] ?? character);

/** Knows the entities that texts of ours carry; others stay as they are. */
export const unescapeHtml = (text = "", pattern = /&#?\w+;/g): string =>
  text.replace(pattern, entity => characters[entity] ?? entity);

/** For use inside a pattern. */
export const escapeDots = (text = ""): string => text.replaceAll(".", "\\.");
