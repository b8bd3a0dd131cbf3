/*
 * Ties focus traps to the life of React components. The scope creates a trap, offers it through
 * context and releases it on cleanup, while the content inside connects its element and locks the
 * trap. Once the trap becomes active, the content asks for an autofocus in the next frame.
 */
import { type ReactNode, type RefObject, useEffect, useLayoutEffect, useMemo, useRef } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { Props } from "#www/uikit/props.ts";
import type { AutofocusOptions } from "./focus-options.ts";
import { FocusTrapContext, useFocusTrapContext } from "./focus-trap-context.ts";
import { focusManager } from "./manager.ts";
import { TabIndexProvider } from "./tab-index-provider.tsx";

export type FocusTrapScopeProps = Props<{
  children?: ReactNode;
  contentNavigation?: boolean;
  tabIndex?: number;
  enabled?: boolean;
  /** Name of the area that gets the focus back. */
  sourceAutofocusScope?: string;
  forceAutofocusOnRelease?: boolean;
}>;

/** Makes a trap for what is inside; who locks it is up to the content. */
export function FocusTrapScope(props: FocusTrapScopeProps) {
  const { contentNavigation, tabIndex, enabled = true, sourceAutofocusScope, forceAutofocusOnRelease } = props;
  const outer = useFocusTrapContext();
  // Other options mean another trap; the effect below then releases the old one.
  const trap = useMemo(() => focusManager.createTrap({ contentNavigation, tabIndex }), [contentNavigation, tabIndex]);
  useEffect(() => {
    if (!enabled) return;
    // Only the cleanup matters here. Releasing a trap that was never locked does nothing.
    return () => trap.release({ scope: sourceAutofocusScope, forceAutofocusOnRelease });
  }, [trap, enabled, sourceAutofocusScope, forceAutofocusOnRelease]);
  // The outer context's own trap becomes the parent, so nested scopes form a chain.
  const value = useMemo(() => ({ getTrap: () => trap, getParentTrap: outer.getTrap }), [trap, outer]);
  return (
    <FocusTrapContext value={value}>
      <TabIndexProvider baseIndex={tabIndex}>{props.children}</TabIndexProvider>
    </FocusTrapContext>
  );
}

export type FocusTrapProps = {
  children: (ref: RefObject<HTMLDivElement | null>) => ReactNode;
} & Props<{
  enabled?: boolean;
  baseTabIndex?: number;
  /** Locks again whenever it changes. */
  updateOn?: unknown;
  sourceAutofocusScope?: string;
  autofocusOptions?: AutofocusOptions;
  disableAutofocus?: boolean;
}>;

function TrapContent(props: FocusTrapProps) {
  const { enabled = true, updateOn, disableAutofocus, autofocusOptions } = props;
  const trap = useFocusTrapContext().getTrap();
  const ref = useRef<HTMLDivElement>(null);
  const handleActive = useEventCallback((isActive: boolean) => {
    if (!isActive || disableAutofocus) return;
    // Apathetic, so a focus that already lies inside stays where it is; the owner's options can
    // override that.
    focusManager.autofocusThrottled({ inputsPreferred: true, apathetic: true, ...autofocusOptions });
  });
  // Layout effects run before ordinary ones, so the container and the subscription are in place
  // when the lock below activates the trap.
  useLayoutEffect(() => {
    trap.ref = ref;
    return trap.onActiveChanged.subscribe(handleActive);
  }, [trap, handleActive]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the owner says when to lock again
  useEffect(() => {
    // Locking again brings a covered trap back to the top. When `enabled` turns false, the scope's
    // cleanup runs before this release, so its options decide where the focus returns.
    if (enabled) trap.lock();
    else trap.release();
  }, [trap, enabled, updateOn]);
  return props.children(ref);
}

/** Keeps the focus inside its content while it is enabled, and gives it back afterwards. */
export const FocusTrap = (props: FocusTrapProps) => (
  <FocusTrapScope
    tabIndex={props.baseTabIndex}
    enabled={props.enabled}
    sourceAutofocusScope={props.sourceAutofocusScope}
  >
    <TrapContent {...props} />
  </FocusTrapScope>
);
