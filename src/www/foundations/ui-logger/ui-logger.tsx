/*
 * Carries interface events from controls to one send function, together with the place they come
 * from. Nested UiLoggerScope components build up a path and parameters in a context, and
 * useUiLogger joins these with a control's own name when an event is hit. The send function comes
 * from UiLoggerProvider by a second context, so controls know nothing of where events go.
 */
import { createContext, type ReactNode, type SyntheticEvent, useCallback, useContext, useMemo } from "react";
import { useShallowStable } from "#www/foundations/react/use-shallow-stable.ts";

type Params = Readonly<Record<string, unknown>>;
export type SendUiEvent = (event: string, params: Params, path: string) => void;
export type UiHit = (event: string, params?: Params) => void;

/** Makes `useUiLogger` keep the scope path without adding a name. */
export const BYPASS_EVENT = Symbol("bypass");
export type UiLoggerName = string | typeof BYPASS_EVENT | undefined;

interface ScopeValue {
  path: readonly string[];
  params: Params;
}

/**
 * Without a provider above, events are dropped silently.
 */
const SendContext = createContext<SendUiEvent>(() => {});
const ScopeContext = createContext<ScopeValue>({ path: [], params: {} });

export const UiLoggerProvider = ({ send, children }: { send: SendUiEvent; children: ReactNode }) => (
  <SendContext value={send}>{children}</SendContext>
);

type UiLoggerScopeProps = { name?: string | undefined; children?: ReactNode; [param: string]: unknown };

export function UiLoggerScope({ name, children, ...params }: UiLoggerScopeProps) {
  const outer = useContext(ScopeContext);
  // The rest object is new at each render and would defeat the memo below if it were a dependency
  // as it stands.
  const own = useShallowStable(params);
  // Every control inside reads it, and would be drawn anew with each new value.
  const value = useMemo(
    () => ({ path: name ? [...outer.path, name] : outer.path, params: { ...outer.params, ...own } }),
    [outer, name, own],
  );
  return <ScopeContext value={value}>{children}</ScopeContext>;
}

/**
 * Of a dotted name the second part counts: "chat.list" gives "list", "list" stays, and "chat."
 * gives nothing and is left out.
 */
const pathText = (path: readonly string[]) =>
  path
    .map(name => name.split(".")[1] ?? name)
    .filter(Boolean)
    .join(".");

export type ProxyHandler<E> = (event: E) => void;

export function useUiLogger(name?: UiLoggerName) {
  const send = useContext(SendContext);
  const { path, params: scopeParams } = useContext(ScopeContext);

  const hit = useCallback<UiHit>(
    (event, params = {}) => {
      // A function under this name in the scope replaces all the scope's parameters with its
      // result, asked for at the moment of the hit.
      const { collect } = scopeParams;
      const collected = typeof collect === "function" ? (collect() as Params) : scopeParams;
      // A symbol or a missing name leaves the scope path as it is.
      send(event, { ...collected, params }, pathText(typeof name === "string" ? [...path, name] : path));
    },
    [send, path, scopeParams, name],
  );

  return useMemo(() => {
    /** The handler with the press reported first; nothing without a handler. */
    const createProxyHandler = <E extends object = SyntheticEvent>(
      handler: ((event: E) => void) | undefined,
      onHit?: (hit: UiHit, event: E, name: UiLoggerName) => void,
    ): ProxyHandler<E> | undefined =>
      handler &&
      (event => {
        // Set before both calls, so that onHit and the handler can find hit on the event itself.
        if (event) Object.assign(event, { $ui: { hit } });
        onHit?.(hit, event, name);
        handler(event);
      });
    return { hit, createProxyHandler };
  }, [hit, name]);
}

/** For `createProxyHandler`: controls without a name of their own stay out of the log. */
export const hitClick = (hit: UiHit, _event: object, name: UiLoggerName): void => {
  // BYPASS_EVENT is truthy too, so such a control reports its click under the path of its scope.
  if (name) hit("click");
};
