import { useRef } from "react";
import { shallowEqual } from "#shared/values/shallow-equal.ts";

/** Keeps the object of an earlier render while nothing in it has changed. */
export function useShallowStable<T>(value: T): T {
  const stable = useRef(value);
  if (!shallowEqual(stable.current, value)) stable.current = value;
  return stable.current;
}
