export type ClassPart = unknown;

/** The text that a value stands for: plain and boxed texts, and objects that convert to one. */
export function ownText(value: unknown): string | undefined {
  if (typeof value === "string") return value;
  if (typeof value !== "object" || value === null) return undefined;
  const primitive: unknown = value.valueOf();
  return typeof primitive === "string" ? primitive : undefined;
}

function partText(part: ClassPart): string {
  if (!part) return "";
  if (Array.isArray(part)) {
    return part
      .map(item => ownText(item))
      .filter(Boolean)
      .join(" ");
  }
  const text = ownText(part);
  if (text !== undefined) return text;
  if (typeof part !== "object") return "";
  return Object.entries(part)
    .filter(([, enabled]) => enabled)
    .map(([name]) => name)
    .join(" ");
}

/** One class text of texts, lists and {class: flag} records; every name once, in order of first appearance. */
export function joinClassNames(...parts: ClassPart[]): string {
  const names = new Set(parts.map(partText).join(" ").split(" "));
  names.delete("");
  return [...names].join(" ");
}
