/** The focused element; null where the engine refuses to tell. */
export const ActiveElement = {
  get activeElement(): Element | null {
    try {
      return document.activeElement;
    } catch {
      return null;
    }
  },
};
