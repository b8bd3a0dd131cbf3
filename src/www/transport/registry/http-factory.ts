import axios, { type AxiosInstance, CanceledError, type CreateAxiosDefaults } from "axios";
import type { StagedRequestConfig } from "./request-config.ts";

export const httpFactory = (options: CreateAxiosDefaults = {}): AxiosInstance => axios.create(options);

/** Holds a request until its caller's connection is usable, or the request is cancelled. */
export function addNetworkTokenHandler(client: AxiosInstance): void {
  client.interceptors.request.use(async config => {
    const { waitOnlineTokenProvider, signal } = config as StagedRequestConfig;
    if (!waitOnlineTokenProvider) return config;
    await new Promise((resolve, reject) => {
      const cancel = () => reject(new CanceledError());
      if (signal?.aborted) cancel();
      signal?.addEventListener?.("abort", cancel);
      waitOnlineTokenProvider().then(resolve, reject);
    });
    return config;
  });
}

/** For an HTTP client that has to carry a token of its own, such as that of link previews. */
export function setMarquenAuthorizationHeader(client: AxiosInstance, { token }: { token: string }): void {
  client.defaults.headers.common.Authorization = `OAuth ${token}`;
}
