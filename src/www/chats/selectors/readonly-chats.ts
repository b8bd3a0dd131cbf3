/*
 * Decides from experiment flags whether writing in a chat is closed. getReadonlyConfig turns the
 * flag texts into sets and recomputes them only when the user id or a flag changes. isChatReadonly
 * checks a chat against those sets and falls back to the default. A thread is judged by the chat
 * it belongs to.
 */
import { createSelector } from "reselect";
import { safeJsonParse } from "#shared/values/values.ts";
import { decodeThreadId, isThreadId, makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { isRobotChat } from "#www/chats/model/chat-model.ts";
import { restrictionConfigValidator } from "#www/chats/model/restriction-config-validator.ts";
import { getRawExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { getChat } from "./chat-selectors.ts";

interface ChatList {
  robots?: string[];
  ns?: number[];
}

interface RestrictionConfig {
  default?: "enabled" | "disabled";
  enabled?: ChatList;
  disabled?: ChatList;
}

interface ChatSet {
  /** Ids of private chats with bots. */
  robots: ReadonlySet<string>;
  ns: ReadonlySet<number>;
}

/** "enabled" means that nobody may write. */
export interface ReadonlyConfig {
  default?: "enabled" | "disabled" | undefined;
  enabled?: ChatSet | undefined;
  disabled?: ChatSet | undefined;
}

const allReadonly: ReadonlyConfig = { default: "enabled" };

export const getReadonlyConfig = createSelector(
  [
    (state: RootState) => state.authId,
    (state: RootState) => getRawExperimentFlag(state, "readonlyConfig"),
    (state: RootState) => getRawExperimentFlag(state, "readOnly"),
  ],
  (authId, configText, readOnly): ReadonlyConfig | undefined => {
    // This flag outranks the JSON one: any non-empty text but "0" closes every chat, with no lists
    // to make exceptions.
    if (readOnly && readOnly !== "0") {
      return allReadonly;
    }
    // Quotes may come as HTML entities, which JSON cannot parse until they are turned back. The
    // user id is needed below to make the private chat ids.
    const config = configText && authId ? safeJsonParse(configText.replaceAll("&quot;", '"')) : undefined;
    if (!restrictionConfigValidator.validate(config)) {
      return undefined;
    }
    const { default: byDefault, enabled, disabled } = config as RestrictionConfig;
    const toSet = (list: ChatList | undefined): ChatSet | undefined =>
      list && {
        robots: new Set(list.robots?.map(guid => makePrivateChatId(authId, guid))),
        ns: new Set(list.ns),
      };
    return { default: byDefault, enabled: toSet(enabled), disabled: toSet(disabled) };
  },
);

export const isReadonlyByDefault = (state: RootState): boolean => getReadonlyConfig(state)?.default === "enabled";

export function isChatReadonly(state: RootState, chatId: string): boolean {
  const config = getReadonlyConfig(state);
  if (!config) {
    return false;
  }
  const ownerId = isThreadId(chatId) ? decodeThreadId(chatId)?.chatId : chatId;
  // A thread id that yields no chat counts as readonly, whatever the default says.
  if (!ownerId) {
    return true;
  }
  const chat = getChat(state, ownerId);
  // Bot chats are matched by id only and other chats by namespace only. A chat that is not in the
  // store is on no list.
  const isListed = (list: ChatSet | undefined) =>
    !!chat &&
    !!list &&
    (isRobotChat(chat) ? list.robots.has(ownerId) : !!chat.namespace && list.ns.has(chat.namespace));
  // This list is asked first, so a chat on both lists is readonly. With the default "enabled" and
  // namespace 5 under `disabled`, chats of namespace 5 stay writable and those of namespace 6 do
  // not.
  if (isListed(config.enabled)) {
    return true;
  }
  return !isListed(config.disabled) && isReadonlyByDefault(state);
}
