import { useEffect, useReducer } from "react";

/** What a bot asks of the buttons under its message. */
export interface ButtonsPatch {
  readonly ids: readonly string[];
  readonly timeout_seconds: number;
}

/** When each button can be pressed again. Rows come and go as the list is scrolled, so they do not keep it. */
const disabledUntil = new Map<string, number>();

export function useDisabledButtons(messageId: string) {
  const [, update] = useReducer((count: number) => count + 1, 0);
  const getKey = (id: string) => `${messageId}/${id}`;
  const now = Date.now();
  const ends = [...disabledUntil].filter(([key, end]) => key.startsWith(`${messageId}/`) && end > now);
  const next = Math.min(...ends.map(([, end]) => end));

  useEffect(() => {
    if (!Number.isFinite(next)) return;
    // Longer than a timer can wait: by then the row has been drawn anew.
    const timer = setTimeout(update, Math.min(next - Date.now(), 2 ** 31 - 1));
    return () => clearTimeout(timer);
  }, [next]);

  return {
    isDisabled: (id: string) => (disabledUntil.get(getKey(id)) ?? 0) > now,
    disable: ({ ids, timeout_seconds }: ButtonsPatch) => {
      for (const id of ids) disabledUntil.set(getKey(id), Date.now() + timeout_seconds * 1000);
      update();
    },
  };
}
