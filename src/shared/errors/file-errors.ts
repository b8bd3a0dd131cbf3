import { SerializableError, serializeIdWithFactory } from "./serializable-error.ts";

/** A file that the client saved is no longer where it was. */
export class AppFileNotFoundError extends SerializableError {
  static override SERIALIZE_ID = "@AppFileNotFoundError";

  constructor(stack?: string) {
    super("AppFileNotFoundError", stack);
  }
}

export class FileDownloadError extends SerializableError {
  static override SERIALIZE_ID = "@FileDownloadError";
  readonly i18nKey: string = "common.download_failed";

  constructor(message = "Download failed", stack?: string) {
    super(message, stack);
  }
}

serializeIdWithFactory(AppFileNotFoundError.SERIALIZE_ID, ({ stack }) => new AppFileNotFoundError(stack));
serializeIdWithFactory(FileDownloadError.SERIALIZE_ID, ({ message, stack }) => new FileDownloadError(message, stack));
