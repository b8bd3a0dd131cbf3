/*
 * Turns the arguments of a debug call into one record that holds both the finished text and the
 * parts it was made from. The arguments are normalised first and the text is built from the
 * results, because JSON.stringify would throw on a cycle or a nested bigint.
 */
import { normalizeLogValue } from "./normalize-log-value.ts";

export interface AppLogRecord {
  channel: "app-log";
  name: string;
  message: string;
  payload: { fmt: string; values: unknown[] };
  timestamp: number;
  meta: { namespace: string };
}

const toText = (value: unknown): string =>
  typeof value === "object" && value !== null ? JSON.stringify(value) : String(value);

/**
 * Letters without an entry (s, o, O) fall back to toText. `c` prints nothing but still uses up its
 * value, and text without a leading number gives "NaN".
 */
const converters: Record<string, (value: unknown) => string> = {
  c: () => "",
  d: value => String(Number.parseInt(toText(value), 10)),
  i: value => String(Number.parseInt(toText(value), 10)),
  f: value => String(Number.parseFloat(toText(value))),
};

/** Fills the placeholders of a printf-style format; values that are left over follow it. */
export function formatLogMessage(format: string, values: readonly unknown[]): string {
  let taken = 0;
  const message = format.replace(/%([sdifcoO%])/g, (placeholder, letter: string) => {
    if (letter === "%") return "%";
    // Counts placeholders even when no value is left: "%s %s" with ["x"] ends at 2, so the slice
    // below is empty.
    const index = taken++;
    return index < values.length ? (converters[letter] ?? toText)(values[index]) : placeholder;
  });
  const rest = values.slice(taken).map(toText);
  return rest.length > 0 ? [message, ...rest].filter(Boolean).join(" ") : message;
}

/** What a debug channel was given, ready for the application's log. */
export function toAppLogRecord({ namespace, args }: { namespace: string; args: readonly unknown[] }): AppLogRecord {
  const [first, ...others] = args;
  // A first argument that is not a string stays among the values: [{ a: 1 }] gives the message
  // {"a":1}.
  const [fmt, given] = typeof first === "string" ? [first, others] : ["%O", args];
  // One set can serve all arguments, since normalizeLogValue takes each object out again when it
  // is done with it.
  const seen = new WeakSet<object>();
  const values = given.map(value => normalizeLogValue(value, seen));
  const message = formatLogMessage(fmt, values);
  return {
    channel: "app-log",
    name: namespace,
    message,
    payload: { fmt, values },
    timestamp: Date.now(),
    meta: { namespace },
  };
}
