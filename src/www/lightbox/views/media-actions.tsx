/*
 * Draws the bar under a picture or video: author and time on one side, and buttons to show it in
 * its chat, forward it or download it on the other. Rights are read from the store for the chat of
 * the item, and a button without its right is not drawn at all. Showing and forwarding are thunks
 * that first close the lightbox and then dispatch the next step.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import { requireLogin } from "#www/chats/commands/registration-gates.ts";
import { isLocalTimestamp } from "#www/chats/model/local-timestamp.ts";
import type { MediaItem } from "#www/chats/model/media-items.ts";
import { getMessageAuthorAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { canDownloadFilesInChat, canShareFromChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getMessageAuthorDisplayName } from "#www/chats/selectors/message-text-selectors.ts";
import { openForwardDialog } from "#www/dialogs/forward/forward-dialog.tsx";
import { formatRelativeDateTime } from "#www/foundations/dates/format-date.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { useFileDownload } from "#www/message-view/content/media/use-file-download.ts";
import { lightboxActions } from "#www/state/slices/lightbox.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import "./media-actions.css";

const block = appBlock("lightbox-actions");

/**
 * The order matters for what is seen: lightbox and dialogs are told to close before the chat moves
 * to the message.
 */
const showInChat =
  ({ chatId, timestamp }: MediaItem): AppThunk =>
  dispatch => {
    // Closed without animation, which makes the transition in Lightbox last 0 ms.
    dispatch(lightboxActions.close({ animateTransition: false }));
    // The lightbox may have been opened above a dialog, which would otherwise still cover the
    // chat.
    modalsManager.closeAllModals();
    dispatch(goToMessage({ chatId, timestamp, align: "top", forceRedirect: true }));
  };

/** What was looked at goes alone, without the words and pictures around it. */
const forwardMedia =
  ({ chatId: srcChatId, ...item }: MediaItem): AppThunk =>
  dispatch => {
    // Happens before the login is asked for, so the lightbox is closed even if the dialog never
    // opens.
    dispatch(lightboxActions.close({ animateTransition: false }));
    // The chat goes along as srcChatId beside the media; whatever is not an image is passed as a
    // file.
    const media = item.type === "image" ? { srcChatId, image: item.media } : { srcChatId, file: item.media };
    // Only handed over here; requireLogin decides when it is called.
    const open = () => openForwardDialog({ media, source: "lightbox_action_panel" });
    dispatch(requireLogin(open, { source: "web_messenger__forward_messages" }));
  };

/**
 * Kept apart so that the download hook runs just for those who may download, as a hook cannot be
 * called under a condition.
 */
function DownloadButton({ item }: { item: MediaItem }) {
  // These ids are the message's own, whereas the rights in MediaActions are checked with the
  // chatId of the item.
  const { chatId, messageId } = item.message;
  // While the progress is running the button is disabled, which keeps a second click from starting
  // the same download again.
  const { progress, download } = useFileDownload(item.media.file_info, { chatId, messageId });
  return (
    <SpriteIconButton
      iconId="download-outline"
      disabled={progress?.status === "progress"}
      onClick={download}
      tabIndex={useGetTabIndex()(1) ?? -1}
      uiLoggerScope="btn_download_image"
    >
      {i18n("common.download")}
    </SpriteIconButton>
  );
}

/** Whose picture it is and since when, and what can be done with it. */
export function MediaActions({ item }: { item: MediaItem }) {
  const dispatch = useAppDispatch();
  const tabIndex = useGetTabIndex()(1) ?? -1;
  // The author and the time shown come from the message. Its timestamp is in microseconds and is
  // divided by 1000 below for Date, which takes milliseconds.
  const { chatId, message } = item;
  const avatar = useAppSelector(state => getMessageAuthorAvatar(state, message));
  const name = useAppSelector(state => getMessageAuthorDisplayName(state, message));
  // Goes by the timestamp of the item, not by that of the message.
  const isSent = !isLocalTimestamp(item.timestamp);
  // An item with a local timestamp cannot be forwarded, whatever the rights in the chat.
  const canForward = useAppSelector(state => isSent && canShareFromChat(state, chatId));
  // Without a file id there is nothing to fetch yet, so the button waits for one.
  const canDownload = useAppSelector(state => !!item.media.file_info.id && canDownloadFilesInChat(state, chatId));
  return (
    <UiLoggerScope name="panel_lightbox_actions">
      <div className={block()}>
        <div className={block("source")}>
          <Avatar {...avatar} size="s" />
          <div>
            <div className={block("name")} dir="auto">
              {name}
            </div>
            <time className={block("time")}>{formatRelativeDateTime(new Date(message.timestamp / 1000))}</time>
          </div>
        </div>
        <SpriteIconButton
          iconId="chat-in-outline"
          onClick={() => dispatch(showInChat(item))}
          tabIndex={tabIndex}
          uiLoggerScope="btn_show_in_chat"
        >
          {i18n("common.show_in_chat")}
        </SpriteIconButton>
        {canForward && (
          <SpriteIconButton
            iconId="forward-outline"
            onClick={() => dispatch(forwardMedia(item))}
            tabIndex={tabIndex}
            uiLoggerScope="btn_forward"
          >
            {i18n("common.forward")}
          </SpriteIconButton>
        )}
        {canDownload && <DownloadButton item={item} />}
      </div>
    </UiLoggerScope>
  );
}
