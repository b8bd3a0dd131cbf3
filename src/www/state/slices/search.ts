/*
 * Keeps one search entry per chat, plus one under globalSearchKey for the search over everything.
 * An entry is created by toggle, by updateInputData or by a fetch with createStore; fetch then
 * marks it as running and finish stores the results. Removing a chat also takes it out of the
 * global results.
 */
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface SearchResultList {
  total: number;
  /**
   * Items may name their chat in either spelling; withoutChat prefers chatId.
   */
  items: { chat_id?: string; chatId?: string; [field: string]: unknown }[];
}

export interface SearchResults {
  messages?: SearchResultList;
  users_and_chats?: SearchResultList;
  [kind: string]: SearchResultList | undefined;
}

export interface SearchEntry {
  results: SearchResults;
  isFetching: boolean;
  isFetched: boolean;
  term: string;
  zeroScreenVisible: boolean;
  [input: string]: unknown;
}

/** The key of the search over everything, beside the chats that are searched. */
export const globalSearchKey = "global";

export type SearchState = Record<string, SearchEntry | undefined>;

export const getGlobalSearch = ({ search }: { search: SearchState }): SearchEntry | undefined =>
  search[globalSearchKey];

const initialEntry: SearchEntry = {
  results: {},
  isFetching: false,
  isFetched: false,
  term: "",
  zeroScreenVisible: false,
};
const search = createActionNamespace("search");

export const searchActions = {
  fetch: search.createAction("fetch", (chatId: string, createStore?: boolean) => ({ chatId, createStore })),
  finish: search.createAction("finish", (chatId: string, results: SearchResults = {}) => ({ chatId, results })),
  toggle: search.createAction("toggle", (chatId: string, visible?: boolean) => ({ chatId, visible })),
  updateInputData: search.createAction("updateInputData", (chatId: string, data: Partial<SearchEntry>) => ({
    chatId,
    data,
  })),
};

/**
 * Returns the same list object when nothing matched, which lets the caller detect a change by
 * identity. Otherwise total becomes the number of items left.
 */
function withoutChat(list: SearchResultList | undefined, chatId: string): SearchResultList | undefined {
  if (!list) return list;
  const items = list.items.filter(item => (item.chatId ?? item.chat_id) !== chatId);
  return items.length === list.items.length ? list : { ...list, items, total: items.length };
}

export const searchReducer = createSliceReducer<SearchState>({})
  .add(searchActions.fetch, (state, { chatId, createStore }) => {
    // Without an entry and without createStore the fetch is ignored, so it does not open a search
    // by itself.
    const entry = state[chatId] ?? (createStore ? initialEntry : undefined);
    if (entry) state[chatId] = { ...entry, isFetching: true, isFetched: false };
  })
  .add(searchActions.finish, (state, { chatId, results }) => {
    const entry = state[chatId];
    // Results that arrive after the search was toggled off find no entry and are dropped, so they
    // can't bring it back.
    if (entry) state[chatId] = { ...entry, results, isFetching: false, isFetched: true };
  })
  .add(searchActions.toggle, (state, { chatId, visible }) => {
    // Without visible the entry is flipped: created if absent, deleted if present. An explicit
    // true keeps an existing entry with its term and results.
    if (visible ?? !state[chatId]) state[chatId] ??= initialEntry;
    else delete state[chatId];
  })
  .add(searchActions.updateInputData, (state, { chatId, data }) => {
    const entry = state[chatId] ?? initialEntry;
    // An update repeating the current term is ignored as a whole; one without a term is always
    // merged.
    if (data.term === undefined || data.term !== entry.term) state[chatId] = { ...entry, ...data };
  })
  .add(sharedActions.removeChat, (state, { chatId }) => {
    const entry = state[globalSearchKey];
    if (!entry) return;
    const { messages, users_and_chats } = entry.results;
    const remaining = {
      messages: withoutChat(messages, chatId),
      users_and_chats: withoutChat(users_and_chats, chatId),
    };
    // Leaves the state untouched when the removed chat was in neither list.
    if (remaining.messages === messages && remaining.users_and_chats === users_and_chats) return;
    // Assigned only if the list exists, so no empty keys are added to results.
    if (remaining.messages) entry.results.messages = remaining.messages;
    if (remaining.users_and_chats) entry.results.users_and_chats = remaining.users_and_chats;
  });
