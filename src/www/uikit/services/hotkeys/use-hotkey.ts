/*
 * Subscribes a component to a key combination for as long as it is mounted. The registry calls the
 * handler on a match, and the handler asks the scopes whether this component may react before it
 * calls the listener.
 */
import { useContext, useEffect } from "react";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import type { Props } from "#www/uikit/props.ts";
import { type HotkeyCallback, type HotkeyEventName, hotkeyRegistry } from "./hotkey-registry.ts";
import { HotkeyScopeContext, HotkeyScopesContext, isScopeActive } from "./hotkey-scopes.tsx";

export type HotkeyProps = { keyCode: string } & Props<{
  ctrl?: boolean;
  shift?: boolean;
  alt?: boolean;
  meta?: boolean;
  eventName?: HotkeyEventName;
  capture?: boolean;
  preventDefault?: boolean;
  stopPropagation?: boolean;
  noRepeats?: boolean;
  listener?: HotkeyCallback;
  /** Active also below other scopes, unless one of them is isolated. */
  isGlobal?: boolean;
}>;

export function useHotkey(props: HotkeyProps): void {
  // `eventName` and `capture` get no default here; the registry fills in keyup and the bubble
  // phase.
  const { keyCode, ctrl = false, shift = false, alt = false, meta = false, eventName, capture } = props;
  const { scopes } = useContext(HotkeyScopesContext);
  const { scope } = useContext(HotkeyScopeContext);

  const handle = useEventCallback((event: KeyboardEvent) => {
    const { listener, isGlobal = false, noRepeats, preventDefault, stopPropagation = true } = props;
    // Leaving with `undefined` means "not handled", so older subscribers to the same combination
    // still get their turn.
    if (!listener || (noRepeats && event.repeat) || !isScopeActive(scopes, scope, isGlobal)) return undefined;
    // Stops the event's way through the document only; the registry goes on to older subscribers
    // unless the answer is truthy or the default is prevented.
    if (stopPropagation) event.stopPropagation();
    const answer = listener(event);
    // Also ends the registry's round, even when the listener's answer is falsy.
    if (preventDefault) event.preventDefault();
    return answer;
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the newest subscriber comes first, so a new scope asks for a new order
  useEffect(
    () => hotkeyRegistry.subscribe({ key: keyCode, ctrl, shift, alt, meta }, handle, { eventName, capture }),
    [keyCode, ctrl, shift, alt, meta, eventName, capture, scopes, scope],
  );
}

/**
 * The hook as an element, for places where a hook cannot be called, such as inside a condition.
 */
export function Hotkey(props: HotkeyProps): null {
  useHotkey(props);
  return null;
}
