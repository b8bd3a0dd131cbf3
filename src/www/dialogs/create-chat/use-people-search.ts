/*
 * Asks the registry for people matching a term and caches each answer under that term. While a new
 * term loads, the previous people stay, so the list does not blink empty between keystrokes.
 */
import { keepPreviousData, useQuery } from "@tanstack/react-query";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

/**
 * Counts before the user is removed: 50 answers that include the user leave 49.
 */
const mostPeople = 50;
const nobody: readonly UserRecord[] = [];

/** People whose names fit the words, without the user. */
export function usePeopleSearch(term: string): readonly UserRecord[] {
  const authId = useAppSelector(state => state.authId);
  const { data = nobody } = useQuery({
    queryKey: ["people-search", term],
    queryFn: async () => (await registryApi.suggest({ term, limit: mostPeople })).users,
    placeholderData: keepPreviousData,
  });
  // Filtered after the query, so the cached answer stays as it came.
  return data.filter(({ guid }) => guid !== authId);
}
