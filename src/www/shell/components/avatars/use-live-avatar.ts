/*
 * Joins the stored picture of a user or chat with live presence. Both hooks follow the same path:
 * they subscribe to the statuses of a guid, read whether that user is online, and then select
 * picture and availability from the store. The subscription is what they share; without a guid
 * there is none, and the picture comes without presence.
 */
import { useEffect } from "react";
import { type AvatarDescriptor, savedMessagesAvatar } from "#www/chats/model/avatar-model.ts";
import { isSavedMessagesChatId } from "#www/chats/model/chat-model.ts";
import type { Availability } from "#www/chats/model/user-record.ts";
import { getChatAvatar, getUserAvatarByGuid } from "#www/chats/selectors/avatar-selectors.ts";
import { getPartnerGuid } from "#www/chats/selectors/partner-selectors.ts";
import { subscribeWhenSettled } from "#www/shell/presence/subscribe-when-settled.ts";
import { useIsOnline, useObservedVisibility, type VisibilityObserver } from "#www/shell/presence/use-online-status.ts";
import { userStatusesSubscriptionController as statuses } from "#www/state/controllers/user-statuses-subscription-controller.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";

export interface LiveAvatar extends AvatarDescriptor {
  online?: boolean | undefined;
  availability?: Availability | undefined;
}

const getAvailability = (state: RootState, guid: string | undefined) =>
  guid ? state.userStatuses.get(guid)?.availability : undefined;

/**
 * Subscribes while there is a guid and the element is visible. What subscribeWhenSettled returns
 * serves as the effect's cleanup, so it runs when the guid or the visibility changes and on
 * unmounting.
 */
function useStatusSubscription(guid: string | undefined, observer?: VisibilityObserver): void {
  const isVisible = useObservedVisibility(observer);
  useEffect(() => {
    if (guid && isVisible) return subscribeWhenSettled(() => statuses.subscribe(guid));
  }, [guid, isVisible]);
}

interface UserAvatarOptions {
  guid: string | undefined;
  fallbackAvatar?: AvatarDescriptor | undefined;
  visibilityObserver?: VisibilityObserver | undefined;
  /**
   * Shows the user's own guid as the saved messages picture, without presence.
   */
  selfAsSavedMessages?: boolean;
}

/** A user's picture with the presence of this moment. */
export function useUserAvatar(options: UserAvatarOptions): LiveAvatar | undefined {
  const { guid, fallbackAvatar, visibilityObserver, selfAsSavedMessages = false } = options;
  useStatusSubscription(guid, visibilityObserver);
  const online = useIsOnline(guid, visibilityObserver);
  // The selector builds a new object on each run, so results have to be compared by their fields.
  // It also uses online from outside the state, which is why that stands among the dependencies.
  return useShallowSelector(
    state => {
      if (!guid) return fallbackAvatar;
      if (selfAsSavedMessages && guid === state.authId) return savedMessagesAvatar;
      const avatar = getUserAvatarByGuid(state, guid);
      // Presence is added to a picture from the store; the fallback is returned as it was given.
      return avatar ? { ...avatar, online, availability: getAvailability(state, guid) } : fallbackAvatar;
    },
    [guid, fallbackAvatar, selfAsSavedMessages, online],
  );
}

/** A chat's picture; that of a private chat shows whether the other person is there. */
export function useChatAvatar(chatId: string, fallbackAvatar?: AvatarDescriptor): LiveAvatar | undefined {
  // Saved messages have no other person, so no guid is looked up and no status is subscribed to.
  const guid = useShallowSelector(
    state => (isSavedMessagesChatId(chatId) ? undefined : getPartnerGuid(state, chatId, { includeThreads: true })),
    [chatId],
  );
  useStatusSubscription(guid);
  const online = useIsOnline(guid);
  return useShallowSelector(
    state => {
      // The partner's own picture goes first, then that of the chat, then the fallback.
      const avatar = (guid && getUserAvatarByGuid(state, guid)) || getChatAvatar(state, chatId) || fallbackAvatar;
      // With a partner, presence is added whichever picture was found, the fallback included,
      // unlike in useUserAvatar.
      return guid ? { ...avatar, online, availability: getAvailability(state, guid) } : avatar;
    },
    [chatId, guid, online, fallbackAvatar],
  );
}
