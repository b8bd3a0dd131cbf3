/*
 * Lets a React component ask the focus manager for the focus, shortly after it appears and again
 * when its trap becomes active. `useAutofocus` marks the container with data attributes, by which
 * the focus handlers find it, and sends its requests through `takeFocus`. `Autofocus` adds a
 * context with its scope name, which areas nested in it hand to the manager when they are cleaned
 * up.
 */
import { createContext, type ReactNode, type RefObject, useContext, useEffect, useMemo } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { Props } from "#www/uikit/props.ts";
import { useFocusTrapContext } from "./focus-trap-context.ts";
import { focusManager } from "./manager.ts";

const AutofocusScopeContext = createContext<{ name: string | undefined }>({ name: undefined });

/** Values of `data-autofocus-priority`. */
export const AutofocusPriority = { LOW: "1", MID: "2", HIGH: "3" } as const;

export type AutofocusAreaOptions = {
  focusRef: RefObject<HTMLElement | null>;
} & Props<{
  disabled?: boolean;
  updateOn?: unknown;
  /**
   * Makes `rankCandidates` pass over `data-autofocus-priority`.
   */
  useTabIndexPriority?: boolean;
  /** The container is searched for a candidate, instead of being one. */
  focusToContainer?: boolean;
  apathetic?: boolean;
  forceActivateTrap?: boolean;
  scope?: string;
}>;

/** Marks an area that takes the focus when its trap becomes active. */
export function useAutofocus(options: AutofocusAreaOptions): void {
  const { focusRef, disabled, updateOn, scope, forceActivateTrap } = options;
  const trap = useFocusTrapContext().getTrap();
  const outerScope = useContext(AutofocusScopeContext).name;

  // An area without a scope is marked "own" and not registered. For a named one, what the
  // registration returns serves as the cleanup.
  useEffect(() => {
    const container = focusRef.current;
    if (!container) return;
    container.dataset.autofocusContainer = "true";
    container.dataset.autofocusScope = scope ?? "own";
    return scope ? focusManager.registerAutofocusScope(scope, focusRef) : undefined;
  }, [focusRef, scope]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the owner says when to look again
  useEffect(() => {
    if (forceActivateTrap && !disabled && !trap.active && trap.container) trap.lock();
  }, [trap, forceActivateTrap, disabled, updateOn]);

  // The trap is tested at the time of the request, since it may have been released after the frame
  // was scheduled. Text inputs are preferred unless the user navigates by keyboard.
  const takeFocus = useEventCallback((isImmediate: boolean) => {
    if (disabled || !trap.active) return;
    const container = focusRef.current;
    const request = {
      useTabIndexPriority: options.useTabIndexPriority,
      apathetic: options.apathetic,
      scope,
      inputsPreferred: !focusManager.keyboardNavigationEnabled,
      ...(options.focusToContainer ? { inNode: container } : { preferredNode: container }),
    };
    if (isImmediate) focusManager.autofocus(request);
    else focusManager.autofocusThrottled(request);
  });

  // This also runs when the trap is released; `takeFocus` then does nothing.
  useEffect(() => {
    const handleActive = () => takeFocus(false);
    return trap.onActiveChanged.subscribe(handleActive);
  }, [trap, takeFocus]);

  // The container is read here because React has cleared the ref of a removed element by the time
  // the cleanup runs. Cancelling the frame keeps an area that is already gone from asking for the
  // focus.
  useEffect(() => {
    const container = focusRef.current;
    const frame = requestAnimationFrame(() => takeFocus(true));
    return () => {
      cancelAnimationFrame(frame);
      if (container && trap.active) focusManager.cleanupAutofocus(container, { scope: outerScope });
    };
  }, [trap, takeFocus, focusRef, outerScope]);
}

export function Autofocus({ children, ...options }: AutofocusAreaOptions & { children: ReactNode }) {
  useAutofocus(options);
  // A stable value spares the consumers a render when only other options change.
  const value = useMemo(() => ({ name: options.scope }), [options.scope]);
  return <AutofocusScopeContext value={value}>{children}</AutofocusScopeContext>;
}
