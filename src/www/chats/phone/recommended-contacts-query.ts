/*
 * Defines the query for recommended contacts and a hook that reads it. The request gets the
 * query's abort signal and a provider built from the transport for waiting until it is ready.
 */
import { useQuery } from "@tanstack/react-query";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { defineQuery } from "#www/uikit/services/queries/define-query.ts";

const allOrganizations = 0;

/** People whom the user may know. */
export const recommendedContactsQuery = (options: object = {}) =>
  // The key is spelt so in stored caches.
  defineQuery(["get_recommened_users", options], async ({ signal }) => {
    try {
      const waitOnlineTokenProvider = transport.waitUntilReadyProviderFactory();
      return await registryApi.getRecommendedContacts(allOrganizations, { signal, waitOnlineTokenProvider });
    } catch (error) {
      // A cancelled request is not logged as a failure, but it is still thrown so that the query
      // does not take it for data.
      if (!signal.aborted) {
        const fields = { source: "backend", method: "getRecommendedUsersRequest" };
        logAppError(error, { ...fields, message: "Recommended contacts update failed" });
      }
      throw error;
    }
  });

export const useRecommendedContactsQuery = (options?: object) => useQuery(recommendedContactsQuery(options).query);
