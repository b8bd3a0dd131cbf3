/*
 * Derives from the store what the bar above the composer shows, or undefined when there is nothing
 * to show. The compose state of the chat is tried in order: a shared asset, then messages that are
 * edited, forwarded or answered, and last the preview of a link. All cases yield the same shape,
 * so the bar needs no knowledge of the mode.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { AvatarSize } from "#www/chats/model/avatar-url.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getSharedFileInfo, type SharedMedia } from "#www/chats/model/shared-media.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getMessageAuthorDisplayName, getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { getImageUrl } from "#www/content/files/file-urls.ts";
import { getMessageThumbnailUrl } from "#www/content/files/message-files.ts";
import { describeUrlPreview } from "#www/content/link-previews/describe-url-preview.ts";
import { getUrlPreview } from "#www/content/link-previews/load-url-preview.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import type { RootState } from "#www/state/types.ts";
import type { IconId } from "#www/uikit/kit/icon/sprite-icon.tsx";

export interface ComposeQuote {
  readonly icon: IconId;
  readonly title: string;
  readonly description: string;
  /** Read out as what the bar is. */
  readonly roleDescription: string;
  /** Where it leads; nothing for several messages. */
  readonly messageKey?: MessageKey | undefined;
  /** The link in the text that this is the preview of. */
  readonly url?: string | undefined;
  /**
   * Set for a link, a shared asset, or a single edited or forwarded message; an answer shows no
   * image.
   */
  readonly image?: string | undefined;
  /** The words are somebody's who is answered or passed on. */
  readonly isQuotation: boolean;
  /**
   * True only for a single message; for several it stays false even if one of them was deleted.
   */
  readonly isDeleted: boolean;
  readonly quoteFragment?: string | undefined;
}

type QuotingMode = typeof ComposeMode.EDIT | typeof ComposeMode.FORWARD | typeof ComposeMode.QUOTE;

/**
 * Typed as a full record, so a mode added to QuotingMode must get its look here to compile.
 */
const looks: Record<QuotingMode, { icon: IconId; roleKey: string }> = {
  [ComposeMode.EDIT]: { icon: "edit-outline", roleKey: "chat.a11y.editted_message" },
  [ComposeMode.FORWARD]: { icon: "forward-outline", roleKey: "chat.a11y.forwarding_messages" },
  [ComposeMode.QUOTE]: { icon: "reply-outline", roleKey: "chat.a11y.reply_to" },
};

/**
 * The keys of the table decide, which keeps this guard and the looks in step.
 */
const isQuoting = (mode: ComposeMode): mode is QuotingMode => mode in looks;

function getLinkQuote(state: RootState, chatId: string): ComposeQuote | undefined {
  const { preview: url, urlPreviewDisabled } = state.compose.get(chatId) ?? {};
  // Undefined without a link, with the preview turned off, or while the store has no answer for
  // the link.
  const answer = url && !urlPreviewDisabled && getUrlPreview(state, url);
  if (!answer) return undefined;
  // Missing parts fall back to the header: an answer with only a header shows it as both title and
  // description.
  const { header, title = header, description = header, image } = describeUrlPreview(url, answer, state.users);
  return {
    icon: "link-outline",
    title,
    description,
    roleDescription: i18n("chat.a11y.url_preview"),
    url,
    image: image?.src,
    isQuotation: false,
    isDeleted: false,
  };
}

function getSharedMediaQuote(media: SharedMedia): ComposeQuote {
  return {
    icon: "forward-outline",
    title: i18n("common.forward"),
    description: getSharedFileInfo(media).name,
    roleDescription: i18n("chat.a11y.forwarding_messages"),
    image: media.image && getImageUrl(appConfig, media.image, AvatarSize.SMALL),
    isQuotation: false,
    isDeleted: false,
  };
}

/** What the message being written refers to: the one that is edited or answered, or those that go with it. */
export function getComposeQuote(state: RootState, chatId: string): ComposeQuote | undefined {
  const compose = state.compose.get(chatId);
  const { mode = ComposeMode.NEW, messagesKeys = [], selectionForQuote, sharedAsset } = compose ?? {};
  if (mode === ComposeMode.SHARE && sharedAsset) return getSharedMediaQuote(sharedAsset);
  const [firstKey, ...otherKeys] = messagesKeys;
  // Reached in new-message mode, but also when sharing has no asset or a quoting mode has no keys.
  if (!isQuoting(mode) || !firstKey) return getLinkQuote(state, chatId);
  const { icon, roleKey } = looks[mode];
  const roleDescription = i18n(roleKey);
  if (otherKeys.length > 0) {
    // Counts all keys, the first included: one first key and two others give 3.
    const title = i18n("chat.plural_messages", undefined, messagesKeys.length);
    return { icon, title, description: "", roleDescription, isQuotation: true, isDeleted: false };
  }
  // May be undefined while the message is not loaded; the quote is still returned, with an empty
  // title when not editing and a loading text unless a selection gives the words.
  const message = getMessage(state, firstKey);
  const isEdit = mode === ComposeMode.EDIT;
  return {
    icon,
    title: isEdit ? roleDescription : message ? getMessageAuthorDisplayName(state, message) : "",
    description: selectionForQuote?.plain ?? (message ? getMessagePlainText(state, message) : i18n("common.loading")),
    roleDescription,
    messageKey: firstKey,
    image: message && mode !== ComposeMode.QUOTE ? getMessageThumbnailUrl(message) : undefined,
    isQuotation: !isEdit,
    isDeleted: !!message?.deleted,
    quoteFragment: selectionForQuote?.md,
  };
}
