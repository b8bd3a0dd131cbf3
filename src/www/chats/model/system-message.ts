/*
 * Finds out which kind of system message a record holds and calls the one handler for it,
 * returning what that handler returns. The fields are tested in a fixed order and the first match
 * ends the search, so a record with several kinds filled still reaches one handler. Generic texts
 * are first resolved to the interface language where the catalogue has the key. Anything that
 * matches nothing goes to `unknown`, so callers get a result for every message.
 */
import { hasLocaleKey, i18n } from "#shared/i18n/i18n.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isSystemMessage } from "./message-kinds.ts";
import type { MessageRecord } from "./message-record.ts";
import type { SystemMessageContent } from "./system-message-content.ts";

/**
 * Takes undefined off the field's type, since a handler runs only once its field has been found.
 */
type Value<Kind extends keyof SystemMessageContent> = NonNullable<SystemMessageContent[Kind]>;

/**
 * No handler is optional, so adding a kind here makes every caller that lacks it fail to compile.
 */
export interface SystemMessageHandlers<Result> {
  left(value: true, message: MessageRecord): Result;
  joined(value: true, message: MessageRecord): Result;
  joinedByLink(value: true, message: MessageRecord): Result;
  created(value: Value<"created">, message: MessageRecord): Result;
  membersChanged(value: Value<"members_changed">, message: MessageRecord): Result;
  callInfo(value: Value<"call_info">, message: MessageRecord): Result;
  genericMessageText(text: string, message: MessageRecord): Result;
  infoChanged(value: Value<"info_changed">, message: MessageRecord): Result;
  meetingStarted(): Result;
  meetingEnded(): Result;
  meetingInfo(value: Value<"meeting_info">): Result;
  unknown(message: MessageRecord): Result;
}

/** The backend names texts of newer catalogues too; their plain text is shown then. */
function getGenericText({ generic_message_loc_key: locKey, generic_message_text = "" }: SystemMessageContent): string {
  if (!locKey) {
    return generic_message_text;
  }
  // The key comes from the backend, so it is looked up before use; an unfamiliar one is logged at
  // info level and the plain text, or an empty string, is shown.
  if (hasLocaleKey(locKey)) {
    return i18n(locKey);
  }
  logAppError(new Error("Invalid LocKey in generic message"), {
    source: "backend",
    level: "info",
    additional: { locKey },
  });
  return generic_message_text;
}

export function matchSystemMessage<Result>(message: MessageRecord, handlers: SystemMessageHandlers<Result>): Result {
  const data = message.data ?? {};
  // Kinds read from `system` count only in true system messages, because this is empty for others.
  // Those read from `data`, such as `left` or `call_info`, are matched in a message of any kind.
  const system = isSystemMessage(message) ? data : {};
  if (data.left) return handlers.left(data.left, message);
  if (system.joined) return handlers.joined(system.joined, message);
  if (system.joined_by_link) return handlers.joinedByLink(system.joined_by_link, message);
  if (system.created) return handlers.created(system.created, message);
  if (data.members_changed) return handlers.membersChanged(data.members_changed, message);
  if (data.call_info) return handlers.callInfo(data.call_info, message);
  // Compared with undefined so that an empty text still counts as generic; a key without the text
  // field does not match.
  if (system.generic_message_text !== undefined) return handlers.genericMessageText(getGenericText(system), message);
  if (system.info_changed) return handlers.infoChanged(system.info_changed, message);
  if (data.meeting_started_id) return handlers.meetingStarted();
  if (system.meeting_ended_id) return handlers.meetingEnded();
  if (data.meeting_info) return handlers.meetingInfo(data.meeting_info);
  return handlers.unknown(message);
}
