import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { fetchUserInfo } from "#www/chats/commands/user-commands.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getUserByGuid } from "#www/chats/selectors/user-selectors.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useUserAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { UserOnlineStatusContainer } from "#www/shell/components/online-status/user-online-status-container.tsx";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { InfoPanel } from "./info-panel.tsx";

/** Who a person is, and the way to write to them. */
export function UserInfo({ userId }: { userId: string }) {
  const dispatch = useAppDispatch();
  const { close } = useViewControls();
  const user = useAppSelector(state => {
    const info = state.userInfo.get(userId);
    return info?.status === "ok" ? info.user : getUserByGuid(state, userId);
  });
  const avatar = useUserAvatar({ guid: userId });
  useEffect(() => {
    // What is known already stands there meanwhile.
    dispatch(fetchUserInfo(userId)).catch(() => {});
  }, [dispatch, userId]);

  const [employee] = Object.values(user?.employees_info ?? {});
  const write = () => {
    close();
    navigateToChat({ guid: userId, logParams: { source: "user_card" } });
  };
  return (
    <InfoPanel
      testTag="user-info"
      heading={i18n("card.user_info")}
      avatar={<ChatAvatar {...avatar} chatId={undefined} size="xl" />}
      title={user ? getUserDisplayName(user) : ""}
      subtitle={<UserOnlineStatusContainer userId={userId} shouldShowUserStatus />}
      actions={<Button primary text={i18n("chat_info.write_message")} onClick={write} />}
      details={[
        { name: i18n("common.position"), value: employee?.position },
        { name: i18n("common.department"), value: employee?.department?.name },
        { name: i18n("common.phone"), value: user?.phone },
        { name: i18n("common.email"), value: user?.email },
      ]}
    />
  );
}
