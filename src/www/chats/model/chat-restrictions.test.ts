/*
 * Checks how a feature's restrictions are resolved for a person, a bot, a group and a channel. The
 * table's cases share one configuration, so a differing result comes from the chat or the options.
 */
import { describe, expect, it } from "vitest";
import type { ChatRestrictions } from "#config/backend-config-defaults.ts";
import { isEnabledForChatConfig, isEnabledForChatSimple, type RestrictionChat } from "./chat-restrictions.ts";

const person: RestrictionChat = { private: true, is_robot: false, partner_guid: "ann" };
const bot: RestrictionChat = { private: true, is_robot: true, partner_guid: "bot" };
const group = (namespace?: number): RestrictionChat => ({ private: false, channel: false, namespace });
const channel = (namespace?: number): RestrictionChat => ({ private: false, channel: true, namespace });

describe("chat restrictions", () => {
  const voice: ChatRestrictions = {
    private: "enabled",
    enabled: { groupsNS: [0, 17], channelsNS: [5] },
    disabled: { groupsNS: [17] },
    managed_by_client: { robots: "enabled", groupsNS: [1] },
    default: "disabled",
  };
  // The lists answer for what `managed_by_client` names: the bot is found by its `partner_guid`,
  // the group by its namespace.
  const lists = { enableVoiceMessagesForBots: new Set(["bot"]), enableVoiceMessagesInNS: new Set([1]) };
  const empty = { enableVoiceMessagesForBots: new Set<string>(), enableVoiceMessagesInNS: new Set<number>() };

  // Disabling beats enabling for namespace 17, and a bot off the list is refused although private
  // chats are enabled. Namespace 0 is a real namespace, unlike a missing one, which ends at the
  // default. A list that is not passed counts like an empty one.
  it.each([
    { name: "a person", chat: person, options: empty, expected: true },
    { name: "a bot on the list", chat: bot, options: lists, expected: true },
    { name: "a bot off the list", chat: bot, options: empty, expected: false },
    { name: "a bot without any list", chat: bot, options: {}, expected: false },
    { name: "a managed namespace on the list", chat: group(1), options: lists, expected: true },
    { name: "a managed namespace off the list", chat: group(1), options: empty, expected: false },
    { name: "namespace 0", chat: group(0), options: empty, expected: true },
    { name: "a namespace both on and off", chat: group(17), options: empty, expected: false },
    { name: "a channel's own list", chat: channel(5), options: empty, expected: true },
    { name: "a group without namespace", chat: group(), options: empty, expected: false },
    {
      name: "anything while restrictions are ignored",
      chat: group(),
      options: { ignoreRestrictions: true },
      expected: true,
    },
  ])("decides for $name: $expected", ({ chat, options, expected }) => {
    expect(isEnabledForChatConfig(chat, voice, options)).toBe(expected);
  });

  it("lets the internal edition replace the default, but not in the simple form", () => {
    const restrictions = { default: "disabled", team: "enabled", channels: "enabled" } as const;
    // `team` takes the place of `default` when `isTeam` is set; the same group without it stays
    // disabled.
    expect(isEnabledForChatConfig(group(), restrictions, { isTeam: true })).toBe(true);
    expect(isEnabledForChatConfig(group(), restrictions)).toBe(false);
    expect(isEnabledForChatConfig(channel(), restrictions)).toBe(true);
    // The simple form refuses the very channel that the full form has just allowed through
    // `channels`.
    expect(isEnabledForChatSimple(channel(), restrictions)).toBe(false);
  });
});
