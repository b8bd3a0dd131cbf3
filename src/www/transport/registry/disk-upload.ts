/*
 * Sends a file by PUT and resumes it after a break. `uploadToDisk` sends everything from `start`
 * on; when that fails in a way that may pass, `waitForNetwork` polls the same address with HEAD,
 * and the length it reports becomes the next `start`. Cancellation and answers below 500 end both
 * loops at once.
 */
import { type AxiosInstance, type AxiosResponse, CanceledError, isCancel } from "axios";
import type { CancelToken } from "#shared/async/cancellation.ts";
import { isHttpError } from "./registry-error.ts";
import { cancelTokenToSignal } from "./registry-helpers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";
import { waitOrCancel } from "./wait-or-cancel.ts";

/**
 * Milliseconds: ten minutes of waiting in all, with three seconds between polls. The limit is
 * checked before each poll, so the last one may run past it.
 */
export const ONLINE_WAIT_TIMEOUT = 600000;
export const ONLINE_POLL_INTERVAL = 3000;
const pollTimeout = 5000;

/** The network failed, or the server did: the same request may pass later. */
export const isRetryableError = (error: unknown): boolean =>
  isHttpError(error) && (error.response === undefined || error.response.status >= 500);

type Send = (config: RegistryRequestConfig) => Promise<AxiosResponse>;

const sender =
  (client: AxiosInstance): Send =>
  config =>
    client.request(config as Parameters<AxiosInstance["request"]>[0]);

/** Waits until the server answers again; gives the number of bytes that it holds. */
export async function waitForNetwork(client: AxiosInstance, url: string, cancelToken?: CancelToken): Promise<number> {
  const send = sender(client);
  const signal = cancelToken && cancelTokenToSignal(cancelToken);
  const start = Date.now();
  while (Date.now() - start <= ONLINE_WAIT_TIMEOUT) {
    if (signal?.aborted) throw new CanceledError();
    try {
      const { headers } = await send({
        url,
        method: "HEAD",
        retry: 0,
        timeout: pollTimeout,
        ...(signal && { signal }),
      });
      // A missing or unreadable length counts as 0, which makes the upload begin again from the
      // first byte.
      return Number(headers["content-length"]) || 0;
    } catch (error) {
      if (isCancel(error) || !isRetryableError(error)) throw error;
    }
    await waitOrCancel(ONLINE_POLL_INTERVAL, signal);
  }
  throw new Error("Network unavailable");
}

/** Uploads a file in one piece, and after a lost network goes on from where the server got to. */
export async function uploadToDisk(
  client: AxiosInstance,
  url: string,
  file: Blob,
  config: RegistryRequestConfig = {},
  offset = 0,
): Promise<AxiosResponse> {
  const send = sender(client);
  let start = offset;
  while (start < file.size) {
    // Both ends of the range are inclusive: for 10 bytes with 4 already held it reads `bytes
    // 4-9/10`, and the slice holds the same 6 bytes.
    const headers = { ...config.headers, "content-range": `bytes ${start}-${file.size - 1}/${file.size}` };
    try {
      // `retry: 0` stands after `config` to override it: a repeat by the client would send the old
      // range again, while the loop first asks how far the server got.
      return await send({ ...config, url, method: "PUT", data: file.slice(start), retry: 0, headers });
    } catch (error) {
      if (isCancel(error) || !isRetryableError(error)) throw error;
      start = await waitForNetwork(client, url, config.cancelToken);
    }
  }
  // Reached without a PUT for an empty file, or when the server turns out to hold all bytes
  // although the reply was lost. The answer to HEAD then stands in for that of the upload.
  return send({ url, method: "HEAD" });
}
