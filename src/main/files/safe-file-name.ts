import { extname } from "node:path";
import { FileDownloadError } from "#shared/errors/file-errors.ts";

const longestName = 255;
/** Neither separators nor signs that a file system or a terminal reads as something else. */
const forbidden = /[\p{Cc}\u200e\u200f\u202a-\u202e\u2066-\u2069<>:"/\\|?*]/gu;
const reserved = /^(con|prn|aux|nul|com\d|lpt\d)(\.|$)/i;

export class FileNameTooBigError extends FileDownloadError {
  static override SERIALIZE_ID = "@FileNameTooBigError";
  override readonly i18nKey = "error.file_name_too_large";

  constructor() {
    super("File name too large");
  }
}

/** The name of a stranger's file as it may stand in the downloads folder. */
export function safeFileName(name: string): string {
  const clean = name
    .replace(forbidden, "_")
    .replace(/^\.+/, "")
    .replace(/[. ]+$/, "")
    .trim();
  const safe = clean === "" || reserved.test(clean) ? `_${clean}` : clean;
  // Room for the number that tells namesakes apart, and for the ending of the unfinished file.
  if (Buffer.byteLength(safe) > longestName - 16) throw new FileNameTooBigError();
  return safe;
}

/** "plan.pdf", "plan (1).pdf", "plan (2).pdf" ... */
export function numberedName(name: string, number: number): string {
  if (number === 0) return name;
  const extension = extname(name);
  return `${name.slice(0, name.length - extension.length)} (${number})${extension}`;
}
