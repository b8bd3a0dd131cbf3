import { i18n } from "#shared/i18n/i18n.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getUserDisplayName, type NamedUser } from "#www/chats/model/user-names.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import type { PagePreview, UrlPreviewAnswer } from "#www/transport/registry/url-preview-answer.ts";

export interface UrlPreviewTexts {
  /** Where the link leads, or what it leads to. */
  readonly header: string;
  readonly title?: string | undefined;
  readonly description?: string | undefined;
  /** The description is what the preview is about, and more of it is shown. */
  readonly isLargeDescription?: boolean | undefined;
  readonly image?: PagePreview["image"];
  /** What a press does when the link stays inside the messenger. */
  readonly actionKey?: string;
}

type KnownUsers = { get(guid: string): NamedUser | undefined };

/** A preview in words. Names that the client knows are newer than those of the preview. */
export function describeUrlPreview(url: string, answer: UrlPreviewAnswer, users: KnownUsers): UrlPreviewTexts {
  const { preview, isLargeDescription, chat, user, message } = answer;
  if (preview) {
    const { title, description, image } = preview;
    return { header: URL.canParse(url) ? new URL(url).host : "", title, description, isLargeDescription, image };
  }
  if (chat) {
    const isChannel = isChannelId(chat.chat_id);
    const { member_count: membersCount = 0 } = chat;
    return {
      header: i18n(isChannel ? "url_preview.channel_name" : "url_preview.chat_name", { membersCount }, membersCount),
      title: chat.name,
      description: chat.description,
      actionKey: isChannel ? "url_preview.go_to_channel" : "url_preview.go_to_chat",
    };
  }
  if (user) {
    const title = getUserDisplayName(users.get(user.guid) ?? user);
    return { header: i18n("url_preview.user"), title, actionKey: "url_preview.go_to_chat" };
  }
  if (!message) return { header: "" };
  const author = isChannelId(message.chat.chat_id) ? undefined : message.user;
  return {
    header: author?.display_name ?? message.chat.name,
    description: formatMessageText(message.text, {
      markup: false,
      mentioned: message.mentioned_users,
      usersFromStore: users,
    }),
    isLargeDescription: true,
    actionKey: "url_preview.go_to_message",
  };
}
