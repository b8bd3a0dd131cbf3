/*
 * Checks when a message names its author and which role stands beside the name. getHeader fills a
 * new store for each case, runs messageRowState on it and keeps two fields, which the table
 * compares by value.
 */
import { expect, test } from "vitest";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { friend, groupId, makeChat, makeMessage, me } from "#www/state/test-support/records.ts";
import { messageRowState } from "./message-row-state.ts";

const privateId = makePrivateChatId(me, friend);

/**
 * Runs while the table is being built, so an error thrown here stops the whole table and not a
 * single case.
 */
function getHeader(
  chatId: string,
  chat: Partial<ChatRecord>,
  { guid = friend, compact = false, isStored = true } = {},
) {
  const store = createAppStore({ authId: me });
  const chats = [makeChat(chatId, chat)];
  store.dispatch(sharedActions.updateHistory({ histories: [], chats, users: [], authId: me }));
  const message = makeMessage(1, { chatId, from: { guid, display_name: guid } });
  if (isStored) store.dispatch(sharedActions.replaceMessages([message], me));
  // A message kept out of the store is handed over as detachedMessage, which messageRowState falls
  // back on.
  const row = { chatId, timestamp: message.timestamp, compact, detachedMessage: isStored ? undefined : message };
  const state = messageRowState(store.getState(), row);
  // Narrows the union: a message that was not found has no such field, and the resulting false
  // matches neither expectation.
  return "isAuthorShown" in state && { isAuthorShown: state.isAuthorShown, roleKey: state.roleKey };
}

const shown = { isAuthorShown: true, roleKey: undefined };
const hidden = { isAuthorShown: false, roleKey: undefined };

// The two channel cases differ only in where the message comes from: a detached one is named
// before the channel rule is reached.
test.each([
  ["somebody in a group", getHeader(groupId, {}), shown],
  ["an admin of a group", getHeader(groupId, { roles: { admin: [friend] } }), { ...shown, roleKey: "roles.admin" }],
  ["oneself in a group", getHeader(groupId, {}, { guid: me }), hidden],
  ["oneself where all stand on one side", getHeader(groupId, {}, { guid: me, compact: true }), shown],
  ["the other of two people", getHeader(privateId, { private: true }), hidden],
  ["a channel", getHeader("c.0.news", { channel: true }), hidden],
  ["a channel, away from it", getHeader("c.0.news", { channel: true }, { isStored: false }), shown],
])("the name above a message of %s", (_, header, expected) => expect(header).toEqual(expected));
