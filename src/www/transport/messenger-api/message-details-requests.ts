/*
 * Asks the transport who voted in a poll and who reacted to or read a message, and passes the
 * answers to the readers that make records of them. Paging is up to the caller: its cursor is sent
 * as MaxTimestamp, and no position is remembered between calls.
 */
import type { CountersFilter } from "#shared/protocol/wire-enums.ts";
import type { MessageKey, UserReaction, UserRead } from "#www/chats/model/message-record.ts";
import type { TransportRequests } from "#www/transport/proxy/channel-service.ts";
import { deserializePollInfo, type PollInfo } from "#www/transport/wire/poll-info-reader.ts";
import { deserializeUserReaction, deserializeUserRead } from "#www/transport/wire/reaction-readers.ts";

export interface PollInfoQuery {
  messageKey: MessageKey;
  /** The message that forwards the poll. */
  parentMessageKey?: MessageKey | undefined;
  answerId?: number | undefined;
  /** 0 for the first page. */
  cursor?: number | undefined;
  limit?: number | undefined;
  returnResults?: boolean | undefined;
}

export interface UserReactionsQuery extends MessageKey {
  inviteHash?: string | undefined;
  limit?: number | undefined;
  cursor?: number | undefined;
  mode?: CountersFilter | undefined;
}

/** Who voted, reacted and read. */
export function createMessageDetailsRequests(transport: TransportRequests) {
  return {
    async requestPollInfo(query: PollInfoQuery): Promise<PollInfo> {
      const { messageKey, parentMessageKey, answerId, cursor, limit, returnResults } = query;
      // The request is addressed to the outer message. For poll 1 of chat g.0.x, forwarded by
      // message 2 of a_b, it names a_b and 2, and the poll itself goes into ForwardedMessageRef.
      // Without a parent the poll's own key is used and no reference is sent.
      const { chatId, timestamp } = parentMessageKey ?? messageKey;
      // Compared with undefined because 0 is a real cursor: answer 1 with cursor 0 sends {
      // AnswerId: 1, MaxTimestamp: 0 }, but answer 1 without a cursor sends no filter.
      const isPage = answerId !== undefined && cursor !== undefined;
      const answer = await transport.pollInfo({
        ChatId: chatId,
        Timestamp: timestamp,
        Limit: limit,
        ReturnResults: returnResults,
        ...(isPage && { AnswerFilter: { AnswerId: answerId, MaxTimestamp: cursor } }),
        ...(parentMessageKey && {
          ForwardedMessageRef: { ChatId: messageKey.chatId, Timestamp: messageKey.timestamp },
        }),
      });
      return deserializePollInfo(answer);
    },

    async getUserReactions(
      query: UserReactionsQuery,
    ): Promise<{ userReactions: UserReaction[]; userReads: UserRead[] }> {
      // A list that the answer leaves out becomes an empty one, so callers can iterate without a
      // check.
      const { UserReactions = [], UserReads = [] } = await transport.userReactions({
        ChatId: query.chatId,
        Timestamp: query.timestamp,
        InviteHash: query.inviteHash,
        Limit: query.limit,
        MaxTimestamp: query.cursor,
        Mode: query.mode,
      });
      return {
        userReactions: UserReactions.map(deserializeUserReaction),
        userReads: UserReads.map(deserializeUserRead),
      };
    },

    async getMyReactions(chatId: string, timestamp: number, inviteHash?: string): Promise<number | undefined> {
      // The same backend method as in getUserReactions, but with a limit of 0, as only the user's
      // own reaction is read from the answer.
      const request = { ChatId: chatId, Timestamp: timestamp, InviteHash: inviteHash, Limit: 0 };
      return (await transport.userReactions(request)).MyReaction;
    },
  };
}
