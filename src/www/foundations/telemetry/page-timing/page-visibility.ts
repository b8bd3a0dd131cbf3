/**
 * Remembers whether the page has been in view since this module was loaded, and tells callers when
 * it is left. Without a `document` the module still loads, and the visibility counts as changed.
 */
const startState = globalThis.document?.visibilityState;
let hasChanged = false;

globalThis.document?.addEventListener(
  "visibilitychange",
  () => {
    hasChanged = true;
  },
  { once: true },
);

const visibilityIds: Readonly<Record<string, number>> = { visible: 1, hidden: 2, prerender: 3 };

/** What is painted while nobody looks says nothing of the page. */
export const isVisibilityChanged = (): boolean => startState !== "visible" || hasChanged;

export const getVisibilityFields = (): string[] => [
  `1484=${visibilityIds[startState ?? "visible"] ?? 2771}`,
  ...(hasChanged ? ["1484.719=1"] : []),
];

/**
 * Hiding and `pagehide` can each run the callback, so it must bear a second call.
 */
export function onceHidden(callback: () => void): void {
  const check = () => {
    if (document.visibilityState !== "hidden") return;
    document.removeEventListener("visibilitychange", check);
    callback();
  };
  document.addEventListener("visibilitychange", check);
  window.addEventListener("pagehide", callback, { once: true });
}
