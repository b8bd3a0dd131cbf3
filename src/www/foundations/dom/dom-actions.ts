/** Keeps the click that ends a drag or a long press from reaching what lies under it. */
export function swallowNextClick(): void {
  const swallow = (event: Event) => event.stopImmediatePropagation();
  document.body.addEventListener("click", swallow, { capture: true, once: true });
}

/** Resolves when the picture can be drawn. */
export function loadImage(src: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = reject;
    image.onabort = reject;
    image.src = src;
    if (image.complete && image.naturalWidth > 0) resolve(image);
  });
}

export const getImageNaturalSize = ({ naturalWidth, naturalHeight, width, height }: HTMLImageElement) => ({
  width: naturalWidth || width,
  height: naturalHeight || height,
});
