/*
 * Shows the card of a group or channel: avatar, title, member count, description and the actions
 * open to the user. The chat's data is read from the store by id and laid out by InfoPanel, so the
 * card follows later changes to the record. For anything but a channel a list of members follows,
 * which is loaded in pages by its own hook. From there a click leads on to a member's user card,
 * which is told the chat it was opened from.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { copyInviteLink } from "#www/chats/commands/group-chats.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { canChangeChat } from "#www/chats/model/chat-relations.ts";
import { membersCountText } from "#www/chats/model/chat-texts.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { canAddUsersToChat } from "#www/chats/selectors/chat-rights-by-id.ts";
import { getChat, getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { getChatInviteLink } from "#www/chats/selectors/invite-link.ts";
import { openAddMembersDialog } from "#www/dialogs/add-members/add-members-dialog.tsx";
import { ArrowList } from "#www/dialogs/arrow-list.tsx";
import { openChatSettings } from "#www/dialogs/chat-settings/chat-settings.tsx";
import { useChatMembers } from "#www/dialogs/people/use-chat-members.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { ListHeader } from "#www/shell/components/lists/list-header.tsx";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { openUserCard } from "#www/shell/openers/open-contact-card.ts";
import { useAppDispatch, useAppSelector, useShallowSelector } from "#www/state/store-hooks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ButtonsRow } from "#www/uikit/kit/button/buttons-row.tsx";
import { InfoPanel } from "./info-panel.tsx";

/**
 * Lists the loaded members under a header that offers adding people only to those who have the
 * right. The button at the end shows while another page exists and asks for that page on click, so
 * a large group is not loaded at once.
 */
function ChatMembers({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  // Without this right the header gets no button text, though it still receives the click handler.
  const canAdd = useAppSelector(state => canAddUsersToChat(state, chatId));
  // Members come from the query and not from the store; the list is empty until the first page
  // arrives.
  const { members, hasNextPage, isFetching, fetchNextPage } = useChatMembers(chatId);
  return (
    <>
      <div className="vesk-info-panel__members">
        <ListHeader
          isFirst
          text={i18n("common.members")}
          buttonText={canAdd ? i18n("common.add") : undefined}
          onClick={() => void dispatch(openAddMembersDialog(chatId, "top"))}
        />
      </div>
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
    </>
  );
}

/** What a group or channel is about, and who is in it. */
export function ChatInfo({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const avatar = useChatAvatar(chatId);
  // The selector builds a new object on each run, which a comparison by reference would take for a
  // change every time; hence the shallow variant. It closes over chatId, so the id has to stay in
  // the dependency list.
  const { title, description, membersCount, inviteLink, canEdit } = useShallowSelector(
    state => {
      // The chat may be absent from the store. The count then falls back to 0 and the description
      // to undefined, for which the panel draws no row.
      const chat = getChat(state, chatId);
      return {
        title: getChatTitle(state, chatId),
        description: chat?.description,
        membersCount: chat?.members_count ?? 0,
        inviteLink: getChatInviteLink(chat),
        canEdit: canChangeChat(chat),
      };
    },
    [chatId],
  );
  // Chosen from the id alone, so the heading and the absence of a member list do not depend on the
  // chat record being there.
  const isChannel = isChannelId(chatId);
  return (
    <InfoPanel
      testTag="chat-info"
      heading={i18n(isChannel ? "chat_info.channel_info_title" : "card.info")}
      avatar={<ChatAvatar {...avatar} chatId={chatId} size="xl" />}
      title={title}
      subtitle={membersCountText(isChannel, membersCount)}
      actions={
        <ButtonsRow justify="center" topGap="none">
          {inviteLink && <Button text={i18n("common.copy_link")} onClick={() => dispatch(copyInviteLink(chatId))} />}
          {canEdit && (
            <Button text={i18n("chat_settings.edit_profile")} onClick={() => dispatch(openChatSettings(chatId))} />
          )}
        </ButtonsRow>
      }
      details={[{ name: i18n("common.description"), value: description }]}
    >
      {!isChannel && <ChatMembers chatId={chatId} />}
    </InfoPanel>
  );
}
