import { DiskInsufficientStorageError, DiskUploadFileSizeLimitExceededError } from "#www/chats/model/disk-errors.ts";
import { RegistryApiError } from "./registry-error.ts";

const tooLarge = 413;
export const insufficientStorage = 507;

/** The cloud disk's refusal, by its code or status, as what the user can be told. */
export function handleDiskError(code: number): never {
  if (code === insufficientStorage) throw new DiskInsufficientStorageError("disk.failed_upload.title");
  if (code === tooLarge) throw new DiskUploadFileSizeLimitExceededError("disk.errors.upload_file_size_limit_exceeded");
  throw new RegistryApiError({ code: String(code), source: "disk", status: code });
}
