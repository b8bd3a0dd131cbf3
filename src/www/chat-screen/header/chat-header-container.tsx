/*
 * Gathers from the store what the bar above a chat or thread shows and hands it to ChatHeader,
 * which lays it out. The chat id drives it all: whether it decodes as a thread id decides the
 * buttons on both sides, what a press does and how that press is announced. Title, status and
 * verification come through one selector, while the avatar and the description look up their own
 * data from the same id.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { ThreadHeaderActions } from "#www/chat-screen/thread/thread-header-actions.tsx";
import { goToThreadParent } from "#www/chats/commands/go-to-readable-message.ts";
import { decodeThreadId, isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { getChatTitle, isChatVerified } from "#www/chats/selectors/chat-selectors.ts";
import { getPartnerGuid } from "#www/chats/selectors/partner-selectors.ts";
import { getThreadParentMessage } from "#www/chats/selectors/thread-selectors.ts";
import { getUserStatusEmoji, getUserStatusTitle } from "#www/chats/selectors/user-status-selectors.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { NameIcons } from "#www/shell/components/online-status/name-icons.tsx";
import { TypingIndicator } from "#www/shell/components/typing-indicator/typing-indicator.tsx";
import { openContactCard } from "#www/shell/openers/open-contact-card.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { ChatDescription } from "./chat-description.tsx";
import { ChatHeader } from "./chat-header.tsx";
import { BackToChatButton, BackToListButton, ChatMenuButton } from "./chat-header-buttons.tsx";
import { ChatSearchButton } from "./chat-search-button.tsx";

/** Whose status stands behind the title; one's own only where one began a thread. */
function getShownPerson(state: RootState, chatId: string): string | undefined {
  // The author of the parent message wins, so the comparison with authId below touches the partner
  // alone: where the partner is the user, the result is undefined.
  const threadAuthor = getThreadParentMessage(state, chatId)?.from.guid;
  const partner = getPartnerGuid(state, chatId, { excludeBusiness: true });
  return threadAuthor ?? (partner === state.authId ? undefined : partner);
}

/**
 * Builds a new object at each call, so it has to be read with a shallow comparison; compared by
 * reference, it would look changed after every store update.
 */
function titleState(state: RootState, chatId: string) {
  const guid = getShownPerson(state, chatId);
  const statusEmoji = getUserStatusEmoji(state, guid);
  return {
    title: getChatTitle(state, chatId),
    statusEmoji,
    statusTitle: statusEmoji && getUserStatusTitle(state, guid),
    isVerified: isChatVerified(state, chatId),
  };
}

/** People speak in a group's threads, the channel itself in its own. */
function HeaderAvatar({ chatId }: { chatId: string }) {
  const parentId = decodeThreadId(chatId)?.chatId;
  // A thread in a channel takes the channel's id, a thread elsewhere keeps its own, and a plain
  // chat, whose parentId is undefined, keeps its id too.
  const shownChatId = parentId && isChannelId(parentId) ? parentId : chatId;
  const avatar = useChatAvatar(shownChatId);
  // True just for threads outside channels; ChatAvatar then gets the picture without a chat id.
  const isPerson = parentId !== undefined && shownChatId === chatId;
  return avatar && <ChatAvatar {...avatar} chatId={isPerson ? undefined : shownChatId} size="s" />;
}

export function ChatHeaderContainer({ chatId }: { chatId: string }) {
  const isThread = decodeThreadId(chatId) !== undefined;
  const { title, ...titleIcons } = useShallowSelector(state => titleState(state, chatId), [chatId]);
  const dispatch = useAppDispatch();
  // Where the card's screen is not built, openCard stays undefined and a plain chat's header has
  // no press handler.
  const hasCard = isScreenBuilt(isPrivateChatId(chatId) ? "userInfo" : "chatInfo");
  const openCard = hasCard ? () => dispatch(openContactCard({ chatId })) : undefined;
  return (
    <ChatHeader
      id={`chat_header_${chatId}`}
      avatar={<HeaderAvatar chatId={chatId} />}
      title={title}
      titleIcons={<NameIcons {...titleIcons} />}
      onClick={isThread ? () => dispatch(goToThreadParent(chatId)) : openCard}
      roleDescription={isThread ? i18n("threads.a11y.go_to_parent_message") : undefined}
      description={
        <TypingIndicator chatId={chatId}>
          <ChatDescription chatId={chatId} />
        </TypingIndicator>
      }
      leftIcons={isThread ? <BackToChatButton /> : <BackToListButton />}
      rightIcons={
        isThread ? (
          <ThreadHeaderActions threadId={chatId} />
        ) : (
          <>
            <ChatSearchButton chatId={chatId} />
            <ChatMenuButton chatId={chatId} />
          </>
        )
      }
    />
  );
}
