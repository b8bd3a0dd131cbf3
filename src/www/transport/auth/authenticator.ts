/*
 * Requests the credentials of the user and hands them to onAuth, or a converted error to onError.
 * One request at most is current: each auth() cancels the one before, and a canceled one calls
 * neither callback. Anonymous credentials are taken from the cache where possible and saved there
 * after a request.
 */
import { isCancel } from "axios";
import { type CancelTokenSource, createCancelTokenSource, isCanceled } from "#shared/async/cancellation.ts";
import type { Credentials } from "#www/transport/proxy/channel-service.ts";
import type { PushUserApi } from "#www/transport/registry/push-user-api.ts";
import type { RegistryApiError } from "#www/transport/registry/registry-error.ts";
import { toRegistryApiError } from "#www/transport/registry/registry-error.ts";
import { getFakeUserCredentials, saveFakeUserCredentials } from "./fake-user-cache.ts";

/** Milliseconds: nothing can be done in the client before this is answered. */
const requestTimeout = 10000;

export interface AuthenticatorOptions {
  requestUser: PushUserApi["requestUser"];
  onAuth: (credentials: Credentials) => void;
  onError: (error: RegistryApiError) => void;
}

/** Gets from the registry what the push service wants to know of the user. */
export class Authenticator {
  readonly #options: AuthenticatorOptions;
  /**
   * Source of the request under way, undefined when there is none.
   */
  #source: CancelTokenSource | undefined;

  constructor(options: AuthenticatorOptions) {
    this.#options = options;
  }

  async auth({ fake = false, secretSignNeeded = false } = {}): Promise<void> {
    // Comes before the look into the cache, so that an older request cannot report after a cached
    // answer.
    this.cancel();
    const cached = fake ? getFakeUserCredentials() : undefined;
    if (cached) return this.#options.onAuth(cached);
    const source = createCancelTokenSource();
    // The local source stays with this call, while the field may pass to a newer one during the
    // await.
    this.#source = source;
    try {
      const request = { getSecretSign: secretSignNeeded, fake };
      const credentials = await this.#options.requestUser(request, {
        cancelToken: source.token,
        timeout: requestTimeout,
      });
      // The cancel can come when the answer is already there; without this check an outdated user
      // would be saved and reported.
      if (source.canceled) return;
      if (fake) saveFakeUserCredentials(credentials);
      this.#options.onAuth(credentials);
    } catch (error) {
      // A cancel may surface as an error of axios or of the shared helper; neither is a failure to
      // report.
      if (!source.canceled && !isCancel(error) && !isCanceled(error)) this.#options.onError(toRegistryApiError(error));
    } finally {
      // A newer auth() may have put its own source here, which must remain for cancel() to find.
      if (this.#source === source) this.#source = undefined;
    }
  }

  cancel(): void {
    this.#source?.cancel();
    this.#source = undefined;
  }
}
