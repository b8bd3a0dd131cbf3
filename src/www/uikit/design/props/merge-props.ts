/*
 * Merges records of properties from left to right into one new record. mergeProps walks through
 * the keys and leaves the pairs of values to mergeValue, which combines the kinds it knows and
 * otherwise lets the later value win.
 */
import type { Ref } from "react";
import { mergeProps as mergeAriaProps } from "react-aria/mergeProps";
import { joinClassNames, ownText } from "#www/uikit/class-names/join-class-names.ts";
import { setRef } from "#www/uikit/design/hooks/use-object-ref.ts";

type AnyProps = Readonly<Record<string, unknown>>;
type Handler = (...args: unknown[]) => unknown;

/** Calls each of the values that is a function, in order. */
export const chainHandlers =
  (...handlers: unknown[]): Handler =>
  (...args) => {
    for (const handler of handlers) if (typeof handler === "function") handler(...args);
  };

const mergeTwoRefs =
  (a: Ref<unknown>, b: Ref<unknown>): Ref<unknown> =>
  value => {
    // Keeps what setRef returns for both references, so that the function React calls when the
    // element goes away can release both.
    const releases = [setRef(a, value), setRef(b, value)];
    return () => {
      for (const release of releases) release?.();
    };
  };

/**
 * Functions under other names, such as a render callback, are replaced and not chained: their
 * result may matter, and a chain returns nothing.
 */
const isHandlerName = (key: string) => /^on[A-Z]/.test(key);

function mergeValue(key: string, a: unknown, b: unknown): unknown {
  if (typeof a === "function" && typeof b === "function" && isHandlerName(key)) return chainHandlers(a, b);
  if (key === "className" && ownText(a) !== undefined && ownText(b) !== undefined) return joinClassNames(a, b);
  // React Aria reconciles two ids it has generated, so that references made with either still find
  // the element.
  if (key === "id" && a && b) return mergeAriaProps({ id: a }, { id: b }).id;
  if (key === "ref" && a && b) return mergeTwoRefs(a as Ref<unknown>, b as Ref<unknown>);
  if (key === "style" && a && b) return { ...(a as object), ...(b as object) };
  // undefined counts as not given and keeps the earlier value, while null is a value and replaces
  // it.
  return b === undefined ? a : b;
}

type UnionToIntersection<U> = (U extends unknown ? (value: U) => void : never) extends (value: infer I) => void
  ? I
  : never;

/** One record of properties: handlers run one after the other, classes, styles, ids and references join. */
export function mergeProps<T extends (object | null | undefined)[]>(
  ...records: T
): UnionToIntersection<NonNullable<T[number]>> {
  // The copy keeps the first record unchanged; null or undefined in its place spreads to nothing.
  const result: Record<string, unknown> = { ...(records[0] as AnyProps) };
  for (const record of records.slice(1)) {
    for (const [key, value] of Object.entries(record ?? {})) result[key] = mergeValue(key, result[key], value);
  }
  return result as UnionToIntersection<NonNullable<T[number]>>;
}
