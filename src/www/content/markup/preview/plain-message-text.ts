/*
 * Builds the preview of a plain message. Moderation and deletion are settled first, then the
 * content decides the text. Written texts and captions go through the markup formatter, while
 * other user-supplied texts are only escaped when HTML is wanted. A message that only forwards one
 * other message calls back into the same function for the inner text, which is built as plain text
 * and escaped once by the outer call.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { ModerationAction } from "#shared/protocol/wire-enums.ts";
import { escapeHtmlChars } from "#shared/text/html-escaping.ts";
import { matchMessageContent } from "#www/chats/model/match-message-content.ts";
import {
  getForwardedMessages,
  isDeletedMessage,
  isForwardOnly,
  isModeratedHidden,
  isOwnMessageBy,
} from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import {
  getGalleryTextWithTranslation,
  getPollPreviewText,
  getTextWithTranslation,
  getVoicePreviewText,
} from "#www/chats/model/message-texts.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import type { PreviewOptions, UsersByGuid } from "./preview-options.ts";

const framedPicture = "\u{1f5bc}\ufe0f";

/**
 * The first name that is not empty wins: the localized one, the custom one, the stored user's, the
 * one sent with the message, and last a general word.
 */
export function getMessageAuthorName({ from }: MessageRecord, users: UsersByGuid): string {
  const locale = i18n.locale() ?? "";
  // If the author's default locale is the reader's, the localized entry is skipped and the custom
  // name is next. A missing descriptor counts as another locale.
  const isForeignName = from.localization_descriptor?.default !== locale;
  const localized = isForeignName ? from.custom_localization?.[locale]?.display_name : undefined;
  const stored = getUserDisplayName(users.get(from.guid));
  return localized || from.custom_display_name || stored || from.display_name || i18n("chat.user");
}

function getRemovedByModerationText(isMarkup: boolean): string {
  const rules = i18n("chat.moderation.deleted.rules");
  const href = appConfig.get("moderationRulesUrl");
  const link = `<a href="${href}" class="link" target="_blank" rel="noopener noreferrer">${rules}</a>`;
  // The link is HTML and goes out unescaped, so plain text gets only the words of its label.
  return i18n("chat.moderation.deleted.common", { rules: isMarkup ? link : rules });
}

/** What a message that only forwards others says of them. */
export function getForwardedPreview(
  message: MessageRecord,
  users: UsersByGuid,
  currentUserId: string,
  translationLang?: string,
  currentUserGuid?: string,
): { prefix: string; text: string } {
  const [first, ...others] = getForwardedMessages(message);
  // Only a single forwarded message is quoted. Three give others.length 2 and so a count of 3;
  // none gives 0.
  if (!first || others.length > 0) {
    return { prefix: "→", text: i18n("chat.plural_messages", null, first ? others.length + 1 : 0) };
  }
  // Plain text is asked for even if the caller wants HTML, because the caller escapes prefix and
  // text together. With hidden set, a text hidden by moderation does not come out through a
  // forward.
  const options = { hidden: true, markup: false, withPollEmoji: true, translationLang, currentUserGuid };
  return {
    prefix: `→ ${getMessageAuthorName(first, users)}:`,
    text: getPlainMessageText(first, users, currentUserId, options),
  };
}

export function getPlainMessageText(
  message: MessageRecord,
  users: UsersByGuid,
  currentUserId: string,
  options: PreviewOptions = {},
): string {
  const { markup = false, hidden, currentUserGuid = currentUserId } = options;
  // Checked before deletion and content, but only on request: without the option a hidden text is
  // shown.
  if (hidden && isModeratedHidden(message)) return i18n("chat.moderation.hidden");
  if (message.moderationAction === ModerationAction.DELETE) return getRemovedByModerationText(markup);
  if (isDeletedMessage(message)) return i18n("chat.message_deleted");

  // Own messages are shown as they were written, whatever translation was asked for.
  const lang = isOwnMessageBy(message, currentUserGuid) ? undefined : options.translationLang;
  const format = (text: string) =>
    formatMessageText(text, {
      markup,
      withFullMDLink: options.withFullMDLink,
      highlightCode: options.highlightCode,
      isCommandsEnabled: options.isCommandsEnabled,
      isLinksNonCopyable: options.isLinksNonCopyable ?? false,
      mentionSign: "@",
      ownGuid: currentUserGuid,
      mentioned: message.mentions,
      usersFromStore: users,
    });
  // Names, titles and recognised speech are text: where HTML is wanted, nothing in them may become markup.
  const show = (text: string) => (markup ? escapeHtmlChars(text) : text);
  return matchMessageContent(message, {
    text: () => format(getTextWithTranslation(message, lang)),
    image: (_message, { animated }) => (animated ? "GIF" : i18n("common.image")),
    file: () => i18n("common.file"),
    sticker: () => i18n("common.sticker"),
    card: () => i18n("common.card"),
    gallery: () => {
      const caption = getGalleryTextWithTranslation(message, lang);
      // Without a caption HTML output stays empty, while plain text needs a word to stand for the
      // pictures.
      if (!caption) return markup ? "" : i18n("common.gallery");
      return options.withGalleryEmoji ? `${framedPicture} ${format(caption)}` : format(caption);
    },
    voice: () => show(getVoicePreviewText(message, lang)),
    poll: () => show(getPollPreviewText(message, options.withPollEmoji, lang)),
    unknown: () => {
      if (!isForwardOnly(message)) return i18n("chat.message_with_unknown_type");
      // For an own message lang is already undefined, so what it forwards stays untranslated too.
      const { prefix, text } = getForwardedPreview(message, users, currentUserId, lang, currentUserGuid);
      // The author's name is escaped here together with the text: "<b>Ben</b>" becomes
      // "&lt;b&gt;Ben&lt;/b&gt;".
      return show(`${prefix} ${text}`);
    },
  });
}
