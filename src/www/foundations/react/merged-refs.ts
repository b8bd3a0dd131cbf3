import { type Ref, type RefCallback, useCallback } from "react";

/** Hands one element to several references. */
export const mergeRefs =
  <T>(...refs: (Ref<T> | undefined)[]): RefCallback<T> =>
  element => {
    for (const ref of refs) {
      if (typeof ref === "function") ref(element);
      else if (ref) ref.current = element;
    }
  };

export const useMergedRefs = <T>(refA: Ref<T> | undefined, refB: Ref<T> | undefined): RefCallback<T> =>
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new callback only for new references
  useCallback(mergeRefs(refA, refB), [refA, refB]);
