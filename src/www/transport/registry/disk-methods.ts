/*
 * Takes a file to the cloud disk in three calls made in order: `getDiskUploadUrl` asks the backend
 * for addresses, `uploadFileToDisk` sends the bytes to one and gives back a location, and
 * `createFileByLocation` turns that location into a file id for the chat. Refusals by the disk
 * leave the first two as the typed errors of `handleDiskError`; other failures are rethrown as
 * they came.
 */
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { handleDiskError, insufficientStorage } from "./handle-disk-error.ts";
import { getErrorBody, isHttpError, isRegistryErrorCode } from "./registry-error.ts";
import { getHttpErrorDetails } from "./registry-helpers.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import type { RegistryRequestConfig } from "./request-config.ts";
import type { StoredFile, UploadOptions } from "./upload-methods.ts";

const requestIdHeader = "x-tamrix-req-id";

export interface DiskFile {
  name: string;
  upload_id: string;
  size: number;
  chat_id: string;
  preview_timecode?: number | undefined;
}

/**
 * Logs and returns, so the caller still has to throw. Fields in `additional` replace equal ones
 * from the HTTP details, and the request id is put last; it is undefined when no response came.
 */
function report(error: unknown, method: string, additional?: object): void {
  const response = isHttpError(error) ? error.response : undefined;
  const details = getHttpErrorDetails(error);
  logAppError(error, {
    ...details,
    source: "backend",
    method,
    additional: { ...details.additional, ...additional, reqid: response?.headers[requestIdHeader] },
  });
}

/** Files too large for the service's own storage go to the user's cloud disk. */
export function createDiskMethods(transport: RegistryTransport) {
  return {
    async getDiskUploadUrl(
      params: { files: DiskFile[] },
      config?: RegistryRequestConfig,
    ): Promise<{ files: { upload_url: string }[] }> {
      try {
        return await transport.request("upload_to_disk", params, {
          // The code is compared as text because codes in error bodies are strings. `config` is
          // spread afterwards, so a caller's own predicate replaces this one.
          ignoreRetryPredicate: (_, error) => isRegistryErrorCode(error, String(insufficientStorage)),
          ...config,
        });
      } catch (error) {
        const body = getErrorBody(error);
        // `handleDiskError` never returns, so a refusal by the disk skips the report below. Code
        // "507" becomes the number 507 and leaves as the error for insufficient storage.
        if (body?.source === "disk") handleDiskError(Number(body.code));
        report(error, "getDiskUploadUrl");
        throw error;
      }
    },

    /** Gives the address under which the disk keeps the file. */
    async uploadFileToDisk(
      url: string,
      file: Blob,
      config?: UploadOptions & Pick<RegistryRequestConfig, "waitOnlineTokenProvider">,
    ): Promise<string> {
      try {
        const { headers } = await transport.diskHttpPut(url, file, config);
        const location: unknown = headers.location;
        // Thrown inside the `try`, so a reply without a location is reported too, with no status.
        if (!location) throw new Error("Location doesn't exist");
        return String(location);
      } catch (error) {
        if (transport.isCancelled(error)) throw error;
        const status = isHttpError(error) ? error.response?.status : undefined;
        report(error, "uploadFileToDisk", { status });
        // Comes after the report because it throws. A lost connection has no status, so the
        // original error goes on to the caller.
        if (status !== undefined) handleDiskError(status);
        throw error;
      }
    },

    async createFileByLocation(
      { chatId, files }: { chatId: string; files: { location: string }[] },
      config?: RegistryRequestConfig,
    ): Promise<StoredFile> {
      try {
        const params = { chat_id: chatId, files };
        const answer = await transport.request<{ files?: { id: string }[] }>("add_files", params, config);
        // The first record alone is used, even if several locations were passed in.
        const file = answer.files?.[0];
        if (!file) throw new Error("FileInfo doesn't exist");
        return { file_id: file.id };
      } catch (error) {
        if (!transport.isCancelled(error)) report(error, "createFileByLocation", { chatId });
        throw error;
      }
    },
  };
}
