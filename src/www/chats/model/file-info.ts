import type { FileSource } from "#shared/protocol/wire-enums.ts";

export interface FileInfo {
  /** Absent while the file is being uploaded. */
  id?: string | undefined;
  name: string;
  size: number;
  source: FileSource;
}

/** `blurHash` holds the base64 text of a ThumbHash. */
export interface VideoPreview {
  width: number;
  height: number;
  durationMs: number;
  blurHash: string;
}
