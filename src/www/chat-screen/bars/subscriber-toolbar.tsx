/*
 * Shows a row with a mute switch and, where the chat has an invite link, a button that shares the
 * channel. Both buttons read their state from the store and dispatch commands, so the row redraws
 * when the store changes. One ref on the row serves the responsive paddings and the autofocus
 * alike.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { setChatMuted } from "#www/chats/commands/mute-chat.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { isChatMutedById } from "#www/chats/selectors/conversation-selectors.ts";
import { getChatInviteLink } from "#www/chats/selectors/invite-link.ts";
import { shareChannel } from "#www/dialogs/forward/forward-dialog.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { useAutofocus } from "#www/uikit/services/focus/autofocus.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useResponsiveCssProps } from "#www/uikit/services/layout/use-responsive-css-props.ts";
import "./subscriber-toolbar.css";

const block = appBlock("subscriber-toolbar");

/** Whoever may only read a channel has this in place of the composer. */
export function SubscriberToolbar({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const isMuted = useAppSelector(state => isChatMutedById(state, chatId));
  // Reduced to a yes or no inside the selector, so a change of the link's text alone causes no new
  // render.
  const hasLink = useAppSelector(state => getChatInviteLink(getChat(state, chatId)) !== "");
  const getTabIndex = useGetTabIndex();
  // The mute label changes its words with this flag, and the width of the row changes with them,
  // so the flag is part of what the paddings depend on.
  const { ref } = useResponsiveCssProps<HTMLDivElement>({ paddings: 16, hash: isMuted });
  useAutofocus({ focusRef: ref, focusToContainer: true });
  // The label names what a click will do, not how things are: a muted chat reads "unmute", and the
  // click then sends false, the opposite of isMuted.
  const muteText = i18n(isMuted ? "common.unmute" : "common.mute");
  const shareText = i18n("common.forward_channel");
  return (
    <div ref={ref} className={block()} role="toolbar">
      {hasLink && (
        <SpriteIconButton
          iconId="forward-outline"
          ARIALabel={shareText}
          notResponsive
          tabIndex={getTabIndex(TabIndexSlot.FORWARD)}
          onClick={() => dispatch(shareChannel(chatId))}
          uiLoggerScope="btn_forward_channel"
        >
          {shareText}
        </SpriteIconButton>
      )}
      <SpriteIconButton
        iconId={isMuted ? "notification-outline" : "notification-off-outline"}
        ARIALabel={muteText}
        tabIndex={getTabIndex(TabIndexSlot.MUTE)}
        onClick={() => void dispatch(setChatMuted(chatId, !isMuted))}
        uiLoggerScope="btn_mute"
      >
        {muteText}
      </SpriteIconButton>
    </div>
  );
}
