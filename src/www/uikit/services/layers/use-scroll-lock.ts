/*
 * Holds a scroll lock while the component is mounted and not disabled. The release function serves
 * as the effect's cleanup, so a new target frees the old one first.
 */
import { useLayoutEffect } from "react";
import type { Props } from "#www/uikit/props.ts";
import { lockScroll } from "./scroll-lock.ts";

type ScrollLockOptions = Props<{
  isDisabled?: boolean;
  /** The page when absent; null locks nothing. */
  target?: HTMLElement | null;
  containerDocument?: Document;
}>;

export function useScrollLock({ isDisabled, target, containerDocument }: ScrollLockOptions = {}): void {
  useLayoutEffect(() => {
    if (isDisabled || target === null) return;
    return lockScroll(target ?? (containerDocument ?? document).documentElement);
  }, [isDisabled, target, containerDocument]);
}
