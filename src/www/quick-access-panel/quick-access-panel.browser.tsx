/*
 * Plays one search in a chat through the real panel and store, with only the request to the
 * registry replaced. It follows the path from typing to the results, to the jump made with Enter,
 * and to the cleanup after unmounting.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { ViewControlsProvider } from "#www/uikit/contexts/view-controls.tsx";
import { mount } from "#www/uikit/testing/mount.ts";
import { QuickAccessPanel } from "./quick-access-panel.tsx";

test("typing finds messages of the chat, Enter leads to the first, and nothing of it stays", async () => {
  const store = createAppStore({ authId: me });
  // The same store goes to setAppStore and to the Provider, so both ways of reaching it lead to
  // one state.
  setAppStore(store);
  // Only message 9 is loaded, so 7 and 3 can come from nowhere but the search.
  const history = makeHistory(groupId, [makeMessage(9)]);
  store.dispatch(sharedActions.updateHistory({ authId: me, users: [], chats: [makeChat()], histories: [history] }));
  // The order matters: 7 stands first, and it is the one that Enter has to open.
  const items = [7, 3].map(index => ({ entity: "message", data: makeMessage(index) }));
  const search = vi.spyOn(registryApi, "search").mockResolvedValue({ messages: { items, total: 2 } } as never);
  const close = vi.fn();
  const { render } = mount(
    <Provider store={store}>
      <ViewControlsProvider close={close}>
        <QuickAccessPanel chatId={groupId} />
      </ViewControlsProvider>
    </Provider>,
    "height: 600px",
  );
  await page.getByRole("searchbox", { name: "Search chat" }).fill("text");
  // Waits for the last result before Enter is pressed; the list would otherwise possibly still be
  // empty.
  await expect.element(page.getByRole("link", { name: "Friend text 3" })).toBeVisible();
  expect(search).toHaveBeenCalledWith(
    expect.objectContaining({ query: "text", chatId: groupId, entities: ["messages"] }),
  );
  await userEvent.keyboard("{Enter}");
  expect(close).toHaveBeenCalledOnce();
  // Message 7 has the timestamp 7000, so the anchor proves that the first result was taken, and
  // that it is to be highlighted.
  expect(store.getState().conversations.get(groupId)?.anchor).toMatchObject({ timestamp: 7000, highlight: true });
  // Rendering null unmounts the panel, after which the store may hold no search for this chat.
  render(null);
  expect(store.getState().search[groupId]).toBeUndefined();
});
