/*
 * Sends messages through the real incoming-message command and inspects the notification that
 * leaves on the "ipc" event. Each call of receive builds a fresh store with two users' chats, a
 * group and a thread, then returns the first payload emitted, or undefined when nothing was shown.
 * The cases cover titles, bodies, hidden text and muting.
 */
import { beforeAll, describe, expect, it, vi } from "vitest";
import { update } from "#shared/i18n/i18n.ts";
import { handleIncomingPlainMessage } from "#www/chats/commands/incoming-message.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { localSettingsActions } from "#www/state/slices/local-settings.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";

// A location at "/" names no chat, so no tested chat counts as the open one.
vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

const pair = makePrivateChatId(friend, me);

beforeAll(() => {
  vi.stubGlobal("Notification", class {});
  // Short templates make the expected titles easy to tell apart: "{text}: reply" turns "Crew" into
  // "Crew: reply".
  update("en", {
    chat: { new_message: "New message" },
    notifications: { title: { with_reply: "{text}: reply", with_mention: "{text}: mention" } },
  });
});

/**
 * Muting applies to the group only, through the same bucket that holds the user's mute settings.
 * The message under test has number 2, after number 1 in the group's history.
 */
function receive(fields: Partial<MessageRecord>, { muted = false, text = true } = {}) {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(localSettingsActions.update({ enableNotifications: true, enableNotificationText: text }));
  store.dispatch(
    sharedActions.updateHistory({
      users: [{ guid: friend, display_name: "Ann", version: 2 }],
      chats: [makeChat(groupId, { name: "Crew" }), makeChat(pair), makeChat(`t.1000.${groupId}`)],
      histories: [makeHistory(groupId, [makeMessage(1)])],
    }),
  );
  if (muted) {
    const bucket_value = { [groupId]: { mute: true } };
    store.dispatch(bucketsActions.update([{ bucket_name: "chat_mutings", bucket_value, version: 1 }]));
  }
  const shown: unknown[] = [];
  const listener = ({ data }: { data?: unknown }) => shown.push(data);
  // The listener is added after the setup dispatches, so their events are not counted, and removed
  // right after the message, so only what is emitted synchronously is seen.
  appEmitter.addListener("ipc", listener);
  store.dispatch(handleIncomingPlainMessage(makeMessage(2, fields)));
  appEmitter.removeListener("ipc", listener);
  return shown[0];
}

describe("notification of a new message", () => {
  const own = makeMessage(1, { from: { guid: me } });
  it.each([
    { name: "in a group", fields: {}, title: "Crew", body: "Ann: text 2" },
    { name: "in a private chat", fields: { chatId: pair }, title: "Ann", body: "text 2" },
    { name: "in a thread", fields: { chatId: `t.1000.${groupId}` }, title: "Crew", body: "Ann: ⤷ text 2" },
    {
      name: "that answers the user",
      fields: { forwarded: [own], mentions: [{ guid: me }] },
      title: "Crew: reply",
      body: "Ann: text 2",
    },
  ])("tells what was written $name", ({ fields, title, body }) => {
    expect(receive(fields)).toMatchObject({ title, body });
  });

  it("keeps the text to itself when the user wants that", () => {
    // Hiding the text replaces only what was written; the author's name stays in the body.
    expect(receive({}, { text: false })).toMatchObject({ body: "Ann: New message" });
  });

  it("is not shown for own messages nor in muted chats, unless the user is meant", () => {
    expect(receive({ from: { guid: me } })).toBeUndefined();
    expect(receive({}, { muted: true })).toBeUndefined();
    // A mention gets through the muting that stopped the plain message above.
    expect(receive({ mentions: [{ guid: me }] }, { muted: true })).toMatchObject({ title: "Crew: mention" });
  });
});
