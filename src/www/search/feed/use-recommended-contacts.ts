import { useQuery } from "@tanstack/react-query";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { recommendedContactsQuery } from "#www/chats/phone/recommended-contacts-query.ts";
import { getCurrentUser, isRecommendedContactsEnabled } from "#www/chats/selectors/user-selectors.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";

const refreshInterval = 10 * 60_000;
const maxDeviation = 2 * 60_000;
/** Not all clients of an office ask at the same moment. */
const getRefreshInterval = () => refreshInterval + (2 * Math.random() - 1) * maxDeviation;

const noContacts: readonly UserRecord[] = [];

/** People whom the user may want to write to; none while they are not known. */
export function useRecommendedContacts(): readonly UserRecord[] {
  const enabled = useAppSelector(state => {
    const user = getCurrentUser(state);
    return user !== undefined && isRecommendedContactsEnabled(state, user);
  });
  const { data = noContacts } = useQuery({
    ...recommendedContactsQuery().query,
    enabled,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
    retry: false,
    refetchOnReconnect: false,
    refetchOnWindowFocus: false,
    refetchInterval: getRefreshInterval,
  });
  return data;
}
