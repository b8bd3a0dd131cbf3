import { AppError } from "#shared/errors/loggable-error.ts";

/** What a message keeps of an upload that found the disk full. */
export const diskInsufficientStorageCode = "DISK_INSUFFICIENT_STORAGE";

export class DiskInsufficientStorageError extends AppError {
  readonly i18nKey: string;

  constructor(i18nKey: string) {
    super("DiskInsufficientStorageError", { level: "info" });
    this.i18nKey = i18nKey;
  }
}

export class DiskUploadFileSizeLimitExceededError extends AppError {
  readonly i18nKey: string;

  constructor(i18nKey: string) {
    super("DiskUploadFileSizeLimitExceededError", { level: "info" });
    this.i18nKey = i18nKey;
  }
}
