/*
 * Selects avatars for users, chats and message authors, and keeps the resulting objects stable
 * between calls. The paths end in `getStableAvatar`, which looks in one module-wide cache by user
 * guid, chat id or a key made from the content. A chat may pass the work on: to its partner, to
 * the author of the message its thread belongs to, or to its own descriptor. The cache lives
 * outside the store, so it outlasts single state changes.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getAbsenceOutlineColor } from "#www/chats/model/absence-texts.ts";
import {
  type AvatarDescriptor,
  getChatAvatarDescriptor,
  getUserAvatarDescriptor,
  makeAvatar,
} from "#www/chats/model/avatar-model.ts";
import { AvatarSize, getAvatarUrl } from "#www/chats/model/avatar-url.ts";
import { isSavedMessagesChat } from "#www/chats/model/chat-model.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import type { RootState } from "#www/state/types.ts";
import { getChat } from "./chat-selectors.ts";
import { getMessage } from "./message-selectors.ts";
import { getPartnerGuid } from "./partner-selectors.ts";

interface CachedAvatar {
  version: number;
  avatar: AvatarDescriptor;
  contactName: string | undefined;
}

/**
 * What decides whether a cached avatar still holds. Missing values count as version 0 and an empty
 * outline.
 */
interface AvatarSource {
  version?: number | undefined;
  contactName?: string | undefined;
  outlineColor?: string | undefined;
}

const cache = new Map<string, CachedAvatar>();

/** Rows compare avatars by identity: the same object comes back while nothing changed. */
function getStableAvatar(
  key: string,
  { version = 0, contactName, outlineColor = "" }: AvatarSource,
  make: () => AvatarDescriptor,
): AvatarDescriptor {
  const cached = cache.get(key);
  // An older copy of a record does not replace a newer avatar: with version 5 cached, a request
  // for version 3 gets the cached one. A contact name that appears later does force a new avatar,
  // even at the same version.
  const isFresh =
    cached &&
    cached.version >= version &&
    cached.avatar.outlineColor === outlineColor &&
    (cached.contactName !== undefined || contactName === undefined);
  if (isFresh) {
    return cached.avatar;
  }
  // The outline is added after `make`, so the comparison above sees the very value that was asked
  // for.
  const avatar = { ...make(), outlineColor };
  cache.set(key, { version, avatar, contactName });
  return avatar;
}

export function getUserAvatar(state: RootState, user: UserRecord): AvatarDescriptor {
  // Absence is looked up only in the team build; elsewhere the outline stays empty and cannot
  // cause a new avatar.
  const outlineColor = isTeamBuild ? getAbsenceOutlineColor(state.userGap.users.get(user.guid)) : "";
  return getStableAvatar(user.guid, { version: user.version, contactName: user.contact_name, outlineColor }, () =>
    getUserAvatarDescriptor(user),
  );
}

export function getUserAvatarByGuid(state: RootState, guid: string): AvatarDescriptor | undefined {
  const user = state.users.get(guid);
  return user && getUserAvatar(state, user);
}

export function getChatAvatar(state: RootState, chatId: string): AvatarDescriptor | undefined {
  const chat = getChat(state, chatId);
  if (!chat) {
    return undefined;
  }
  // Private chats show the partner, except saved messages, and business chats do so as well. If no
  // partner guid is found, the chat goes on to the cases below.
  if ((chat.private && !isSavedMessagesChat(chat)) || chat.is_business) {
    const partnerGuid = getPartnerGuid(state, chatId, { excludeBusiness: !chat.is_business });
    if (partnerGuid) {
      // A known guid whose user is not in the store gives undefined, not the chat's own avatar.
      return getUserAvatarByGuid(state, partnerGuid);
    }
  }
  if (chat.threadData) {
    return getMessageAuthorAvatarByKey(state, chat.threadData);
  }
  return getStableAvatar(chat.chat_id, { version: chat.version }, () => getChatAvatarDescriptor(chat) ?? {});
}

/** A message may show its author under another name and picture than the user's own. */
export function getMessageAuthorAvatar(state: RootState, { from }: MessageRecord): AvatarDescriptor {
  // The author in the store is preferred; the copy inside the message serves when that user is not
  // loaded.
  const author = state.users.get(from.guid) ?? from;
  const locale = i18n.locale() ?? "";
  // When the current locale is the descriptor's default, the localized variant is skipped and the
  // custom fields apply.
  const localized = from.localization_descriptor?.default === locale ? undefined : from.custom_localization?.[locale];
  // Localized comes first, then custom, then the author's own; picture and name are chosen
  // separately, so one may be custom and the other not.
  const avatarId = localized?.avatar_id ?? from.custom_avatar_id ?? author.avatar_id;
  const name = localized?.display_name ?? from.custom_display_name ?? getUserDisplayName(author);
  const make = () => makeAvatar(avatarId, name, author.guid);
  if (from.custom_avatar_id || from.custom_display_name) {
    // The key holds the picture and the name themselves, so a changed value gets its own entry and
    // no version is needed. It also keeps a custom look out of the user's entry.
    return getStableAvatar(JSON.stringify([author.guid, avatarId, name]), {}, make);
  }
  return getStableAvatar(author.guid, { version: author.version, contactName: author.contact_name }, make);
}

export function getMessageAuthorAvatarByKey(state: RootState, key: MessageKey): AvatarDescriptor | undefined {
  const message = getMessage(state, key);
  return message && getMessageAuthorAvatar(state, message);
}

/**
 * The version is fixed, so the first avatar made for a key is kept: a key has to stand for one
 * image.
 */
export const getAvatarByImageId = (avatarId: string, key: string): AvatarDescriptor =>
  getStableAvatar(key, { version: 1 }, () =>
    makeAvatar(avatarId, key, key, undefined, getAvatarUrl(appConfig, avatarId, { size: AvatarSize.ORIGINAL })),
  );
