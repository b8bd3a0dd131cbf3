/*
 * Checks which chats are offered as forward targets, against a real store filled through one
 * shared update. The store holds a group, a private chat, the user's saved messages and a channel
 * with only the read right, so each expected list shows which rule keeps a chat in or out.
 */
import { expect, test } from "vitest";
import { rightsToMask } from "#www/chats/model/chat-rights.ts";
import type { MessageContentKind } from "#www/chats/model/message-content.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { getKnownTargets } from "./forward-targets.ts";

/**
 * The guids are sorted before joining, so the id does not depend on which of the two is named
 * first.
 */
const privateId = [friend, me].sort().join("_");
const savedId = `${me}_${me}`;
const readOnlyId = "c.0.news";

test("offers the chats where one may write and such content is taken", () => {
  const store = createAppStore({ authId: me });
  const relations = { rights: rightsToMask(["read", "write"]), version: 1, role: 1 };
  const chats = [groupId, privateId, savedId, readOnlyId].map(chatId =>
    makeChat(chatId, {
      private: chatId.includes("_"),
      channel: chatId === readOnlyId,
      relations: chatId === readOnlyId ? { ...relations, rights: rightsToMask(["read"]) } : relations,
    }),
  );
  // The number given to makeMessage falls from 9 for the group to 6 for the channel, and the
  // expected ids stand in that same order.
  const histories = chats.map(({ chat_id: chatId }, index) =>
    makeHistory(chatId, [makeMessage(9 - index, { chatId })]),
  );
  const users = [me, friend].map(guid => ({ guid, display_name: guid, version: 1 }));
  store.dispatch(sharedActions.updateHistory({ chats, histories, users, authId: me }));
  const getIds = (kind: MessageContentKind, options?: Parameters<typeof getKnownTargets>[2]) =>
    getKnownTargets(store.getState(), new Set([kind]), options).map(({ data }) => data.chat_id);
  expect(getIds("text")).toEqual([groupId, privateId, savedId]);
  expect(getIds("text", { withSavedMessages: false, limit: 1 })).toEqual([groupId]);
  // The private chat and the saved messages are writable, yet drop out here: the kind of content
  // decides, not the rights.
  expect(getIds("poll")).toEqual([groupId]);
});
