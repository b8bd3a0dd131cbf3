/*
 * Checks which actions the permission selectors allow for given chat rights and kinds of message.
 * Each row gets a fresh store with one group chat, and the message is handed straight to the
 * selectors without being loaded into the history. The whole list of allowed actions is compared,
 * so one too many fails a row just as one too few does.
 */
import { expect, test } from "vitest";
import { type ChatRightName, rightsToMask } from "#www/chats/model/chat-rights.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeChat, makeLocalMessage, makeMessage, me } from "#www/state/test-support/records.ts";
import * as permissions from "./message-permissions.ts";
import { canReactToMessage } from "./reaction-selectors.ts";

const { canEditMessage, canMakeImportant, canPinMessage, canRemoveMessage, canReplyToMessage } = permissions;
/**
 * The keys are the names that the rows expect, and their order matters: Object.entries keeps it,
 * and toEqual compares arrays by position.
 */
const tests = {
  canReplyToMessage,
  canEditMessage,
  canRemoveMessage,
  canPinMessage,
  canMakeImportant,
  canReactToMessage,
};

/** The names of what may be done with the message by somebody with these rights. */
function getAllowed(rights: ChatRightName[], message: MessageRecord) {
  // The authId is what makes a message from me count as the user's own.
  const store = createAppStore({ authId: me });
  const chat = makeChat(groupId, { relations: { rights: rightsToMask(rights), version: 1 } });
  store.dispatch(sharedActions.updateHistory({ chats: [chat], authId: me }));
  // A failed test adds an empty array, which flatMap drops.
  return Object.entries(tests).flatMap(([name, test]) => (test(store.getState(), message) ? [name] : []));
}

/**
 * Without delete_message and pin_message, a member can remove messages only as their author.
 */
const member: ChatRightName[] = ["read", "write", "edit_message"];
const own = { from: { guid: me } };

// The unsent message can be removed because canRemoveMessage asks for no version, while the other
// actions want a committed message. A sticker has no words, so editing falls away even for its
// author. Whoever keeps order lacks write and so cannot reply, yet may remove and pin what others
// wrote.
test.each<[string, ChatRightName[], MessageRecord, string[]]>([
  ["another's message", member, makeMessage(1), ["canReplyToMessage"]],
  ["one's own", member, makeMessage(1, own), ["canReplyToMessage", "canEditMessage", "canRemoveMessage"]],
  ["one that was not sent yet", member, makeLocalMessage(1), ["canRemoveMessage"]],
  [
    "a picture",
    member,
    makeMessage(1, { ...own, data: { sticker: { id: "1", set_id: "2" } } }),
    ["canReplyToMessage", "canRemoveMessage"],
  ],
  ["a deleted one", member, makeMessage(1, { ...own, deleted: true }), []],
  ["a note of the system", member, makeMessage(1, { ...own, type: "system" }), []],
  ["a reader", ["read"], makeMessage(1), []],
  ["who keeps order", ["read", "delete_message", "pin_message"], makeMessage(1), ["canRemoveMessage", "canPinMessage"]],
])("what may be done: %s", (_name, rights, message, expected) => {
  expect(getAllowed(rights, message)).toEqual(expected);
});
