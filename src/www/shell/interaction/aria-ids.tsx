/*
 * Gives the parts of one element matching DOM ids through context, so that a title and the element
 * it labels agree without passing ids down as props.
 */
import { createContext, type ReactNode, useContext, useMemo } from "react";
import { murmurHash2 } from "#www/foundations/text/murmur-hash2.ts";

export interface AriaIds {
  id: (suffix?: string) => string | undefined;
  labelledBy: (...suffixes: string[]) => string | undefined;
}

/**
 * Outside a provider, or with an empty baseId, both calls give undefined and React leaves the
 * attributes out.
 */
const noIds: AriaIds = { id: () => undefined, labelledBy: () => undefined };
const AriaIdsContext = createContext(noIds);

function createAriaIds(baseId: string): AriaIds {
  // The same baseId gives the same ids on each render. With hash H, id("title") is "H_title", and
  // labelledBy("title", "text") is "H_title H_text", the space-separated list that aria-labelledby
  // takes.
  const hash = String(murmurHash2(baseId));
  const id = (suffix?: string) => (suffix ? `${hash}_${suffix}` : hash);
  return { id, labelledBy: (...suffixes) => suffixes.map(id).join(" ") };
}

/** Ids under which the parts of one element can name it to assistive technology. */
export function AriaIdsProvider({ baseId, children }: { baseId: string | undefined; children: ReactNode }) {
  const ids = useMemo(() => (baseId ? createAriaIds(baseId) : noIds), [baseId]);
  return <AriaIdsContext value={ids}>{children}</AriaIdsContext>;
}

export const useAriaIds = (): AriaIds => useContext(AriaIdsContext);
