import { useState } from "react";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { useAppStore } from "#www/state/store-hooks.ts";

const newsAge = 1000;

/** A message that has just come, and not one that is scrolled to. */
export function useAppearing(timestamp: number): boolean {
  const store = useAppStore();
  const [isAppearing] = useState(
    () =>
      !!getExperimentFlag(store.getState(), "enableMessageAppearanceAnimation", false) &&
      Date.now() - timestamp / 1000 < newsAge,
  );
  return isAppearing;
}
