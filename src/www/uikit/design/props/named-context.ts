import { type Context, createContext, useContext } from "react";

/** A context whose values components merge into their own properties. */
export function createNamedContext<T>(name: string): Context<T | null> {
  const context = createContext<T | null>(null);
  context.displayName = name;
  return context;
}

/** A context that must not be read outside its provider, unless it has a default. */
export function createStrictContext<T>(name: string, defaultValue?: T) {
  const context = createContext(defaultValue);
  context.displayName = name;
  // biome-ignore lint/correctness/noComponentHookFactories: made once for each context, at load
  const useStrictContext = (): T => {
    const value = useContext(context);
    if (value === undefined) throw new Error(`Component must be used inside ${name}.Provider with a value`);
    return value;
  };
  return { useContext: useStrictContext, Provider: context.Provider, Consumer: context.Consumer };
}
