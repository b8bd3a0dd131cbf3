import type { RegistryRequestConfig } from "./request-config.ts";

export type FileAuthMode = "cookie" | "oauth" | undefined;

/** Settings of the registry's HTTP clients. */
export interface RegistryTransportParams {
  apiUrl: string;
  apiVersion?: string | number | undefined;
  applicationId?: string | undefined;
  csrfTokenEnabled?: boolean | undefined;
  csrfTokenUrl: string;
  /** Renews a session that a 401 calls "need_reset". */
  idgateUpdateUrl?: string | undefined;
  /** Renews a session that a 401 calls "wrong_guard". */
  idgateUpdateTornelUrl?: string | undefined;
  /** Renews the session after any other 401, when it can. */
  updateAuth?: ((error: unknown) => Promise<unknown> | undefined) | undefined;
  requestConfigWrapper?: ((method: string, config: RegistryRequestConfig) => RegistryRequestConfig) | undefined;
  /** Only where the page signs in by a token of its own. */
  oauthToken?: string | undefined;
  authPartition?: string | undefined;
  orgId?: number | string | null | undefined;
  uid?: string | undefined;
  serviceId?: number | string | undefined;
  getAuthTypeForFiles?: ((url: string) => FileAuthMode) | undefined;
  isTesting?: boolean | undefined;
  originHash?: string | undefined;
  testRunParams?: Record<string, string> | undefined;
  webPushServiceUrl?: string | undefined;
  webPushLogoutUrl?: string | undefined;
}
