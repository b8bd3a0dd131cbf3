/*
 * Checks how records are completed from their ids and how partner, membership and supported events
 * are read from the result. The lookup cases build their chats with `withChatDefaults`, so they
 * depend on its derived fields too.
 */
import { describe, expect, it } from "vitest";
import {
  getChatPartnerGuid,
  isChatMember,
  normalizePrivateChatRecord,
  supportsInlineSuggest,
  withChatDefaults,
} from "./chat-model.ts";
import { makeRelations } from "./chat-relations.ts";
import { ChatRole, defaultPrivateChatRightsMask } from "./chat-rights.ts";

describe("chat record", () => {
  it("lets the id decide what a chat is", () => {
    // The record claims to be a private chat and a thread, but the prefix "g.3." makes it a group
    // in namespace 3.
    const chat = withChatDefaults({ chat_id: "g.3.x", private: true, threadData: { chatId: "y", timestamp: 1 } });
    expect(chat).toMatchObject({ private: false, namespace: 3, channel: false, members_count: 0 });
    expect(chat.threadData).toBeUndefined();
    expect(withChatDefaults({ chat_id: "t.5.g.3.x" }).threadData).toEqual({ chatId: "g.3.x", timestamp: 5 });
    // For a channel the one listed member is not taken as the count, which stays unknown.
    expect(withChatDefaults({ chat_id: "c.3.x", members: ["a"] }).members_count).toBeUndefined();
    expect(withChatDefaults({ chat_id: "a_a" }).members).toEqual(["a", "a"]);
  });

  it("gives private chats from the registry their default rights and their partner", () => {
    const partner = { guid: "bot", is_robot: true, robot_info: { is_support: true } };
    expect(normalizePrivateChatRecord({ chat_id: "bot_me", version: 4 }, partner)).toMatchObject({
      members: ["bot", "me"],
      members_count: 2,
      relations: { rights: defaultPrivateChatRightsMask, version: 4 },
      is_robot: true,
      is_support: true,
      partner_guid: "bot",
    });
    // "read" is third in the order of rights, at bit 2, hence 1 << 2 = 4.
    expect(normalizePrivateChatRecord({ chat_id: "ann_me", rights: ["read"] }).relations.rights).toBe(4);
  });

  // From the top: the other guid is the partner; a chat between two others has none; a single
  // member is returned as it is; `partner_guid` is ignored for a group but used for a business
  // chat.
  it.each([
    { chat: { chat_id: "ann_me" }, partner: "ann" },
    { chat: { chat_id: "ann_bob" }, partner: undefined },
    { chat: { chat_id: "ann_me", members: ["ann"] }, partner: "ann" },
    { chat: { chat_id: "g.0.x", partner_guid: "ann" }, partner: undefined },
    { chat: { chat_id: "b.0.x", partner_guid: "shop" }, partner: "shop" },
  ])("finds partner $partner of $chat", ({ chat, partner }) => {
    expect(getChatPartnerGuid(withChatDefaults(chat), "me")).toBe(partner);
  });

  it("counts as member who has a role and has not gone", () => {
    const parent = (role?: number) => withChatDefaults({ chat_id: "g.0.x", relations: makeRelations(0, 1, role) });
    const thread = withChatDefaults({ chat_id: "t.5.g.0.x", relations: makeRelations(0, 1, ChatRole.MEMBER) });
    // Role 0 (subscriber) and -1 (a role of unknown name) count as membership, so the role must
    // not be tested for truthiness.
    expect([undefined, ChatRole.GONE, ChatRole.SUBSCRIBER, -1].map(role => isChatMember(parent(role)))).toEqual([
      false,
      false,
      true,
      true,
    ]);
    expect(isChatMember(thread, parent(ChatRole.MEMBER))).toBe(true);
    expect(isChatMember(thread, parent(ChatRole.GONE))).toBe(false);
  });

  it("reads supported events bit by bit", () => {
    const bot = (types: number) => withChatDefaults({ chat_id: "bot_me", supported_events: { types, version: 1 } });
    // Inline suggest is bit 3: 8 has it, 7 sets bits 0 to 2, and 0 sets none.
    expect([8, 7, 0].map(types => supportsInlineSuggest(bot(types)))).toEqual([true, false, false]);
    expect(supportsInlineSuggest(withChatDefaults({ chat_id: "bot_me" }))).toBe(false);
  });
});
