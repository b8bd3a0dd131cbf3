import type { RegistryUser } from "#shared/protocol/registry-records.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

/** `user` is the account to which the phone is bound. */
export interface DiscoveryAnswer {
  state: string;
  user?: RegistryUser;
}

/** What belongs to the user's own account: their phone, and whether it leads others to them. */
export function createAccountMethods(transport: RegistryTransport) {
  /** Renews the sign-in at the account service with the token that it handed out for that. */
  const idgateAuth = (url: string, csrfToken: string) =>
    transport.purePostRequest(url, new URLSearchParams({ csrf_token: csrfToken }), { withCredentials: true });

  return {
    idgateAuth,
    async csrfIdgateAuth(url: string): Promise<unknown> {
      const { origin, pathname } = new URL(url);
      const { data } = await transport.purePostRequest<{ status?: string; code?: string; csrf_token?: string }>(
        `${origin}${pathname}csrf/`,
        undefined,
        { withCredentials: true },
      );
      if (data.status === "ok" && data.csrf_token) return idgateAuth(url, data.csrf_token);
      throw new Error(`Idgate Auth with CSRF Error.. status: ${data.status}, code: ${data.code}`);
    },

    getDiscoveryStatus: () => transport.request<DiscoveryAnswer>("get_discovery_status"),
    enableDiscovery: ({ force }: { force?: boolean } = {}, config?: RegistryRequestConfig) =>
      transport.request<DiscoveryAnswer>("enable_discovery", { force }, config),
    disableDiscovery: () => transport.request<DiscoveryAnswer>("disable_discovery"),

    bindPhone: (number: string) => transport.request<{ track_id: string }>("bind_phone", { number }),
    confirmPhone: ({ trackId, code }: { trackId: string; code: string }) =>
      transport.request("confirm_phone", { track_id: trackId, code }),
    onboardCurrentUser: (params?: object) => transport.request("onboard_user", params),
  };
}
