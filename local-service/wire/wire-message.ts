/*
 * Turns stored messages into the envelopes that clients receive. `toServerMessage` builds what is
 * the same for every reader, and `toServerMessageFor` lays one reader's thread position, poll
 * choices, own reaction and read counts over it. A forwarded message goes through the same common
 * envelope and keeps just a part of it. People are looked up in the world by guid at each call, so
 * an envelope carries the person's present record.
 */
import type { Chat } from "#service/model/chat.ts";
import { threadId } from "#service/model/ids.ts";
import { type Message, mentions } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import type {
  ServerMessage,
  WireForwardedMessage,
  WireMessageReactions,
  WireThreadState,
} from "#shared/protocol/server-message.ts";
import type { WirePollResults } from "#shared/protocol/wire-content.ts";
import { ModerationAction } from "#shared/protocol/wire-enums.ts";
import { toWireAuthor } from "./wire-person.ts";

const recentPeople = 3;
/** Reads are counted by going through all members: not in large chats. */
const countedMembers = 200;

/**
 * A guid without a person is dropped, so the result may be shorter than the input and positions
 * need not match: `a`, `x`, `b` with `x` unknown gives two users. Callers that take `[0]` then get
 * undefined.
 */
export const wireUsers = (world: World, guids: readonly string[] = []) =>
  guids.flatMap(guid => {
    const person = world.people.get(guid);
    return person ? [toWireAuthor(person)] : [];
  });

/**
 * Either mark is enough. It reduces the content to its ids and also drops the forwarded messages.
 */
const isTakenAway = ({ deleted, moderation }: Message) => deleted || moderation === ModerationAction.DELETE;

/** The envelope as every receiver gets it; `toServerMessageFor` adds what differs by reader. */
export function toServerMessage(world: World, message: Message): ServerMessage {
  const author = world.people.get(message.from);
  return {
    ClientMessage: {
      Plain: isTakenAway(message)
        ? { ChatId: message.chatId, PayloadId: message.plain?.PayloadId }
        : withPollResults(world, message),
      SystemMessage: message.system,
      PersistentInlineButtons: message.buttons,
    },
    ServerMessageInfo: {
      From: author && toWireAuthor(author),
      Timestamp: message.timestamp,
      SeqNo: message.seqNo,
      PrevTimestamp: message.previous,
      Version: message.version,
      LastEditTsMcs: message.editedAt,
      Deleted: message.deleted,
      ModerationAction: message.moderation,
      Views: message.views,
      ForwardCount: message.forwards,
      NotificationBehaviour: message.plain?.NotificationBehaviour,
    },
    ForwardedMessages: isTakenAway(message) ? undefined : message.forwarded,
    MentionedUsers: message.plain?.MentionedUserIds && wireUsers(world, message.plain.MentionedUserIds),
    ...(message.reactions && toReactions(world, message)),
  };
}

export function toServerMessageFor(world: World, message: Message, chat: Chat, guid: string): ServerMessage {
  const result = toServerMessage(world, message);
  const info = result.ServerMessageInfo;
  // A thread is a chat of its own, found by an id made from this chat and the message's timestamp.
  // Without such a chat the state stays undefined.
  if (info) info.ThreadState = toThreadState(world.chats.get(threadId(chat.id, message.timestamp)), guid);
  const poll = result.ClientMessage?.Plain?.Poll;
  // Writing here is harmless to the stored message, because `withPollResults` has already copied
  // the poll.
  if (poll) poll.MyChoices = message.votes?.[guid]?.choices;
  // Read counts go to the author alone, and not in channels. Their keys differ from those of the
  // reactions, so the spread overwrites nothing.
  return {
    ...result,
    MyReaction: message.reactions?.[guid]?.type,
    ...(message.from === guid && !chat.isChannel && toReads(world, message, chat)),
  };
}

/** What a message becomes inside the message that forwards it. */
export function toForwarded(world: World, message: Message): WireForwardedMessage {
  const { ClientMessage, ...rest } = toServerMessage(world, message);
  const { ServerMessageInfo, MentionedUsers, ForwardedMessages } = rest;
  return { Payload: ClientMessage?.Plain, ServerMessageInfo, MentionedUsers, ForwardedMessages };
}

/**
 * Sorting newest first serves both lists: the map keeps insertion order, so types stand by their
 * latest use. Type 2 at 30, type 1 at 20 and type 2 at 10 give type 2 twice, then type 1 once.
 */
export function toReactions(world: World, message: Message): WireMessageReactions {
  const reactions = Object.entries(message.reactions ?? {}).sort(([, a], [, b]) => b.at - a.at);
  const counts = new Map<number, number>();
  for (const [, { type }] of reactions) counts.set(type, (counts.get(type) ?? 0) + 1);
  return {
    Reactions: [...counts].map(([Type, Count]) => ({ Type, Count })),
    UserReactions: reactions.slice(0, recentPeople).map(([guid, { type, at }]) => ({
      User: wireUsers(world, [guid])[0],
      Timestamp: at,
      Type: type,
    })),
    ReactionsVersion: message.reactionsVersion ?? 0,
  };
}

/**
 * A vote with several choices counts for each answer but once as a voter: choices [0, 2] and [2]
 * over three answers give 1, 0, 2 and a `VotedCount` of 2.
 */
export function toPollResults(world: World, message: Message): WirePollResults {
  const votes = Object.entries(message.votes ?? {}).sort(([, a], [, b]) => b.at - a.at);
  const answers = message.plain?.Poll?.Answers ?? [];
  return {
    Answers: answers.map((_, index) => votes.filter(([, { choices }]) => choices.includes(index)).length),
    VotedCount: votes.length,
    Version: message.votesVersion ?? 0,
    Completed: false,
    RecentVoters: message.plain?.Poll?.IsAnonymous
      ? []
      : wireUsers(
          world,
          votes.slice(0, recentPeople).map(([guid]) => guid),
        ),
  };
}

function withPollResults(world: World, message: Message) {
  const { plain } = message;
  return plain?.Poll ? { ...plain, Poll: { ...plain.Poll, Results: toPollResults(world, message) } } : plain;
}

export function readersOf(message: Message, chat: Chat): { guid: string; at: number }[] {
  const readers = [];
  for (const [guid, position] of chat.read) {
    // Reading is a position, not a mark per message: whoever has read up to 500 has read the
    // message at 500 and those before it.
    if (guid !== message.from && position.timestamp >= message.timestamp) readers.push({ guid, at: position.at });
  }
  return readers.sort((a, b) => b.at - a.at);
}

function toReads(world: World, message: Message, chat: Chat): WireMessageReactions {
  // The empty object adds no read fields to the envelope. Exactly 200 positions are still counted.
  if (chat.read.size > countedMembers) return {};
  const readers = readersOf(message, chat);
  return {
    ReadsCount: readers.length,
    ReadsVersion: readers.length,
    ShowReadsCount: !chat.isPrivate,
    RecentUserReads: readers.slice(0, recentPeople).map(({ guid, at }) => ({
      User: wireUsers(world, [guid])[0],
      Timestamp: at,
    })),
    SeenByPartnerMcs: chat.isPrivate ? readers[0]?.at : undefined,
  };
}

function toThreadState(thread: Chat | undefined, guid: string): WireThreadState | undefined {
  // Without a last message there is nothing to compare a read position with.
  if (!thread?.last) return undefined;
  const read = thread.read.get(guid);
  return {
    LastSeqNo: thread.last.seqNo,
    LastTsMcs: thread.last.timestamp,
    LastSeenByMeSeqNo: read?.seqNo,
    LastSeenByMeTsMcs: read?.timestamp,
    LastSeenByMeVersion2: read?.version,
    MentionTsMcs: unreadMentions(thread, guid),
  };
}

export function unreadMentions(chat: Chat, guid: string): number[] {
  // Adding 1 leaves out the message at the read position: read up to 500, the search starts at
  // 501. Who has read nothing starts at 1.
  const first = chat.indexFrom((chat.read.get(guid)?.timestamp ?? 0) + 1);
  return chat.messages
    .slice(first)
    .filter(message => message.from !== guid && mentions(message, guid))
    .map(({ timestamp }) => timestamp);
}
