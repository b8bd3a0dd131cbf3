import { isHttpClientError } from "#www/foundations/logging/http-errors.ts";

export const FileErrorCode = { FILE_NOT_FOUND: "file_not_found" } as const;
export type FileErrorCode = (typeof FileErrorCode)[keyof typeof FileErrorCode];

/** Tells a file that is gone from one that only could not be loaded. */
export function getMediaErrorCode(error: unknown): FileErrorCode | undefined {
  if (!isHttpClientError(error)) return undefined;
  const { status, data } = error.response ?? {};
  const isGone = status === 404 || data?.data?.code === FileErrorCode.FILE_NOT_FOUND;
  return isGone ? FileErrorCode.FILE_NOT_FOUND : undefined;
}
