function normalizeObject(value: object, seen: WeakSet<object>): unknown {
  if (value instanceof Error) {
    const { name, message, stack } = value;
    return { name, message, stack, cause: "cause" in value ? normalizeLogValue(value.cause, seen) : undefined };
  }
  if (value instanceof Date) return value.toISOString();
  if (value instanceof RegExp) return String(value);
  if (Array.isArray(value)) return value.map(item => normalizeLogValue(item, seen));
  if (value instanceof Map) {
    return [...value].map(([key, item]) => [normalizeLogValue(key, seen), normalizeLogValue(item, seen)]);
  }
  if (value instanceof Set) return [...value].map(item => normalizeLogValue(item, seen));
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, normalizeLogValue(item, seen)]));
}

/** Anything that code may log, as a value that crosses processes and fits into JSON. */
export function normalizeLogValue(value: unknown, seen: WeakSet<object> = new WeakSet()): unknown {
  if (typeof value === "function") return value.name ? `[Function: ${value.name}]` : "[Function]";
  if (typeof value === "bigint") return `${value}n`;
  if (typeof value === "symbol") return String(value);
  if (typeof value !== "object" || value === null) return value;
  if (seen.has(value)) return "[Circular]";
  seen.add(value);
  try {
    return normalizeObject(value, seen);
  } catch {
    return "[Unserializable]";
  } finally {
    // Only what lies on the way from the root is a circle; the same object elsewhere is not.
    seen.delete(value);
  }
}
