/**
 * Marks the body as started with an empty data-started attribute.
 */
export function startMainWindow(): void {
  document.body.dataset.started = "";
}
