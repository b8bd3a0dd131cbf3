/*
 * Wraps the registry's discovery calls so that callers receive a `PhoneDiscoveryStatus` instead of
 * a raw answer. Plain enabling and rebinding share `enable` and differ only in the `force` option.
 */
import type { CancelToken } from "#shared/async/cancellation.ts";
import type { DiscoveryAnswer } from "#www/transport/registry/account-methods.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { isDiscoveryConflict, type PhoneDiscoveryStatus, toDiscoveryStatus } from "./discovery-status.ts";

/**
 * The state is set here rather than read from the answer, since enabling that did not throw means
 * this account. An answer without a user still ends as `not_bound`.
 */
const toBoundStatus = ({ user }: DiscoveryAnswer): PhoneDiscoveryStatus =>
  toDiscoveryStatus({ state: "bound_to_current", ...(user && { user }) });

async function enable(options: { force?: boolean }, cancelToken?: CancelToken): Promise<PhoneDiscoveryStatus> {
  return toBoundStatus(await registryApi.enableDiscovery(options, cancelToken && { cancelToken }));
}

/** Lets other people find the account by its phone number, or not. */
export const phoneDiscoveryService = {
  getDiscoveryStatus: async (): Promise<PhoneDiscoveryStatus> =>
    toDiscoveryStatus(await registryApi.getDiscoveryStatus()),
  enableDiscovery: (cancelToken?: CancelToken) => enable({}, cancelToken),
  /** Takes the phone from the other account that it leads to. */
  rebindDiscovery: (cancelToken?: CancelToken) => enable({ force: true }, cancelToken),
  async enableDiscoveryWithConflictStatus(): Promise<PhoneDiscoveryStatus> {
    try {
      return await enable({});
    } catch (error) {
      // A conflict becomes an ordinary status through a second request, which can name the other
      // account. Other errors go on to the caller.
      if (isDiscoveryConflict(error)) {
        return phoneDiscoveryService.getDiscoveryStatus();
      }
      throw error;
    }
  },
  disableDiscovery: async (): Promise<PhoneDiscoveryStatus> => toDiscoveryStatus(await registryApi.disableDiscovery()),
  commitOnboardingPassed: (params: object) => registryApi.onboardCurrentUser(params),
};
