/*
 * Drives the global search field in a real browser, with each test on a store of its own. The
 * tests type and press keys as a user would, then read the search entry or the recent results from
 * the store. Where the timing or the failure of an answer matters, the registry's search call is
 * replaced by a spy.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { connectionState, TransportStatus } from "#www/foundations/connection/connection-state.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { globalSearchKey } from "#www/state/slices/search.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { GlobalSearchField } from "./global-search-field.tsx";

test("Escape clears the search, then closes it, and only then reaches the open chat", async () => {
  // Stands for the hotkey outside the field, and shows whether an Escape got past it.
  const leaveChat = vi.fn();
  const store = createAppStore();
  const { host } = mount(
    <Provider store={store}>
      <AppHotkey name="CloseAllChats" listener={leaveChat} />
      <GlobalSearchField inputRef={{ current: null }} onFocus={() => {}} onBlur={() => {}} />
    </Provider>,
  );
  const field = host.querySelector("input") as HTMLInputElement;
  // Reads the store anew on each call, since a kept entry would go on showing the state from
  // before the key press.
  const search = () => store.getState().search[globalSearchKey];
  await userEvent.click(field);
  await userEvent.type(field, "oak");

  await userEvent.keyboard("{Escape}");
  // An empty term with the entry still there means cleared but open. After the second Escape the
  // entry itself is gone, and so the third is no longer held back by the field.
  expect([field.value, search()?.term]).toEqual(["", ""]);
  await userEvent.keyboard("{Escape}");
  expect(search()).toBeUndefined();
  expect(leaveChat).not.toHaveBeenCalled();
  await userEvent.keyboard("{Escape}");
  expect(leaveChat).toHaveBeenCalledOnce();
});

test("a search that failed is made again when the connection is back", async () => {
  const found = { messages: { items: [], total: 0 }, users_and_chats: { items: [], total: 0 } };
  // Only the first call fails; every later one gets the empty result.
  const search = vi.spyOn(registryApi, "search").mockRejectedValueOnce(new Error("offline")).mockResolvedValue(found);
  const store = createAppStore();
  const { host } = mount(
    <Provider store={store}>
      <GlobalSearchField inputRef={{ current: null }} onFocus={() => {}} onBlur={() => {}} />
    </Provider>,
  );
  const entry = () => store.getState().search[globalSearchKey];
  await userEvent.click(host.querySelector("input") as HTMLInputElement);
  await userEvent.keyboard("oak");
  await expect.poll(() => entry()?.isFetched).toBe(true);
  // A failed search counts as fetched too, so the missing messages are what tells the failure
  // apart from an empty answer.
  expect(entry()?.results.messages).toBeUndefined();
  // The field subscribes to the connection in an effect, which may run after the store has
  // changed. A signal sent too early would reach nobody, so it is repeated until the second
  // request is made.
  await vi.waitFor(() => {
    connectionState.onStatusChanged.dispatch(TransportStatus.OPEN);
    expect(search).toHaveBeenCalledTimes(2);
  });
  await expect.poll(() => entry()?.results.messages).toEqual(found.messages);
});

test("Enter opens what is found first, also when it was pressed before the answer came", async () => {
  // Keeps the resolvers, so that the test decides when an answer arrives: here, well after Enter.
  const answers: ((found: unknown) => void)[] = [];
  vi.spyOn(registryApi, "search").mockImplementation(() => new Promise(resolve => answers.push(resolve as never)));
  const store = createAppStore();
  const { host } = mount(
    <Provider store={store}>
      <GlobalSearchField inputRef={{ current: null }} onFocus={() => {}} onBlur={() => {}} />
    </Provider>,
  );
  await userEvent.click(host.querySelector("input") as HTMLInputElement);
  await userEvent.keyboard("oak{Enter}");
  await expect.poll(() => answers).not.toHaveLength(0);
  const found = { entity: "chat", data: { chat_id: "oak", name: "Oak" } };
  // Requests may still be added while this waits, so each round answers all of them. Resolving a
  // promise a second time does nothing. The opened result then appears in the recent searches
  // exactly once.
  await vi.waitFor(() => {
    for (const answer of answers) answer({ users_and_chats: { items: [found], total: 1 } });
    expect(store.getState().recentSearch).toEqual([found]);
  });
});
