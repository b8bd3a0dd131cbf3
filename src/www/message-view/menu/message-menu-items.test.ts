/*
 * Checks which actions the menu offers for different kinds of messages, in a group where the user
 * may read and write. Each case builds a real store, compares the groups, then selects a message
 * in the same store and compares again. The second pass covers the rule that most menus shrink to
 * one action while a selection is going on.
 */
import { expect, test } from "vitest";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import { rightsToMask } from "#www/chats/model/chat-rights.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import { groupId, makeChat, makeLocalMessage, makeMessage, me } from "#www/state/test-support/records.ts";
import { buildMessageMenuActions } from "./message-menu-items.ts";

const image = (id: string) => ({
  file_info: { id, name: `${id}.png`, size: 1, source: FileSource.STOVRA },
  width: 9,
  height: 9,
});
/**
 * Two pictures are needed here: with a single one the file would be found even without a gallery
 * index, and the case beside the pictures would offer file actions.
 */
const pictures = makeMessage(1, { data: { gallery: { items: [image("a"), image("b")] } } });
const call = makeMessage(1, { type: "system", data: { call_info: { callGuid: "1", status: 1 } } });
/**
 * The carrier has no data of its own, so its file can only be found through the forwarded message
 * named in the meta.
 */
const passedOn = makeMessage(1, { data: undefined, forwarded: [pictures] });

/**
 * One string stands for one group, its actions joined by spaces in the order shown. Groups left
 * without actions do not appear.
 */
const forMember = ["REPLY FORWARD FORWARD_TO_SAVED", "COPY_TEXT SELECT", "REPORT"];

test.each<[string, MessageRecord, MessageMenuMeta, string[]]>([
  ["another's message", makeMessage(1), {}, forMember],
  [
    "a link in it",
    makeMessage(1),
    { url: "https://messenger.test/" },
    ["REPLY FORWARD FORWARD_TO_SAVED", "COPY_URL SELECT", "REPORT"],
  ],
  ["one that was not sent yet", makeLocalMessage(1), {}, ["COPY_TEXT SELECT", "REMOVE"]],
  ["one for these eyes only", makeMessage(1, { isEphemeral: true }), {}, ["COPY_TEXT"]],
  ["a call", call, { hasSelectedText: true }, ["COPY_CALL_GUID"]],
  ["beside the pictures", pictures, {}, ["REPLY FORWARD FORWARD_TO_SAVED", "SELECT", "REPORT"]],
  [
    "one of the pictures, passed on",
    passedOn,
    { galleryIndex: 1, forwarded: pictures },
    ["REPLY FORWARD FORWARD_TO_SAVED", "SELECT", "FILE_ACTIONS", "REPORT"],
  ],
])("offers what can be done with %s", (_name, message, meta, expected) => {
  const store = createAppStore({ authId: me });
  const chat = makeChat(groupId, { relations: { rights: rightsToMask(["read", "write"]), version: 1 } });
  store.dispatch(sharedActions.updateHistory({ chats: [chat], authId: me }));
  // A function rather than a value, so that the second call sees the store after the selection has
  // changed.
  const getGroups = () => buildMessageMenuActions(store.getState(), message, meta).map(group => group.join(" "));
  expect(getGroups()).toEqual(expected);

  store.dispatch(selectionActions.toggle({ chatId: groupId, timestamp: 7000 }));
  // Among these cases a single expected group marks the ephemeral message and the call. Their
  // groups are picked before selection mode is looked at, so they stay the same, while the others
  // shrink to SELECT.
  const isFixed = expected.length === 1;
  expect(getGroups(), "while others are selected").toEqual(isFixed ? expected : ["SELECT"]);
});
