/*
 * Describes the avatars of users and chats for drawing. Both kinds pass through one builder that
 * adds a monogram and placeholder colours, so there is something to draw without a picture. The
 * saved messages chat has a fixed descriptor instead.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isSavedMessagesChat } from "./chat-model.ts";
import type { ChatRecord } from "./chat-record.ts";
import { getMonogram } from "./monogram.ts";
import { getPlaceholderColors } from "./placeholder-colors.ts";
import savedMessagesPicture from "./saved-messages.svg";
import { getUserDisplayName } from "./user-names.ts";
import type { UserRecord } from "./user-record.ts";

/** What an avatar is drawn from: a picture by id or address, else a monogram on a colour. */
export interface AvatarDescriptor {
  id?: string | undefined;
  monogram?: string | undefined;
  backgroundColor?: string | undefined;
  textColor?: string | undefined;
  isPublic?: boolean | undefined;
  url?: string | undefined;
  /** The ring around somebody who is away. */
  outlineColor?: string | undefined;
  /** The chat with oneself. */
  self?: boolean | undefined;
}

/**
 * One object is shared by all callers, so it must not be changed in place.
 */
export const savedMessagesAvatar: AvatarDescriptor = { url: savedMessagesPicture, self: true };

export function makeAvatar(
  id: string | undefined,
  name: string | undefined,
  colorSeed?: string,
  isPublic?: boolean,
  url?: string,
): AvatarDescriptor {
  // Without a seed the colour fields are absent, and only the monogram is set.
  const colors = colorSeed === undefined ? undefined : getPlaceholderColors(colorSeed);
  return { id, monogram: getMonogram(name), ...colors, isPublic, url };
}

export function makeAvatarFromUrl(url: string, name: string, colorSeed?: string): AvatarDescriptor {
  // The monogram and colours go along with the address, as a fallback for the picture.
  return { url, ...(colorSeed ? getPlaceholderColors(colorSeed) : undefined), monogram: getMonogram(name) };
}

export function getUserAvatarDescriptor(user: UserRecord | undefined): AvatarDescriptor {
  // An unknown user gives an empty descriptor, whereas an unknown chat gives undefined below.
  if (!user) {
    return {};
  }
  const locale = i18n.locale() ?? "";
  // In the user's default locale the plain fields already apply, so the localized ones are not
  // looked up.
  const localized = user.localization_descriptor?.default === locale ? undefined : user.localization?.[locale];
  // A locale without a picture of its own falls back to the general one. Colours are seeded by
  // guid, so they survive a change of name.
  return makeAvatar(localized?.avatar_id ?? user.avatar_id, getUserDisplayName(user), user.guid);
}

export function getChatAvatarDescriptor(chat: ChatRecord | undefined): AvatarDescriptor | undefined {
  // The chat's id seeds the colours, so a renamed chat keeps them.
  if (!chat || isSavedMessagesChat(chat)) {
    return chat && savedMessagesAvatar;
  }
  return makeAvatar(chat.avatar_id, chat.name, chat.chat_id, chat.public);
}
