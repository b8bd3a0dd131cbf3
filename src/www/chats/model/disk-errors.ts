import { AppError } from "#shared/errors/loggable-error.ts";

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
