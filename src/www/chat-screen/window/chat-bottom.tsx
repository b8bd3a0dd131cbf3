import { i18n } from "#shared/i18n/i18n.ts";
import { DoNotDisturbBar } from "#www/chat-screen/bars/do-not-disturb-bar.tsx";
import { ComposeContainer } from "#www/chat-screen/composer/compose-container.tsx";
import { SelectedMessagesPanel } from "#www/chat-screen/selection/selected-messages-panel.tsx";
import { getJoinRequestKey, joinChatWithLogin } from "#www/chats/commands/join-chat.ts";
import { isChannelId, isThreadId } from "#www/chats/model/chat-id.ts";
import { isDeletedAccount } from "#www/chats/model/user-model.ts";
import { canJoinChat, canWriteInChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat, isChatSubscribed } from "#www/chats/selectors/chat-selectors.ts";
import { getPartnerUser } from "#www/chats/selectors/partner-selectors.ts";
import { isChatReadonly } from "#www/chats/selectors/readonly-chats.ts";
import { isCurrentUserAnonymous } from "#www/chats/selectors/user-selectors.ts";
import { isSelectingIn } from "#www/message-view/selection/message-selection.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";

/** Somebody who only looks into a chat may join it first. */
function getJoinHash(state: RootState, chatId: string): string | undefined {
  const mayJoin = !isThreadId(chatId) && !isChatSubscribed(state, chatId) && canJoinChat(state, chatId);
  return mayJoin ? getChat(state, chatId)?.invite_hash : undefined;
}

const bottomState = (state: RootState, chatId: string) => ({
  isSelecting: isSelectingIn(state, chatId),
  joinHash: getJoinHash(state, chatId),
  isPartnerGone: isDeletedAccount(getPartnerUser(state, chatId)),
  canWrite: canWriteInChat(state, chatId) && !isChatReadonly(state, chatId),
});

function JoinButton({ chatId, inviteHash }: { chatId: string; inviteHash: string }) {
  const dispatch = useAppDispatch();
  const { isAnonymous, isJoining } = useShallowSelector(
    state => ({
      isAnonymous: isCurrentUserAnonymous(state),
      isJoining: state.ui.requestStatus[getJoinRequestKey(inviteHash)] === "pending",
    }),
    [inviteHash],
  );
  const textKey = isAnonymous ? "channel.login_to_subscribe" : "channel.join";
  return (
    <Button
      primary
      expanded
      loading={isJoining}
      text={i18n(isChannelId(chatId) ? textKey : "common.join")}
      onClick={() => dispatch(joinChatWithLogin({ chatId, inviteHash }))}
      uiLoggerScope="btn_join"
    />
  );
}

/** What can be done in a chat: write, join, or deal with the messages that are selected. */
export function ChatBottom({ chatId }: { chatId: string }) {
  const { isSelecting, joinHash, isPartnerGone, canWrite } = useShallowSelector(
    state => bottomState(state, chatId),
    [chatId],
  );
  if (isSelecting) return <SelectedMessagesPanel chatId={chatId} />;
  if (joinHash) {
    return (
      <div className="vesk-chat__bottom">
        <JoinButton chatId={chatId} inviteHash={joinHash} />
      </div>
    );
  }
  if (isPartnerGone) {
    return <p className="vesk-chat__bottom">{i18n("account_blocked.account_blocked_notification")}</p>;
  }
  if (!canWrite) return null;
  return (
    <>
      <DoNotDisturbBar chatId={chatId} />
      <ComposeContainer chatId={chatId} />
    </>
  );
}
