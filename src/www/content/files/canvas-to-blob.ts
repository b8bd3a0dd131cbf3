/**
 * Wraps the callback of `canvas.toBlob` in a promise, which rejects when the browser hands over
 * null.
 */
export const canvasToBlob = (canvas: HTMLCanvasElement, type?: string, quality?: number): Promise<Blob> =>
  new Promise((resolve, reject) => {
    const finish = (blob: Blob | null) => (blob ? resolve(blob) : reject(new Error("Canvar to blob unknown error")));
    canvas.toBlob(finish, type, quality);
  });
