/**
 * Gives names to keyboard keys and builds tests for lists of them.
 */
export const DesignKeys = {
  ArrowDown: "ArrowDown",
  ArrowUp: "ArrowUp",
  ArrowLeft: "ArrowLeft",
  ArrowRight: "ArrowRight",
  Enter: "Enter",
  Escape: "Escape",
  Space: " ",
  Tab: "Tab",
  Backspace: "Backspace",
  Delete: "Delete",
  Home: "Home",
  End: "End",
  PageUp: "PageUp",
  PageDown: "PageDown",
  NumpadEnter: "NumpadEnter",
} as const;

/**
 * The set is a copy, so later changes to the array have no effect. Keys are compared exactly, case
 * included.
 */
export function createKeyMatcher(keys: readonly string[]): (key: string) => boolean {
  const known = new Set(keys);
  return key => known.has(key);
}
