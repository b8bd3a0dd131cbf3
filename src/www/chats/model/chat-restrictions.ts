/*
 * Decides whether a restricted feature is on for one chat, from a few facts about the chat, a
 * block of the configuration and options of the caller. Both deciding functions are pure and share
 * `isOn` and `isListed`, so a switch or a namespace list is read alike in either. The fuller one
 * runs from the most specific rule to the most general, and the first that applies gives the
 * answer.
 */
import type { ChatRestrictions } from "#config/backend-config-defaults.ts";

type RestrictionSwitch = NonNullable<ChatRestrictions["default"]>;
type NamespaceLists = NonNullable<ChatRestrictions["enabled"]>;

/** What the restrictions look at. */
export interface RestrictionChat {
  private: boolean;
  is_robot?: boolean;
  partner_guid?: string | undefined;
  channel?: boolean;
  namespace?: number | undefined;
  is_business?: boolean;
}

export interface RestrictionOptions {
  ignoreRestrictions?: boolean;
  /** Guids of bots that take voice messages. */
  enableVoiceMessagesForBots?: ReadonlySet<string>;
  enableVoiceMessagesInNS?: ReadonlySet<number>;
  /** The internal edition has a default of its own. */
  isTeam?: boolean;
}

const isOn = (value: RestrictionSwitch | undefined): boolean => value === "enabled";

/**
 * Channels and groups have separate lists, and the one for the other kind is not consulted. A chat
 * without a namespace is never listed, while namespace 0 can be.
 */
function isListed(lists: NamespaceLists | undefined, chat: RestrictionChat): boolean {
  const namespaces = chat.channel ? lists?.channelsNS : lists?.groupsNS;
  return chat.namespace !== undefined && !!namespaces?.includes(chat.namespace);
}

export const isGroupChatConfig = (chat: RestrictionChat): boolean => !chat.private;

export function isEnabledForChatConfig(
  chat: RestrictionChat,
  restrictions: ChatRestrictions,
  options: RestrictionOptions = {},
): boolean {
  // For the internal edition a `team` switch that is set replaces the default, even when it turns
  // the feature off.
  const byDefault = isOn((options.isTeam && restrictions.team) || restrictions.default);
  if (options.ignoreRestrictions) {
    return true;
  }
  const managed = restrictions.managed_by_client;
  if (chat.private && chat.is_robot) {
    if (isOn(managed?.robots) && chat.partner_guid && options.enableVoiceMessagesForBots) {
      return options.enableVoiceMessagesForBots.has(chat.partner_guid);
    }
    return restrictions.robots ? isOn(restrictions.robots) : byDefault;
  }
  if (chat.private) {
    return restrictions.private ? isOn(restrictions.private) : byDefault;
  }
  // A managed namespace is answered here by the caller's set alone, so the lists and switches
  // below cannot change it.
  if (chat.namespace && options.enableVoiceMessagesInNS && managed?.groupsNS?.includes(chat.namespace)) {
    return options.enableVoiceMessagesInNS.has(chat.namespace);
  }
  // Checked before the enabled list, so a namespace in both is off.
  if (isListed(restrictions.disabled, chat)) {
    return false;
  }
  if (isListed(restrictions.enabled, chat)) {
    return true;
  }
  const kind = chat.channel ? restrictions.channels : restrictions.groups;
  return kind ? isOn(kind) : byDefault;
}

/** As above, without the exceptions for bots, kinds and the internal edition. */
export function isEnabledForChatSimple(chat: RestrictionChat, restrictions: ChatRestrictions): boolean {
  if (chat.private) {
    return isOn(restrictions.private ?? restrictions.default);
  }
  return !isListed(restrictions.disabled, chat) && (isListed(restrictions.enabled, chat) || isOn(restrictions.default));
}
