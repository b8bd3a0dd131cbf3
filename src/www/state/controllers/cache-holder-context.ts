/*
 * Lets components reach a shared cache by name through a React context. Without a provider the
 * context holds namedCaches, and the exported hooks differ only in the name they look up. A name
 * that the holder lacks throws during render.
 */
import { createContext, useContext } from "react";
import { type NamedCache, namedCaches } from "./named-caches.ts";

export interface CacheHolder {
  cacheHolder: ReadonlyMap<string, NamedCache>;
}

export const CacheHolderContext = createContext<CacheHolder>({ cacheHolder: namedCaches });

function useNamedCache(name: string): NamedCache {
  const cache = useContext(CacheHolderContext).cacheHolder.get(name);
  if (!cache) throw new Error(`Cache with name ${name} is not found`);
  return cache;
}

export const useMessagesCache = (): NamedCache => useNamedCache("messages");
export const useGroupsCache = (): NamedCache => useNamedCache("groups");
export const useDepartmentsCache = (): NamedCache => useNamedCache("departments");
export const useImagesCache = (): NamedCache => useNamedCache("images");
