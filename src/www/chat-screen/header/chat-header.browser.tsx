/*
 * Mounts the header container over a real store that holds a group and a channel, and checks a
 * thread in each for its accessible name, its role description and the letters of its avatar.
 */
import { Provider } from "react-redux";
import { expect, test } from "vitest";
import { page } from "vitest/browser";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { ChatHeaderContainer } from "./chat-header-container.tsx";

const channelId = "c.0.news";
/**
 * Both parents have the same name and one message each, so the kind of chat is what sets the two
 * cases apart.
 */
const seeded = [groupId, channelId].map(chatId => ({
  chat: makeChat(chatId, { name: "Site News", members_count: 3 }),
  history: makeHistory(chatId, [makeMessage(1, { chatId })]),
}));

function mountHeader(chatId: string) {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(
    sharedActions.updateHistory({
      authId: me,
      users: [{ guid: friend, display_name: "Ann Friend", version: 1 }],
      chats: [...seeded.map(({ chat }) => chat), makeChat(chatId)],
      histories: seeded.map(({ history }) => history),
    }),
  );
  return mount(
    <Provider store={store}>
      <ChatHeaderContainer chatId={chatId} />
    </Provider>,
  ).host;
}

// AF stands for Ann Friend, who began the thread in the group; SN stands for Site News, as a
// thread in a channel shows the channel's picture.
test.each([
  [groupId, "AF"],
  [channelId, "SN"],
])(
  "a thread of %s shows who began it, what they said and the picture of whoever speaks there",
  async (chatId, letters) => {
    const host = mountHeader(makeThreadId({ chatId, timestamp: 1000 }));
    const header = page.getByRole("button", { name: "Ann Friend text 1" });
    await expect.element(header).toHaveAttribute("aria-roledescription", "Go to the original message");
    // The press leads to a message instead of a dialog, so no popup may be announced.
    await expect.element(header).not.toHaveAttribute("aria-haspopup");
    expect(host.querySelector(".ui-avatar")?.textContent).toBe(letters);
  },
);
