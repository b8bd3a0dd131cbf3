export interface Layer {
  /** Asked to close by Escape while it is the topmost. Without it the key goes on to the shortcuts. */
  onEscape?: (() => void) | undefined;
}

const layers: Layer[] = [];
let lastEscape: KeyboardEvent | undefined;

/** Puts a layer over everything that is open: dialogs, popups, tooltips, whatever draws them. */
export function openLayer(layer: Layer): () => void {
  layers.push(layer);
  return () => {
    const index = layers.indexOf(layer);
    if (index >= 0) layers.splice(index, 1);
  };
}

export const isTopLayer = (layer: Layer): boolean => layers.at(-1) === layer;
export const hasOpenLayer = (): boolean => layers.length > 0;

export function closeTopLayerByKey(event: KeyboardEvent): void {
  if (event.key !== "Escape") return;
  lastEscape = event;
  const top = layers.at(-1);
  // Escape also ends the choice of an input method; that is none of ours.
  if (event.defaultPrevented || event.isComposing || !top?.onEscape) return;
  event.preventDefault();
  event.stopPropagation();
  top.onEscape();
}

/** Whether somebody acted when this Escape went down: coming up, it must not close a second thing. */
export const isEscapeSpent = (event: KeyboardEvent): boolean =>
  event.key === "Escape" && !!lastEscape?.defaultPrevented;
