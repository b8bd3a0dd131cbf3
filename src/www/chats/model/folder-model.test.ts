/*
 * Runs folder rules from the raw record through `makeFolderMeta` to `matchesFolder`, so resolving
 * the types and matching a chat are tested together. Each row overrides a few lists of an
 * otherwise empty folder.
 */
import { describe, expect, it } from "vitest";
import { withChatDefaults } from "./chat-model.ts";
import { makeFolderMeta, matchesFolder } from "./folder-model.ts";

const type = (fields: { chat_type?: number[]; ns?: number[] }) => ({
  name: "",
  i18n_key: "",
  avatar_id: "",
  ...fields,
});
/**
 * The numbers are those of `ChatFilterType`; the bot type takes both bots (2) and support (6),
 * which is why the support robot below matches it.
 */
const types = {
  private: type({ chat_type: [0] }),
  bot: type({ chat_type: [2, 6] }),
  unread: type({ chat_type: [3] }),
  ns: type({ ns: [22] }),
};
const folder = {
  id: "f",
  name: "f",
  included_chat_ids: [],
  included_type_ids: [],
  excluded_chat_ids: [],
  excluded_type_ids: [],
  pinned_chat_ids: [],
};

describe("folders", () => {
  // The rows also fix precedence: an excluded type beats an included one, a chat included by id
  // beats an excluded type, and an excluded id beats an included type. The id "gone" has no type
  // and matches nothing.
  it.each([
    { rules: { included_type_ids: ["private"] }, chat: { chat_id: "a_b" }, expected: true },
    { rules: { included_type_ids: ["private"] }, chat: { chat_id: "a_b", is_robot: true }, expected: false },
    {
      rules: { included_type_ids: ["bot"] },
      chat: { chat_id: "a_b", is_robot: true, is_support: true },
      expected: true,
    },
    { rules: { included_type_ids: ["ns"] }, chat: { chat_id: "g.22.x" }, expected: true },
    { rules: { included_type_ids: ["unread"] }, chat: { chat_id: "g.1.x" }, expected: true },
    {
      rules: { included_type_ids: ["unread"], excluded_type_ids: ["private"] },
      chat: { chat_id: "a_b" },
      expected: false,
    },
    { rules: { included_chat_ids: ["a_b"], excluded_type_ids: ["private"] }, chat: { chat_id: "a_b" }, expected: true },
    {
      rules: { included_type_ids: ["private"], excluded_chat_ids: ["a_b"] },
      chat: { chat_id: "a_b" },
      expected: false,
    },
    { rules: { included_type_ids: ["gone"] }, chat: { chat_id: "a_b" }, expected: false },
  ])("$rules with $chat: $expected", ({ rules, chat, expected }) => {
    const meta = makeFolderMeta({ ...folder, ...rules }, types);
    // Every chat is unread, which lets the type "unread" match any of them.
    const input = { chat: withChatDefaults(chat), meta, isChatRead: false, isChatMuted: false, hasMention: false };
    expect(matchesFolder(input)).toBe(expected);
  });
});
