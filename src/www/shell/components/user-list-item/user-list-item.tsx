/*
 * Wraps ListItemUser for callers that have a guid or chat id instead of a ready picture. It gets
 * the avatar from useUserAvatar, decides whether the email may be shown, and passes the remaining
 * props on unchanged.
 */
import type { AvatarDescriptor } from "#www/chats/model/avatar-model.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useUserAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { ListItemUser, type ListItemUserProps } from "./list-item-user.tsx";

export interface UserListItemProps<Payload> extends Omit<ListItemUserProps<Payload>, "avatarComponent"> {
  guid?: string | undefined;
  chatId?: string | undefined;
  fallbackAvatar?: AvatarDescriptor | undefined;
  selfAsSavedMessages?: boolean | undefined;
}

/** A row of people or chats with the picture of this moment. */
export function UserListItem<Payload>(props: UserListItemProps<Payload>) {
  const { guid, chatId, fallbackAvatar, selfAsSavedMessages = false, email, ...row } = props;
  const avatar = useUserAvatar({ guid, fallbackAvatar, selfAsSavedMessages });
  // True only if the caller asked for the saved messages look and the guid is that of the
  // signed-in user; the email is then left out, so ListItemUser falls back to its other
  // descriptions.
  const isSelf = useShallowSelector(
    state => selfAsSavedMessages && guid !== undefined && guid === state.authId,
    [selfAsSavedMessages, guid],
  );
  return (
    <ListItemUser
      {...row}
      email={isTeamBuild || isSelf ? undefined : email}
      testData={guid}
      avatarComponent={<ChatAvatar chatId={chatId} {...avatar} size="s" />}
    />
  );
}
