/** Runs in the page, sent there as text. */
export async function copyImage(x: number, y: number): Promise<void> {
  // Elements come topmost first, so an image beneath an overlay is found too.
  const image = document.elementsFromPoint(x, y).find(element => element instanceof HTMLImageElement);
  if (!image) return;
  // The natural size copies the full picture, however small it is displayed.
  const canvas = new OffscreenCanvas(image.naturalWidth, image.naturalHeight);
  canvas.getContext("2d")?.drawImage(image, 0, 0);
  await navigator.clipboard.write([new ClipboardItem({ "image/png": canvas.convertToBlob({ type: "image/png" }) })]);
}
