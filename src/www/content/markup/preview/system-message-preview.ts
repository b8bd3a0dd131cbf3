import { i18n } from "#shared/i18n/i18n.ts";
import {
  type CallResultName,
  callResultNames,
  getCallResultText,
  getMeetingResultText,
  getMeetingStatusText,
} from "#www/chats/model/call-texts.ts";
import { isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { getMeetingStatusView } from "#www/chats/model/meeting-status-view.ts";
import { isOwnMessageBy } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMeetingStartedText } from "#www/chats/model/message-texts.ts";
import { matchSystemMessage } from "#www/chats/model/system-message.ts";
import type { MessageAuthor } from "#www/chats/model/user-record.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { getMembersChangedText } from "./members-changed-text.ts";
import type { MessagePreview, PreviewOptions, UsersByGuid } from "./preview-options.ts";

/**
 * The status is a name here, in place of the number that the message carries; it is undefined for
 * a number without a name.
 */
export interface CallInfo {
  callGuid: string;
  status: CallResultName | undefined;
  duration?: number | undefined;
}

/** A call that its own author missed was given up by him. */
export function getCallInfo(message: MessageRecord, currentUserId: string): CallInfo | undefined {
  const info = message.data?.call_info;
  if (!info) return undefined;
  const result = callResultNames[info.status];
  const isGivenUp = result === "missed" && isOwnMessageBy(message, currentUserId);
  // The spread keeps the other fields of the call, and the status behind it replaces the number.
  return { ...info, status: isGivenUp ? "canceled" : result };
}

/**
 * The mentioned users travel with the text only as far as the formatter and are not part of the
 * returned preview.
 */
interface SystemText extends MessagePreview {
  mentioned?: readonly MessageAuthor[];
}

export function getSystemMessagePreview(
  message: MessageRecord,
  users: UsersByGuid,
  currentUserId: string,
  options: PreviewOptions = {},
): MessagePreview {
  const { from, chatId } = message;
  const author = `@${from.guid}`;
  const place = isChannelId(chatId) ? "channel" : "chat";
  // Every sentence gets the author, and the handler's own values are added to it.
  const say = (key: string, params?: Record<string, unknown>): SystemText => ({
    text: i18n(key, { author, ...params }),
  });
  // Three wordings: a channel and a private chat each use the "info_updated" key of their place,
  // and any other chat uses the one for groups.
  const sayUpdated = () =>
    say(place === "chat" && !isPrivateChatId(chatId) ? "chat.info_updated_group" : `${place}.info_updated`);

  // Text and mentions are taken out, so that icons holds just the icon fields, or nothing for most
  // kinds of event.
  const { text, mentioned, ...icons } = matchSystemMessage<SystemText>(message, {
    created: ({ name = "" }) => say(`${place}.info_created`, { name }),
    callInfo: () => ({ text: getCallResultText(getCallInfo(message, currentUserId)?.status) }),
    genericMessageText: generic => ({ text: generic }),
    // Only one change is told, in the order name, description, avatar. An empty name or
    // description counts as no change, so a message with nothing else falls through to the general
    // update.
    infoChanged: ({ name, description, avatar_id }) => {
      if (name) return say("chat.info_changed_name", { name });
      if (description) return say("chat.info_changed_description", { description });
      return avatar_id ? say(`${place}.info_changed_avatar`) : sayUpdated();
    },
    meetingStarted: () => ({ text: getMeetingStartedText(author, options.withMeetingStartedEmoji) }),
    meetingEnded: () => say("meetings.system_message_ended"),
    joined: () => say("chat.info_joined"),
    joinedByLink: () => say("chat.info_joined_by_link"),
    left: () => say("chat.info_left"),
    // This handler brings its own list of mentioned users, as the text names more people than the
    // author.
    membersChanged: change => getMembersChangedText(change, author, options.withGuestsMarker),
    meetingInfo: info => {
      const isOwn = isOwnMessageBy(message, currentUserId);
      // With the flag off the meeting has a text but no icon or status.
      if (!getStaticFlag("enableExtendedMeetingStatus", false))
        return { text: getMeetingResultText(info.reason, isOwn) };
      const { callIcon, status } = getMeetingStatusView(info.reason, isOwn, info.isVideoCall);
      return { text: getMeetingStatusText(info, isOwn), icon: callIcon, iconStatus: status };
    },
    unknown: sayUpdated,
  });
  // The author comes first among the mentioned, since most sentences name him and the store may
  // not know him.
  const formatted = formatMessageText(text, {
    markup: options.markup ?? false,
    mentioned: [from, ...(mentioned ?? [])],
    usersFromStore: users,
  });
  return { ...icons, text: formatted };
}
