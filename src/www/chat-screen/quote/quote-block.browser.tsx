/*
 * Runs the quote bar in a real browser against a real store, driven by compose commands. A helper
 * fills the store with a two-message chat and mounts the block; the tests then dispatch, press
 * keys and look for the bar by its accessible name. They cover removal, navigation and the form
 * for several messages.
 */
import { Provider } from "react-redux";
import { expect, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { forwardWithMessage, replyWithMessage, replyWithQuote } from "#www/chats/commands/compose-commands.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { QuoteBlock } from "./quote-block.tsx";

const messages = [1, 2].map(index => makeMessage(index));
const [first, second] = messages.map(({ chatId, timestamp }) => ({ chatId, timestamp }));

/**
 * Returns the store so that a test can change it after mounting. Each test gets a fresh one.
 */
function mountQuote() {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(
    sharedActions.updateHistory({
      authId: me,
      users: [],
      chats: [makeChat()],
      histories: [makeHistory(groupId, messages)],
    }),
  );
  mount(
    <Provider store={store}>
      <QuoteBlock chatId={groupId} />
    </Provider>,
  );
  return store;
}

test("what is answered goes by Escape wherever the focus is, and by itself when it is deleted", async () => {
  const store = mountQuote();
  // The name joins both labelled texts, author and message. The locator is looked up anew at each
  // check, so it serves before and after removal.
  const bar = page.getByRole("button", { name: "Friend text 2" });
  if (!second) expect.fail();
  store.dispatch(replyWithMessage(second));
  await expect.element(bar).toHaveAttribute("aria-roledescription", "Reply to");
  // Nothing was focused beforehand, so the key has to work without focus in the bar.
  await userEvent.keyboard("{Escape}");
  await expect.element(bar).not.toBeInTheDocument();

  store.dispatch(replyWithMessage(second));
  await expect.element(bar).toBeVisible();
  // Deletion arrives as a store update and no key is pressed, so only the block itself can remove
  // the bar.
  store.dispatch(sharedActions.replaceMessages([makeMessage(2, { version: 2, deleted: true })], me));
  await expect.element(bar).not.toBeInTheDocument();
});

test("a press leads to the quoted words; several messages have no one place to lead to", async () => {
  const store = mountQuote();
  if (!first || !second) expect.fail();
  store.dispatch(replyWithQuote(first, { plain: "ext", md: "ext" }));
  await page.getByRole("button", { name: "Friend ext" }).click();
  // The plain text names the button, while the md text is what reaches the anchor.
  expect(store.getState().conversations.get(groupId)?.anchor).toMatchObject({
    timestamp: 1000,
    quoteTextFragment: "ext",
  });
  store.dispatch(forwardWithMessage(groupId, [first, second]));
  // Without a message key the bar has no click action, and it is found as a region instead of a
  // button.
  await expect.element(page.getByRole("region", { name: "2 messages" })).toBeVisible();
});
