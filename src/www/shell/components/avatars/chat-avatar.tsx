/*
 * Picks the shape of an avatar from the chat id; a missing id gives a circle.
 */
import { isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import type { AvatarProps } from "#www/uikit/kit/avatar/avatar-props.ts";

/** People are circles, groups and channels rounded squares. */
export const getChatAvatarView = ({ chatId }: { chatId: string | undefined }) =>
  ({ view: chatId && !isPrivateChatId(chatId) ? "rounded" : "circle" }) as const;

/**
 * The props come last, so a view given by the caller wins over the derived one.
 */
export const ChatAvatar = ({ chatId, ...props }: AvatarProps & { chatId: string | undefined }) => (
  <Avatar {...getChatAvatarView({ chatId })} {...props} />
);
