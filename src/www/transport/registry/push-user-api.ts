/*
 * Signs the user in and manages the registration for web push. `requestUser` gets the user's
 * record and turns it into credentials; `getVapid` fetches the push service's key as bytes, and
 * `setPushToken` and `revokePushToken` add and remove the browser's registration. Addresses and
 * the testing switch come from the transport's parameters.
 */
import type { Credentials } from "#www/transport/proxy/channel-service.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { deserializeUserResponse, type UserResponse } from "./registry-user-deserializers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

export interface UserRequest {
  getSecretSign?: boolean | undefined;
  bindPhoneNumber?: boolean | undefined;
  enableDiscovery?: boolean | undefined;
  /** An anonymous user, made up by the backend. */
  fake?: boolean | undefined;
}

/** A base64url text as bytes. */
function decodeKey(text: string): Uint8Array<ArrayBuffer> {
  const base64 = text.replaceAll("-", "+").replaceAll("_", "/");
  // Padding is restored up to a multiple of 4: 43 characters get one `=`. `atob` gives a string
  // with one character for each byte, so the character codes are the bytes.
  return Uint8Array.from(atob(base64.padEnd(Math.ceil(base64.length / 4) * 4, "=")), letter => letter.charCodeAt(0));
}

/** Who the user is, and where their web notifications go. */
export function createPushUserApi(transport: RegistryTransport) {
  const { params } = transport;
  return {
    request: transport.request.bind(transport),
    getOAuthToken: () => transport.getOAuthToken(),

    async getVapid(): Promise<Uint8Array<ArrayBuffer>> {
      const { data } = await transport.pureGetRequest<string>(`https://${params.webPushServiceUrl}/v2/vapid_key`);
      if (!data) throw new Error("There is not vapid in response");
      return decodeKey(data);
    },

    // `headers` follows `config`, so headers given by the caller are replaced as a whole and not
    // merged.
    setPushToken: ({ params: token, UUID }: { params: unknown; UUID: string }, config?: RegistryRequestConfig) =>
      transport.request("set_push_token", token, { ...config, headers: { "X-UUID": UUID } }),

    async revokePushToken(logoutToken: string, config?: RegistryRequestConfig): Promise<unknown> {
      const form = new FormData();
      form.append("request", JSON.stringify({ params: { logout_token: logoutToken } }));
      // Cookies go along, and the CSRF stage takes part if the transport has it enabled. A
      // caller's `config` can override both.
      const options = { withCredentials: true, enableCSRF: transport.isCsrfEnabled, ...config };
      return (await transport.purePostRequest(String(params.webPushLogoutUrl), form, options)).data;
    },

    async requestUser(
      { getSecretSign, bindPhoneNumber, enableDiscovery, fake }: UserRequest = {},
      config?: RegistryRequestConfig,
    ): Promise<Credentials> {
      // `bind_phone_number` is sent even when false, except in test runs, where it is left out;
      // the other two are sent only when wanted.
      const answer = await transport.request<UserResponse | undefined>(
        fake ? "request_fake_user" : "request_user",
        {
          ...(getSecretSign && { get_secret_sign: true }),
          ...(!params.isTesting && { bind_phone_number: Boolean(bindPhoneNumber) }),
          ...(enableDiscovery && { enable_discovery: true }),
        },
        config,
      );
      // The two calls answer in different shapes: a fake user has `guid` at the top level, an
      // ordinary one sits under `user`. Checking here keeps a half-filled answer from reaching the
      // deserializer.
      if (fake && !(answer && "guid" in answer)) throw new Error("Request fake user failed");
      if (!answer || (!fake && !answer.user)) throw new Error("Request user failed");
      return deserializeUserResponse(answer);
    },
  };
}

export type PushUserApi = ReturnType<typeof createPushUserApi>;
