/*
 * Walks through the feed by keyboard in a browser, with an empty term, three people and one chat
 * in the history. The input and the textarea around the feed are outer tab stops, which lets the
 * test see the focus both enter and leave. The keys form one continuous walk, so each step depends
 * on where the one before it ended.
 */
import { Provider } from "react-redux";
import { expect, test } from "vitest";
import { userEvent } from "vitest/browser";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { recentSearchActions } from "#www/state/slices/recent-search.ts";
import { groupId, makeChat, me } from "#www/state/test-support/records.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { HotkeyScopesProvider } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { SearchFeedView } from "./search-feed-view.tsx";

/**
 * The name serves as the guid too, and the same three go both into the store and into the feed.
 */
const contacts = ["Mira", "Tomasz", "Aylin"].map(name => ({ guid: name, display_name: name, version: 1 }));
const chat = makeChat(groupId, { name: "Lunch" });

test("before a search, Tab meets the people ahead of the chat; arrows lead along them and down to the history", async () => {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(sharedActions.updateHistory({ histories: [], chats: [chat], users: contacts, authId: me }));
  store.dispatch(recentSearchActions.add({ entity: "chat", data: chat }));
  const { host } = mount(
    <Provider store={store}>
      <HotkeyScopesProvider>
        <input tabIndex={TabIndexSlot.GLOBAL_SEARCH_ENTRYPOINT} />
        <SearchFeedView
          contacts={contacts}
          rows={[]}
          term=""
          isFetching={false}
          isFetched={false}
          hasFailed={false}
          activationHotKey={undefined}
          onLeave={() => {}}
        />
        <textarea tabIndex={TabIndexSlot.MESSAGE_INPUT} />
      </HotkeyScopesProvider>
    </Provider>,
  );
  host.querySelector("input")?.focus();
  // Each pair is a key and the text that must have the focus after it. ArrowUp from "Clear"
  // returns to Tomasz and not to Mira, because the person focused last holds the only tab stop
  // among the people. For the same reason the final Tab goes from Tomasz straight to "Clear" and
  // passes Aylin by.
  for (const [key, expected] of [
    ["Tab", "Mira"],
    ["ArrowRight", "Tomasz"],
    ["ArrowDown", "Clear"],
    ["ArrowDown", "Lunch"],
    ["ArrowUp", "Clear"],
    ["ArrowUp", "Tomasz"],
    ["Tab", "Clear"],
  ] as const) {
    await userEvent.keyboard(`{${key}}`);
    await settle();
    expect(document.activeElement?.textContent).toContain(expected);
  }
  // From "Clear" one Tab leaves the feed: the chat in the history is reached by arrows but is no
  // tab stop.
  await userEvent.keyboard("{Tab}");
  expect(document.activeElement).toBe(host.querySelector("textarea"));
});
