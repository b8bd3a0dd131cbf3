/*
 * Chooses what stands at the foot of a chat. `bottomState` reduces the store to a few values, and
 * `ChatBottom` checks them in a fixed order where the first match wins, with the composer as the
 * last resort. The join and unblock buttons share `ActionButton`, which puts them in the
 * composer's place and handles focus.
 */
import { useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { DoNotDisturbBar } from "#www/chat-screen/bars/do-not-disturb-bar.tsx";
import { SubscriberToolbar } from "#www/chat-screen/bars/subscriber-toolbar.tsx";
import { ComposeContainer } from "#www/chat-screen/composer/compose-container.tsx";
import { SelectedMessagesPanel } from "#www/chat-screen/selection/selected-messages-panel.tsx";
import { getJoinRequestKey, joinChatWithLogin } from "#www/chats/commands/join-chat.ts";
import { blockRequestKey, updateBlockedUsers } from "#www/chats/commands/user-commands.ts";
import { isChannelId, isThreadId } from "#www/chats/model/chat-id.ts";
import { isDeletedAccount } from "#www/chats/model/user-model.ts";
import { isAccountBlocked } from "#www/chats/selectors/chat-approval.ts";
import { canJoinChat, canWriteInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat, isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { getPartnerUser } from "#www/chats/selectors/partner-selectors.ts";
import { isChatReadonly } from "#www/chats/selectors/readonly-chats.ts";
import { isCurrentUserAnonymous } from "#www/chats/selectors/user-selectors.ts";
import { isSelectingIn } from "#www/message-view/selection/message-selection.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { Button, type ButtonProps } from "#www/uikit/kit/button/button.tsx";
import { useAutofocus } from "#www/uikit/services/focus/autofocus.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";

/** Somebody who only looks into a chat may join it first. */
function getJoinHash(state: RootState, chatId: string): string | undefined {
  // All three must hold: it is no thread, one is not subscribed yet, and joining is allowed. Even
  // then the result is undefined if the chat has no invite hash, and the bottom moves on to its
  // next case.
  const mayJoin = !isThreadId(chatId) && !isChatSubscribed(state, chatId) && canJoinChat(state, chatId);
  return mayJoin ? getChat(state, chatId)?.invite_hash : undefined;
}

/**
 * Kept flat because the hook compares it shallowly: a nested object built here would differ each
 * time and cause needless renders. A readonly chat cannot be written in, whatever the rights say.
 */
const bottomState = (state: RootState, chatId: string) => ({
  isSelecting: isSelectingIn(state, chatId),
  joinHash: getJoinHash(state, chatId),
  isPartnerGone: isDeletedAccount(getPartnerUser(state, chatId)),
  isPartnerBlocked: isAccountBlocked(state, chatId),
  canWrite: canWriteInChat(state, chatId) && !isChatReadonly(state, chatId),
  isSubscriber: isChannelId(chatId) && isChatSubscribed(state, chatId),
});

/** Stands where one would write, and takes the focus as the text field does. */
function ActionButton(props: ButtonProps) {
  const element = useRef<HTMLDivElement>(null);
  useAutofocus({ focusRef: element, focusToContainer: true });
  // The caller's props are spread last, so they win over the defaults set here.
  return (
    <div ref={element} className="vesk-chat__bottom">
      <Button primary expanded tabIndex={TabIndexSlot.CHAT_ACTIONS} {...props} />
    </div>
  );
}

function JoinButton({ chatId, inviteHash }: { chatId: string; inviteHash: string }) {
  const dispatch = useAppDispatch();
  // The request status is filed under a key made from the invite hash, so the selector has to
  // follow the hash.
  const { isAnonymous, isJoining } = useShallowSelector(
    state => ({
      isAnonymous: isCurrentUserAnonymous(state),
      isJoining: state.ui.requestStatus[getJoinRequestKey(inviteHash)] === "pending",
    }),
    [inviteHash],
  );
  // Matters for channels alone, where somebody anonymous is told to log in first; other chats show
  // "common.join" to everybody.
  const textKey = isAnonymous ? "channel.login_to_subscribe" : "channel.join";
  return (
    <ActionButton
      loading={isJoining}
      text={i18n(isChannelId(chatId) ? textKey : "common.join")}
      onClick={() => dispatch(joinChatWithLogin({ chatId, inviteHash }))}
      uiLoggerScope="btn_join"
    />
  );
}

/** Nobody writes to whom they have blocked. */
function UnblockButton({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  // The key is one constant and is not made from the chat, so any pending request filed under it
  // shows as loading here.
  const { guid, isPending } = useShallowSelector(
    state => ({
      guid: getPartnerUser(state, chatId)?.guid,
      isPending: state.ui.requestStatus[blockRequestKey] === "pending",
    }),
    [chatId],
  );
  // Passing false lifts the block. While the partner is not known there is no guid, and a click
  // does nothing.
  return (
    <ActionButton
      loading={isPending}
      text={i18n("chat.unblock")}
      onClick={() => guid && void dispatch(updateBlockedUsers([guid], false))}
      uiLoggerScope="btn_unblock"
    />
  );
}

/** What can be done in a chat: write, join, or deal with the messages that are selected. */
export function ChatBottom({ chatId }: { chatId: string }) {
  const { isSelecting, joinHash, isPartnerGone, isPartnerBlocked, canWrite, isSubscriber } = useShallowSelector(
    state => bottomState(state, chatId),
    [chatId],
  );
  // Selection goes first, so its panel replaces even the join button and the composer.
  if (isSelecting) return <SelectedMessagesPanel chatId={chatId} />;
  if (joinHash) return <JoinButton chatId={chatId} inviteHash={joinHash} />;
  // Checked ahead of the block: a partner who is both deleted and blocked gets the notice, not a
  // button to unblock.
  if (isPartnerGone) {
    return <p className="vesk-chat__bottom">{i18n("account_blocked.account_blocked_notification")}</p>;
  }
  if (isPartnerBlocked) return <UnblockButton chatId={chatId} />;
  // A subscribed channel without the right to write gets the toolbar; a group without that right
  // shows nothing at all.
  if (!canWrite) return isSubscriber ? <SubscriberToolbar chatId={chatId} /> : null;
  return (
    <>
      <DoNotDisturbBar chatId={chatId} />
      <ComposeContainer chatId={chatId} />
    </>
  );
}
