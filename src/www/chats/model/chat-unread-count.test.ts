/*
 * Checks when unread messages count and when a chat is treated as hidden. The cases share one
 * conversation and change one circumstance each: time of hiding, blacklist, role or read position.
 */
import { describe, expect, it } from "vitest";
import { withChatDefaults } from "./chat-model.ts";
import { makeRelations } from "./chat-relations.ts";
import { ChatRole } from "./chat-rights.ts";
import { getChatUnreadCount, isPrivateChatHidden } from "./chat-unread-count.ts";

const user = { guid: "me" };
/**
 * Messages 7, 8 and 9 are unread, hence the 3 expected below.
 */
const conversation = { chat_id: "ann_me", last_seqno: 9, last_seen_by_me_seqno: 6, last_timestamp: 100 };
const chat = withChatDefaults({ chat_id: "ann_me" });
const group = (role: number) => withChatDefaults({ chat_id: "g.0.x", relations: makeRelations(0, 1, role) });

describe("unread messages of a chat", () => {
  // The last message is at 100, so hiding at 99 is already outdated while hiding at exactly 100
  // still holds.
  it.each([
    { name: "an open private chat", query: { chat }, expected: 3 },
    {
      name: "a chat that was hidden before its last message",
      query: { chat, hiddenPrivateChats: { ann: 99 } },
      expected: 3,
    },
    { name: "a hidden chat", query: { chat, hiddenPrivateChats: { ann: 100 } }, expected: 0 },
    { name: "a blocked user", query: { chat, blacklist: ["ann"] }, expected: 0 },
    { name: "a group of the user", query: { chat: group(ChatRole.MEMBER) }, expected: 3 },
    { name: "a group that the user left", query: { chat: group(ChatRole.GONE) }, expected: 0 },
  ])("counts $expected in $name", ({ query, expected }) => {
    expect(getChatUnreadCount({ user, conversation, ...query })).toBe(expected);
  });

  it("is never below zero and never hides groups", () => {
    // Read position 12 is ahead of message 9, and the difference of -3 must come out as 0.
    expect(getChatUnreadCount({ user, chat, conversation: { ...conversation, last_seen_by_me_seqno: 12 } })).toBe(0);
    // The group's own id is on the blacklist, yet only partners of private chats are looked up
    // there.
    const blacklist = ["x", "g.0.x"];
    expect(isPrivateChatHidden({ chat: group(1), authId: "me", lastTimestamp: 0, blacklist })).toBe(false);
  });
});
