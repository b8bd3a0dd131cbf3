/*
 * Keeps a stack of hotkey scopes that decides which shortcuts are heard. The provider holds the
 * stack, which starts with the default scope; a mounted `HotkeyScope` adds its own entry and takes
 * it away when it unmounts. One context carries the whole stack and the other tells a component
 * which scope it stands in, and `isScopeActive` compares the two. Without a provider the stack is
 * just the default scope, and pushes have no effect.
 */
import { createContext, type ReactNode, useContext, useEffect, useMemo, useRef, useState } from "react";
import { generateRandomId } from "#shared/random/random-id.ts";
import type { Props } from "#www/uikit/props.ts";

export interface HotkeyScopeValue {
  id: string;
  /** Silences every scope beneath it. */
  isolated: boolean;
}

export const defaultHotkeyScope: HotkeyScopeValue = { id: "scope_default", isolated: false };

interface HotkeyScopes {
  scopes: readonly HotkeyScopeValue[];
  push: (scope: HotkeyScopeValue) => void;
  pop: (scope: HotkeyScopeValue) => void;
  getScope: () => HotkeyScopeValue;
}

export const HotkeyScopesContext = createContext<HotkeyScopes>({
  scopes: [defaultHotkeyScope],
  push: () => {},
  pop: () => {},
  getScope: () => defaultHotkeyScope,
});
export const HotkeyScopeContext = createContext({ scope: defaultHotkeyScope });

export function HotkeyScopesProvider({ children }: { children: ReactNode }) {
  const [scopes, setScopes] = useState<readonly HotkeyScopeValue[]>([defaultHotkeyScope]);
  // Lets `getScope` read the current stack while the operations keep their identity; otherwise
  // each push would change `push` itself and run the scopes' effects again.
  const latest = useRef(scopes);
  latest.current = scopes;
  const operations = useMemo(
    () => ({
      push: (scope: HotkeyScopeValue) => setScopes(stack => [...stack, scope]),
      // Removes by identity and not from the top, so scopes may close in any order.
      pop: (scope: HotkeyScopeValue) => setScopes(stack => stack.filter(other => other !== scope)),
      getScope: () => latest.current.at(-1) ?? defaultHotkeyScope,
    }),
    [],
  );
  const value = useMemo(() => ({ scopes, ...operations }), [scopes, operations]);
  return <HotkeyScopesContext value={value}>{children}</HotkeyScopesContext>;
}

/** Opens a scope for its content while it is mounted. */
export function HotkeyScope({ isolated = false, children }: Props<{ isolated?: boolean; children?: ReactNode }>) {
  const { push, pop } = useContext(HotkeyScopesContext);
  // A change of `isolated` makes a new scope with a new id, so the effect removes the old entry
  // and puts the new one on top.
  const value = useMemo(() => ({ scope: { id: generateRandomId(), isolated } }), [isolated]);
  useEffect(() => {
    push(value.scope);
    return () => pop(value.scope);
  }, [push, pop, value]);
  return <HotkeyScopeContext value={value}>{children}</HotkeyScopeContext>;
}

/** A hotkey of the top scope is active; a global one also below others, as long as none of them is isolated. */
export function isScopeActive(scopes: readonly HotkeyScopeValue[], own: HotkeyScopeValue, isGlobal: boolean): boolean {
  if (!isGlobal) return scopes.at(-1)?.id === own.id;
  // For the stack page, a, b and the own scope a, the index is 1 and only b remains to be checked.
  // A scope that is not on the stack gives -1 + 1 = 0, so the whole stack counts as above it.
  const above = scopes.slice(scopes.findIndex(scope => scope.id === own.id) + 1);
  return !above.some(scope => scope.isolated);
}

/** Whether global hotkeys of this place would be heard now. */
export function useIsHotkeyScopeActive(): boolean {
  const { scopes } = useContext(HotkeyScopesContext);
  return isScopeActive(scopes, useContext(HotkeyScopeContext).scope, true);
}
