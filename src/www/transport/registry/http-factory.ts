import axios, { type AxiosInstance, type CreateAxiosDefaults } from "axios";
import type { StagedRequestConfig } from "./request-config.ts";

export const httpFactory = (options: CreateAxiosDefaults = {}): AxiosInstance => axios.create(options);

/** Holds a request until its caller's connection is usable. */
export function addNetworkTokenHandler(client: AxiosInstance): void {
  client.interceptors.request.use(async config => {
    await (config as StagedRequestConfig).waitOnlineTokenProvider?.();
    return config;
  });
}

/** For an HTTP client that has to carry a token of its own, such as that of link previews. */
export function setMarquenAuthorizationHeader(client: AxiosInstance, { token }: { token: string }): void {
  client.defaults.headers.common.Authorization = `OAuth ${token}`;
}
