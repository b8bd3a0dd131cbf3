import { i18n } from "#shared/i18n/i18n.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

export const isSupportedImageFile = ({ type }: File): boolean => /image\/(bmp|gif|jpe?g|png)/i.test(type);

/** Folders look like files until somebody reads them. */
async function readableFileOrNothing(file: File): Promise<File | undefined> {
  if (file.size === 0) return undefined;
  try {
    await file.slice(0, 1).arrayBuffer();
    return file;
  } catch {
    return undefined;
  }
}

/** The files of a drop. Whoever dropped folders or empty files as well is told. */
export async function takeReadableFiles({ files: dropped }: DataTransfer): Promise<File[]> {
  const files = (await Promise.all([...dropped].map(readableFileOrNothing))).filter(file => file !== undefined);
  if (files.length < dropped.length) toastService.show(i18n("error.upload_empty_file"));
  return files;
}
