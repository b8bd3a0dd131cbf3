/*
 * Reads who reacted to a message and who read it. deserializeReactions combines the counts and the
 * single reactions into one record, and people are read as partial users, even from an empty
 * object.
 */
import type { WireMessageReactions, WireUserReaction, WireUserRead } from "#shared/protocol/server-message.ts";
import type { MessageReactions, UserReaction, UserRead } from "#www/chats/model/message-record.ts";
import { deserializePartialUser } from "./user-readers.ts";

export const deserializeUserReaction = ({ User, Timestamp, Type }: WireUserReaction): UserReaction => ({
  user: deserializePartialUser(User ?? {}),
  timestamp: Timestamp ?? 0,
  type: Type ?? 0,
});

export const deserializeUserRead = ({ User, Timestamp }: WireUserRead): UserRead => ({
  user: deserializePartialUser(User ?? {}),
  timestamp: Timestamp ?? 0,
});

/** Nothing for a message that the backend says nothing of. */
export function deserializeReactions(envelope: WireMessageReactions): MessageReactions | undefined {
  const { Reactions, UserReactions, ReactionsVersion } = envelope;
  // An empty list or a version of 0 still counts as an answer and gives a record, which can show
  // that no reactions are left. Undefined makes the message reader leave the field out.
  if (!Reactions && !UserReactions && ReactionsVersion === undefined) return undefined;
  return {
    reactions: (Reactions ?? []).map(({ Type = 0, Count = 0 }) => ({ type: Type, count: Count })),
    userReactions: (UserReactions ?? []).map(deserializeUserReaction),
    version: ReactionsVersion ?? 0,
  };
}
