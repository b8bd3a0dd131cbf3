/*
 * Mounts a row in a browser with a store of its own and checks the text it shows as its message
 * changes. Before each test the shared store and host are replaced and the message is stored, so
 * no test builds on another's changes. Within a test, receive plays the part of the server: it
 * replaces the record and waits for the view to settle.
 */
import { Provider } from "react-redux";
import { beforeEach, expect, test } from "vitest";
import { userEvent } from "vitest/browser";
import { backendConfigDefaults } from "#config/backend-config-defaults.ts";
import { ModerationAction, TranslationStatus } from "#shared/protocol/wire-enums.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { PopupRoot } from "#www/shell/popups/popup-container.tsx";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { translationsActions } from "#www/state/slices/translations.ts";
import { groupId, makeChat, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { MessageRow } from "./message-row.tsx";

/**
 * Exists only inside the message below, so its words can reach the page through the quote alone.
 */
const answered = makeMessage(1, { data: { text: { message_text: "what was answered" } } });
const rude = makeMessage(2, { data: { text: { message_text: "a rude word" } }, forwarded: [answered] });
let store: AppStore;
let host: HTMLElement;

/**
 * Starts from rude each time, not from what is stored: a field given in one call is gone in the
 * next unless repeated. The version is 2 unless the fields bring another, as they come last.
 */
const receive = async (fields: Partial<MessageRecord>) => {
  store.dispatch(sharedActions.replaceMessages([{ ...rude, version: 2, ...fields }], me, { force: true }));
  await settle(2);
};

beforeEach(async () => {
  // The language code has to match the key under translations in the tests below.
  const flags = { base: { enableTranslation: "1", translationLangCode: "de", enablePolls: "1" }, runtime: {} };
  store = createAppStore({ authId: me, flags, config: backendConfigDefaults });
  setAppStore(store);
  const chats = [makeChat(groupId, { relations: { rights: 0xffffff, version: 1, role: undefined } })];
  store.dispatch(sharedActions.updateHistory({ histories: [], chats, users: [], authId: me }));
  // Stored before mounting, because a row without a message draws nothing.
  await receive({});
  // The parentheses are needed: a statement that began with a brace would be read as a block.
  // PopupRoot is mounted for the question asked before revealing.
  ({ host } = mount(
    <Provider store={store}>
      <MessageRow chatId={groupId} timestamp={rude.timestamp} />
      <PopupRoot />
    </Provider>,
  ));
  await settle(2);
});

test("a hidden message shows nothing of itself until the reader wants to see it, a removed one never", async () => {
  expect(host.textContent).toContain("what was answered");
  await receive({ moderationAction: ModerationAction.HIDE });
  // The quoted words have to vanish too, as the notice replaces the whole body and not just the
  // text.
  expect(host.textContent).not.toMatch(/rude|answered/);
  const reveal = [...host.querySelectorAll("button")].find(({ textContent }) => textContent?.includes("moderator"));
  await userEvent.click(reveal ?? expect.fail("nothing leads to the message"));
  // Searched in the whole document, since the popup may be drawn outside the row.
  await userEvent.click(
    [...document.querySelectorAll("button")].find(({ textContent }) => textContent === "Open") ??
      expect.fail("no question"),
  );
  await settle(2);
  expect(host.textContent).toContain("a rude word");

  // By now the reader has revealed the message; a removal has to hide it all the same.
  await receive({ moderationAction: ModerationAction.DELETE, version: 3 });
  expect(host.textContent).not.toMatch(/rude|answered/);
  expect(host.querySelector("a")).not.toBeNull();
});

test("a translation takes the place of the words when it has come, and leaves it when the reader asks", async () => {
  await receive({ translations: { de: { status: TranslationStatus.PENDING } } });
  // The s flag lets the dot cross line breaks, and the pattern also fixes the order: first the
  // words, then the notice.
  expect(host.textContent).toMatch(/rude word.*Translation isn't ready yet/s);
  await receive({ translations: { de: { status: TranslationStatus.DONE, text: "ein böses Wort" } }, version: 3 });
  expect(host.textContent).toContain("ein böses Wort");
  expect(host.textContent).not.toMatch(/rude|ready/);
  // This changes the setting of the chat and leaves the message as it is, so the row has to follow
  // more than its own record.
  store.dispatch(translationsActions.toggleShowTranslatedChat(groupId));
  await settle(2);
  expect(host.textContent).toContain("a rude word");
});

test("a poll asks in the reader's language; what the translation leaves out stays", async () => {
  const poll = { title: "Lunch?", answers: ["Soup", "Cake"], maxChoices: 1, isAnonymous: false };
  // One translated answer for two: Suppe replaces Soup, while Cake has no counterpart and stays as
  // written.
  const translations = { de: { status: TranslationStatus.DONE, poll: { title: "Essen?", answers: ["Suppe"] } } };
  await receive({ data: { poll } as MessageRecord["data"], forwarded: undefined, translations });
  expect(host.textContent).toMatch(/Essen\?.*Suppe.*Cake/s);
});
