/*
 * Tests the global search from request to stored result, with a real store and a mocked
 * `registryApi.search`. A test sets the reply, runs `search` and then reads the entry back through
 * `getSearch`. The mock is shared, so it is reset before each test, together with a fresh store
 * whose global entry is already switched on.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { groupSearchResults } from "#www/search/model/group-search-results.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { chatsActions } from "#www/state/slices/chats.ts";
import { globalSearchKey, type SearchResults, searchActions } from "#www/state/slices/search.ts";
import { makeChat } from "#www/state/test-support/records.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { hasSearchFailed, runSearch } from "./run-search.ts";

const chat = (id: string) => ({ entity: "chat", data: { chat_id: id, name: id } });
const answer = (...ids: string[]) =>
  ({ users_and_chats: { items: ids.map(chat), total: ids.length } }) as unknown as SearchResults;

const request = vi.spyOn(registryApi, "search");
let store: ReturnType<typeof createAppStore>;
/**
 * Fails the test at once when the entry is absent, which spares the assertions a check for
 * undefined.
 */
const getSearch = () => store.getState().search[globalSearchKey] ?? expect.fail("no search is open");

function search(query: string): Promise<void> {
  // The term has to be in the entry as well as in the query: `hasSearchFailed` never reports a
  // failure for an empty term.
  store.dispatch(searchActions.updateInputData(globalSearchKey, { term: query }));
  return store.dispatch(runSearch({ chatId: globalSearchKey, query }));
}

beforeEach(() => {
  request.mockReset();
  store = createAppStore();
  store.dispatch(searchActions.toggle(globalSearchKey, true));
});

test("own chats come before those of the directory", async () => {
  request.mockResolvedValue(answer("other", "mine") as never);
  await search("m");
  // Added after the answer has arrived: whether a chat is one's own is judged when the rows are
  // grouped, not when the results are stored.
  store.dispatch(chatsActions.addChat(makeChat("mine", { name: "mine" })));
  const rows = groupSearchResults(store.getState(), getSearch().results);
  expect(rows.map(row => (row.entity === "delimiter" ? row.textKey : row.data))).toEqual([
    "common.search_result_users_and_chats",
    expect.objectContaining({ chat_id: "mine" }),
    "common.search_result_global",
    expect.objectContaining({ chat_id: "other" }),
  ]);
});

test("a late answer to an older query changes nothing", async () => {
  // Replaced at once, because a promise runs its executor synchronously; the test can then settle
  // the first request whenever it likes.
  let answerFirst = (_: unknown) => {};
  const oldAnswer = new Promise(resolve => {
    answerFirst = resolve;
  });
  request.mockReturnValueOnce(oldAnswer as never);
  const first = search("a");
  request.mockResolvedValueOnce(answer("new") as never);
  await search("ab");
  // By now "ab" has finished, and starting it cancelled the request for "a". The old answer
  // therefore has to leave the stored "new" alone.
  answerFirst(answer("old"));
  await first;
  expect(getSearch().results.users_and_chats?.items).toEqual([chat("new")]);
});

test("a search that failed does not look like one that found nothing", async () => {
  // An answer with neither list still counts as an answer, since `runSearch` fills in empty ones.
  request.mockResolvedValueOnce({} as never);
  await search("a");
  expect(hasSearchFailed(getSearch())).toBe(false);
  request.mockRejectedValueOnce(new Error("offline"));
  await search("ab");
  expect(hasSearchFailed(getSearch())).toBe(true);
});
