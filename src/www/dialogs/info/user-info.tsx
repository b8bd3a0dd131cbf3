/*
 * Shows the card of a person with online status, contact details and a button to write to them.
 * Opening it starts a fetch, while the card draws what the store holds already and changes once
 * the fetched info is there. If the card was opened from a chat, a further button can remove the
 * person from it, provided the user has that right.
 */
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { type MemberRemoval, removeChatMember } from "#www/chats/commands/chat-members.ts";
import { fetchUserInfo } from "#www/chats/commands/user-commands.ts";
import { isChannelId, isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { canRemoveUsers } from "#www/chats/model/chat-relations.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getUserByGuid } from "#www/chats/selectors/user-selectors.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useUserAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { UserOnlineStatusContainer } from "#www/shell/components/online-status/user-online-status-container.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ButtonsRow } from "#www/uikit/kit/button/buttons-row.tsx";
import { InfoPanel } from "./info-panel.tsx";

/**
 * The removal below concerns a single user, so there are no groups or departments to name and both
 * maps stay empty.
 */
const noNames = { groups: new Map<number, string>(), departments: new Map<number, string>() };

/** For whoever keeps the group or channel from which the card was opened. */
function RemoveButton({ user, chatId }: { user: UserRecord; chatId: string }) {
  const dispatch = useAppDispatch();
  const { canBack, back, close } = useViewControls();
  // Nobody is offered to remove themselves here, whatever their rights in the chat.
  const canRemove = useAppSelector(state => user.guid !== state.authId && canRemoveUsers(getChat(state, chatId)));
  // This return has to stay below the hooks, since React needs them called in the same order on
  // every render. A private chat has no membership to take away, so it gets no button.
  if (!canRemove || isPrivateChatId(chatId)) return null;
  // After a successful removal the user returns to the view before this card, or the card closes
  // if there is none.
  const removal: MemberRemoval = { chatId, member: { user }, names: noNames, onSuccess: canBack ? back : close };
  return (
    <Button
      text={i18n(isChannelId(chatId) ? "chat.remove_from_channel" : "chat.remove_from_group")}
      onClick={() => dispatch(removeChatMember(removal))}
    />
  );
}

interface UserInfoProps {
  userId: string;
  /** Where one met them. */
  chatId?: string | undefined;
}

/** Who a person is, and the way to write to them. */
export function UserInfo({ userId, chatId }: UserInfoProps) {
  const dispatch = useAppDispatch();
  const { close } = useViewControls();
  // Fetched info goes first, but only with the status "ok". While it loads or after it failed, the
  // user record in the store is used, and if that is missing too, the title is empty and the
  // remove button stays away.
  const user = useAppSelector(state => {
    const info = state.userInfo.get(userId);
    return info?.status === "ok" ? info.user : getUserByGuid(state, userId);
  });
  const avatar = useUserAvatar({ guid: userId });
  // Runs on opening and again when userId changes. A failed fetch is swallowed here, as the card
  // can go on with the stored record.
  useEffect(() => {
    // What is known already stands there meanwhile.
    dispatch(fetchUserInfo(userId)).catch(() => {});
  }, [dispatch, userId]);

  // Takes the first entry only, so somebody with two employee records is shown with the position
  // and department of one. With no entries employee is undefined and both rows disappear.
  const [employee] = Object.values(user?.employees_info ?? {});
  const write = () => {
    close();
    // The chat is addressed by the person's guid; chatId would lead back to the chat where the
    // card was opened.
    navigateToChat({ guid: userId, logParams: { source: "user_card" } });
  };
  return (
    <InfoPanel
      testTag="user-info"
      heading={i18n("card.user_info")}
      avatar={<ChatAvatar {...avatar} chatId={undefined} size="xl" />}
      title={user ? getUserDisplayName(user) : ""}
      subtitle={<UserOnlineStatusContainer userId={userId} shouldShowUserStatus />}
      actions={
        <ButtonsRow justify="center" topGap="none">
          <Button primary text={i18n("chat_info.write_message")} onClick={write} />
          {user && chatId && <RemoveButton user={user} chatId={chatId} />}
        </ButtonsRow>
      }
      details={[
        { name: i18n("common.position"), value: employee?.position },
        { name: i18n("common.department"), value: employee?.department?.name },
        { name: i18n("common.phone"), value: user?.phone },
        { name: i18n("common.email"), value: user?.email },
      ]}
    />
  );
}
