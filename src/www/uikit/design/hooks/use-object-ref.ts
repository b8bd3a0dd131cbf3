import { type Ref, type RefObject, useMemo } from "react";

type Release = () => void;

/** Hands a value to a reference of either kind and returns how to take it back. */
export function setRef<T>(ref: Ref<T> | undefined, value: T | null): Release | undefined {
  if (typeof ref === "function") {
    const release = ref(value);
    return typeof release === "function" ? release : () => ref(null);
  }
  if (!ref) return undefined;
  ref.current = value;
  return () => {
    ref.current = null;
  };
}

/** An object reference that feeds any number of others. */
export function useObjectRef<T>(...refs: (Ref<T> | undefined)[]): RefObject<T | null> {
  return useMemo(() => {
    let value: T | null = null;
    let releases: (Release | undefined)[] = [];
    return {
      get current() {
        return value;
      },
      set current(next) {
        value = next;
        for (const release of releases) release?.();
        releases = next === null ? [] : refs.map(ref => setRef(ref, next));
      },
    };
    // biome-ignore lint/correctness/useExhaustiveDependencies: the references themselves are the list
  }, refs);
}
