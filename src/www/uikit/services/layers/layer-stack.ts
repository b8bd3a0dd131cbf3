export interface Layer {
  /** Asked to close by Escape while it is the topmost. Without it the key goes on to the shortcuts. */
  onEscape?: (() => void) | undefined;
}

const layers: Layer[] = [];

/** Puts a layer over everything that is open: dialogs, popups, whatever draws them. */
export function openLayer(layer: Layer): () => void {
  layers.push(layer);
  return () => {
    const index = layers.indexOf(layer);
    if (index >= 0) layers.splice(index, 1);
  };
}

export const isTopLayer = (layer: Layer): boolean => layers.at(-1) === layer;
export const hasOpenLayer = (): boolean => layers.length > 0;

// Somebody who acts on Escape going down stops it on its way; coming up, it must not close a second thing.
let isEscapeTaken = false;
window.addEventListener(
  "keydown",
  event => {
    if (event.key === "Escape") isEscapeTaken = true;
  },
  true,
);

export function closeTopLayerByKey(event: KeyboardEvent): void {
  // Escape also ends the choice of an input method; that is none of ours.
  if (event.key !== "Escape" || event.defaultPrevented || event.isComposing) return;
  const top = layers.at(-1);
  if (!top?.onEscape) {
    isEscapeTaken = false;
    return;
  }
  event.preventDefault();
  event.stopPropagation();
  top.onEscape();
}

export const isEscapeSpent = (event: KeyboardEvent): boolean => event.key === "Escape" && isEscapeTaken;
