import { useInfiniteQuery } from "@tanstack/react-query";
import { i18n } from "#shared/i18n/i18n.ts";
import { copyInviteLink } from "#www/chats/commands/group-chats.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { membersCountText } from "#www/chats/model/chat-texts.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { getChatInviteLink } from "#www/chats/selectors/invite-link.ts";
import { ArrowList } from "#www/dialogs/arrow-list.tsx";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { openUserCard } from "#www/shell/openers/open-contact-card.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { InfoPanel } from "./info-panel.tsx";

const pageSize = 50;

/** The people in a chat, page by page. */
function ChatMembers({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const { data, hasNextPage, isFetching, fetchNextPage } = useInfiniteQuery({
    queryKey: ["chat-info-members", chatId],
    queryFn: ({ pageParam }) =>
      registryApi.getChatMembers({ chat_id: chatId, limit: pageSize, ...(pageParam && { guid_offset: pageParam }) }),
    initialPageParam: "",
    getNextPageParam: ({ users }) => (users.length < pageSize ? undefined : users.at(-1)?.guid),
  });
  const members = data?.pages.flatMap(({ users }) => users) ?? [];
  return (
    <ArrowList className="vesk-info-panel__members" label={i18n("common.members")}>
      {members.map(member => (
        <UserListItem
          key={member.guid}
          guid={member.guid}
          name={getUserDisplayName(member)}
          onClick={() => dispatch(openUserCard({ guid: member.guid, sourceChatId: chatId }, { push: "top" }))}
        />
      ))}
      {hasNextPage && (
        <Button expanded loading={isFetching} text={i18n("voice.yet")} onClick={() => void fetchNextPage()} />
      )}
    </ArrowList>
  );
}

/** What a group or channel is about, and who is in it. */
export function ChatInfo({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const avatar = useChatAvatar(chatId);
  const { title, description, membersCount, inviteLink } = useShallowSelector(
    state => {
      const chat = getChat(state, chatId);
      return {
        title: getChatTitle(state, chatId),
        description: chat?.description,
        membersCount: chat?.members_count ?? 0,
        inviteLink: getChatInviteLink(chat),
      };
    },
    [chatId],
  );
  const isChannel = isChannelId(chatId);
  return (
    <InfoPanel
      testTag="chat-info"
      heading={i18n(isChannel ? "chat_info.channel_info_title" : "card.info")}
      avatar={<ChatAvatar {...avatar} chatId={chatId} size="xl" />}
      title={title}
      subtitle={membersCountText(isChannel, membersCount)}
      actions={
        inviteLink && <Button text={i18n("common.copy_link")} onClick={() => dispatch(copyInviteLink(chatId))} />
      }
      details={[{ name: i18n("common.description"), value: description }]}
    >
      {!isChannel && <ChatMembers chatId={chatId} />}
    </InfoPanel>
  );
}
