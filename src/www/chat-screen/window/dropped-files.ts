export const isSupportedImageFile = ({ type }: File): boolean => /image\/(bmp|gif|jpe?g|png)/i.test(type);

/** Folders look like files until somebody reads them. */
export async function readableFileOrNothing(file: File): Promise<File | undefined> {
  if (file.size === 0) return undefined;
  try {
    await file.slice(0, 1).arrayBuffer();
    return file;
  } catch {
    return undefined;
  }
}
