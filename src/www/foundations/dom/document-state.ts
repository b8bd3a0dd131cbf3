/**
 * Reads page visibility and focus; without a document, visibility counts as false.
 */
export const isDocumentVisible = (): boolean => globalThis.document?.visibilityState === "visible";
export const documentHasFocus = (): boolean => document.hasFocus();
