import { parse } from "regexparam";

export type RouteParams = Record<string, string | undefined>;

const parsedPatterns = new Map<string, { keys: string[]; pattern: RegExp }>();

function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    // A stray per cent sign in a hand-made link is no reason to fail.
    return text;
  }
}

/** The parameters of a path that fits the whole pattern; nothing for any other path. */
export function matchRoute(pattern: string, path: string): RouteParams | undefined {
  let parsed = parsedPatterns.get(pattern);
  if (!parsed) {
    parsed = parse(pattern);
    parsedPatterns.set(pattern, parsed);
  }
  const match = parsed.pattern.exec(path);
  if (!match) return undefined;
  return Object.fromEntries(
    parsed.keys.map((key, index) => {
      const value = match[index + 1];
      return [key, value === undefined ? undefined : decode(value)];
    }),
  );
}
