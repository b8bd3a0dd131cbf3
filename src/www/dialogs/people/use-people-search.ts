/*
 * Searches for people by a term and keeps the previous results in place while the next ones load.
 * The term is trimmed for key and request alike, so "an" and "an " share one cached answer.
 */
import { keepPreviousData, useQuery } from "@tanstack/react-query";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

const mostPeople = 50;
const nobody: readonly UserRecord[] = [];

export interface FoundPeople {
  people: readonly UserRecord[];
  status: "pending" | "success" | "error";
  isSearching: boolean;
}

/** People whose names fit the words, without the user. */
export function usePeopleSearch(term: string): FoundPeople {
  const authId = useAppSelector(state => state.authId);
  const { data, status, isFetching } = useQuery({
    queryKey: ["people-search", term.trim()],
    queryFn: async () => (await registryApi.suggest({ term: term.trim(), limit: mostPeople })).users,
    placeholderData: keepPreviousData,
  });
  // After an error, results from an earlier success are hidden too.
  const people = (status === "error" ? undefined : data) ?? nobody;
  // The user is removed after the fetch, so 50 answers may leave 49.
  return { people: people.filter(({ guid }) => guid !== authId), status, isSearching: isFetching };
}
