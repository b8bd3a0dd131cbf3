/*
 * Subscribes to events that the backend pushes for a limited time, and sends the user's own
 * presence and status. Subscriptions go through the transport's subscribe, the user's own state
 * through its push. Two subscriptions also read a current state from the answer, and bring its
 * microsecond times down to whole milliseconds. Nothing here renews a subscription; that is left
 * to the caller.
 */
import { CommitStatus } from "#shared/protocol/status.ts";
import { SubscriptionMessageType } from "#shared/protocol/transport-method.ts";
import type { HeartbeatAppState } from "#shared/protocol/wire-enums.ts";
import type { UserStatusRecord } from "#www/chats/model/user-record.ts";
import type { TransportRequests } from "#www/transport/proxy/channel-service.ts";
import { deserializeUserStatus, serializeUserStatus } from "#www/transport/wire/user-status.ts";
import type { ChatLocator } from "./history-requests.ts";
import { type SentMessage, toSentMessage } from "./message-requests.ts";

/** `duration` in microseconds. */
export interface ChatSubscription extends ChatLocator {
  duration: number;
  type: SubscriptionMessageType;
}

/** Presence and statuses, and what the backend is to push for a while. */
export function createSubscriptionRequests(transport: TransportRequests) {
  const subscribe = async ({ chatId, inviteHash, duration, type }: ChatSubscription): Promise<void> => {
    await transport.subscribe({ ChatId: chatId, InviteHash: inviteHash, Duration: duration, Type: type });
  };

  return {
    subscribe,
    // The type is written after the spread, so a stray one in the argument cannot replace it.
    subscribeTranslations: (subscription: Omit<ChatSubscription, "type">) =>
      subscribe({ ...subscription, type: SubscriptionMessageType.TRANSLATION_MESSAGE }),

    async subscribeHeartbeat({ guid, duration }: { guid: string; duration: number }) {
      const request = { Guid: guid, Duration: duration, Type: SubscriptionMessageType.HEARTBEAT };
      const { OnlineDuration: onlineDuration, LastSeenTsMcs = 0 } = await transport.subscribe(request);
      // 1767164400000999 becomes 1767164400000, and a missing time becomes 0. The online duration
      // is passed on unconverted and may be undefined.
      return { onlineDuration, lastSeenMs: Math.floor(LastSeenTsMcs / 1000) };
    },

    async subscribeToUsersStatuses({ guids, duration }: { guids: string[]; duration: number }) {
      const request = { Guids: guids, Duration: duration, Type: SubscriptionMessageType.USER_STATUS };
      const { UserStatuses = [], CurrentTime } = await transport.subscribe(request);
      const lastMessages: Record<string, UserStatusRecord> = {};
      // Keyed by guid: a repeated guid keeps its last entry, and a user missing from the answer
      // has no entry at all.
      for (const { Guid = "", Timestamp = 0, UserStatus = {} } of UserStatuses) {
        lastMessages[Guid] = deserializeUserStatus(Guid, Timestamp, UserStatus, CurrentTime);
      }
      // A missing time stays undefined instead of turning into NaN.
      return { lastMessages, serverCurrentTime: CurrentTime && Math.floor(CurrentTime / 1000) };
    },

    async sendHeartbeat(AppState: HeartbeatAppState): Promise<{ status: number }> {
      const { Status } = await transport.push({ Heartbeat: { AppState } });
      // No status counts as fully committed, so the heartbeat adapter goes on waiting for the
      // event unless it was told to force the touch.
      return { status: Status ?? CommitStatus.FULLY_COMMITTED };
    },

    async setUserStatus(status: UserStatusRecord): Promise<Pick<SentMessage, "messageInfo">> {
      // The type promises only messageInfo, although the object may carry a rate_limit too.
      return toSentMessage(await transport.push({ UserStatus: serializeUserStatus(status) }));
    },
  };
}
