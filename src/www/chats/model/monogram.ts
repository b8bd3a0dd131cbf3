const wordBreak = /[\s.,;_-]+/;
const initial = /[0-9A-Za-zА-Яа-яЁё]/;

/** One or two capital letters that stand for a missing picture. */
export function getMonogram(name = ""): string {
  const words = name.split(wordBreak).filter(Boolean);
  const first = words[0];
  if (first === undefined) {
    return "";
  }
  const last = words.length > 1 ? (words.at(-1) ?? "") : "";
  const letters = [first, last].map(word => initial.exec(word)?.[0] ?? "").join("");
  // Names of emoji or other scripts: their first two characters, never half a surrogate pair.
  return letters.toUpperCase() || [...name.replace(/\s+/g, "")].slice(0, 2).join("");
}
