import { i18n } from "#shared/i18n/i18n.ts";
import { ThreadCloseButton } from "#www/chat-screen/thread/thread-close-button.tsx";
import { ThreadSubscribeButton } from "#www/chat-screen/thread/thread-subscribe-button.tsx";
import { goToThreadParent } from "#www/chats/commands/go-to-readable-message.ts";
import { decodeThreadId, isChannelId, isPrivateChatId, isThreadId } from "#www/chats/model/chat-id.ts";
import { membersCountText } from "#www/chats/model/chat-texts.ts";
import { getChat, getChatTitle, isChatVerified } from "#www/chats/selectors/chat-selectors.ts";
import { getPartnerGuid } from "#www/chats/selectors/partner-selectors.ts";
import { getUserStatusEmoji, getUserStatusTitle } from "#www/chats/selectors/user-status-selectors.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { NameIcons } from "#www/shell/components/online-status/name-icons.tsx";
import { UserOnlineStatusContainer } from "#www/shell/components/online-status/user-online-status-container.tsx";
import { TypingIndicator } from "#www/shell/components/typing-indicator/typing-indicator.tsx";
import { openContactCard } from "#www/shell/openers/open-contact-card.ts";
import { useAppDispatch, useAppSelector, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { ChatHeader } from "./chat-header.tsx";
import { BackButton, ChatMenuButton } from "./chat-header-buttons.tsx";

function descriptionState(state: RootState, chatId: string) {
  const thread = decodeThreadId(chatId);
  if (thread) return { partnerGuid: undefined, members: getChatTitle(state, thread.chatId) };
  const chat = getChat(state, chatId);
  const isWithPartner = isPrivateChatId(chatId) || !!chat?.is_business;
  return {
    partnerGuid: isWithPartner ? getPartnerGuid(state, chatId) : undefined,
    members:
      chat && !isWithPartner && chat.members_count ? membersCountText(isChannelId(chatId), chat.members_count) : "",
  };
}

/** Whether the other person is there, or how many belong to the chat. */
function ChatDescription({ chatId }: { chatId: string }) {
  const { partnerGuid, members } = useShallowSelector(state => descriptionState(state, chatId), [chatId]);
  return partnerGuid ? <UserOnlineStatusContainer userId={partnerGuid} shouldShowUserStatus /> : members || "\u00a0";
}

function titleIconsState(state: RootState, chatId: string) {
  const partnerGuid = getPartnerGuid(state, chatId, { excludeBusiness: true });
  const statusEmoji = partnerGuid === state.authId ? undefined : getUserStatusEmoji(state, partnerGuid);
  return {
    statusEmoji,
    statusTitle: statusEmoji && getUserStatusTitle(state, partnerGuid),
    isVerified: isChatVerified(state, chatId),
  };
}

export function ChatHeaderContainer({ chatId }: { chatId: string }) {
  const isThread = isThreadId(chatId);
  const chatTitle = useAppSelector(state => getChatTitle(state, chatId));
  const avatar = useChatAvatar(chatId);
  const titleIcons = useShallowSelector(state => titleIconsState(state, chatId), [chatId]);
  const dispatch = useAppDispatch();
  const hasCard = isScreenBuilt(isPrivateChatId(chatId) ? "userInfo" : "chatInfo");
  const openCard = hasCard ? () => dispatch(openContactCard({ chatId })) : undefined;
  return (
    <ChatHeader
      id={`chat_header_${chatId}`}
      avatar={avatar && !isThread && <ChatAvatar {...avatar} chatId={chatId} size="s" />}
      title={isThread ? i18n("chat.a11y.thread") : chatTitle}
      titleIcons={<NameIcons {...titleIcons} />}
      onClick={isThread ? () => dispatch(goToThreadParent(chatId)) : openCard}
      roleDescription={isThread ? i18n("threads.a11y.go_to_parent_message") : undefined}
      description={
        <TypingIndicator chatId={chatId}>
          <ChatDescription chatId={chatId} />
        </TypingIndicator>
      }
      leftIcons={isThread ? undefined : <BackButton />}
      rightIcons={
        isThread ? (
          <>
            <ThreadSubscribeButton threadId={chatId} />
            <ThreadCloseButton />
          </>
        ) : (
          <ChatMenuButton chatId={chatId} />
        )
      }
    />
  );
}
