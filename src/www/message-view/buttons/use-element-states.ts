import { useEffect, useReducer } from "react";

/** What a bot asks of the buttons under its message. */
export interface ElementsPatch {
  readonly ids: readonly string[];
  readonly state: "disabled" | "loading";
  readonly timeout_seconds: number;
}

interface ElementState {
  readonly state: ElementsPatch["state"];
  /** Milliseconds since the epoch. */
  readonly until: number;
}

/** Rows come and go as the list is scrolled, so they do not keep it. */
const states = new Map<string, ElementState>();

/** Which buttons of a message wait or cannot be pressed, as long as their bot said. */
export function useElementStates(messageId: string) {
  const [, update] = useReducer((count: number) => count + 1, 0);
  const getKey = (id: string) => `${messageId}/${id}`;
  const now = Date.now();
  const ends = [...states].filter(([key, { until }]) => key.startsWith(`${messageId}/`) && until > now);
  const next = Math.min(...ends.map(([, { until }]) => until));

  useEffect(() => {
    if (!Number.isFinite(next)) return;
    // Longer than a timer can wait: by then the row has been drawn anew.
    const timer = setTimeout(update, Math.min(next - Date.now(), 2 ** 31 - 1));
    return () => clearTimeout(timer);
  }, [next]);

  return {
    getState: (id: string): ElementsPatch["state"] | "idle" => {
      const known = states.get(getKey(id));
      return known && known.until > now ? known.state : "idle";
    },
    setStates: ({ ids, state, timeout_seconds }: ElementsPatch) => {
      const until = Date.now() + timeout_seconds * 1000;
      for (const id of ids) states.set(getKey(id), { state, until });
      update();
    },
  };
}
