/*
 * Carries out what a client pushes: posting, deleting, reacting, marking as read, pinning, typing,
 * status and calls. One table maps each kind of message to its handler, and commit runs the
 * handler of the kind that is filled in. Some handlers leave the work to an action, others change
 * the world themselves and then tell the people concerned through passOn, which stamps the message
 * with the next time of the world's clock. A handler returns something only if the sender needs to
 * learn a time or number.
 */
import { findChat, findMessage } from "#service/actions/find-chat.ts";
import { deleteMessage, postMessage } from "#service/actions/post-message.ts";
import { react, vote } from "#service/actions/react.ts";
import { readMessages } from "#service/actions/read-messages.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { ClientMessage } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import type { RequestContext } from "./methods.ts";
import { onlineSeconds } from "./subscribe.ts";

/** What the answer tells of what was stored. */
interface Committed {
  timestamp: number;
  seqNo?: number;
  /** The same client sent it before. */
  repeated?: boolean | undefined;
}

/**
 * Ties each handler to the content of its own kind, so a handler under the wrong key does not
 * compile. Kinds may be missing, and commit refuses those.
 */
type Kinds = {
  [Kind in keyof ClientMessage]?: (
    context: RequestContext,
    content: NonNullable<ClientMessage[Kind]>,
  ) => Committed | undefined;
};

/**
 * The order of the keys matters, because commit takes the first one that the message fills.
 */
const kinds: Kinds = {
  Plain: ({ world, guid, rateLimit }, plain) => {
    // Taken before posting, so a message over the limit is not stored. Of the handlers here only
    // this one draws on the limit, and the wait goes along with the refusal to tell the client
    // when to try again.
    const wait = rateLimit.take(guid);
    if (wait > 0) throw new CommitRefusal(CommitStatus.RATE_LIMIT_EXCEEDED, "Too many messages", wait);
    const { message, repeated } = postMessage(world, guid, plain);
    return { timestamp: message.timestamp, seqNo: message.seqNo, repeated };
  },
  Delete: ({ world, guid }, reference) => {
    deleteMessage(world, guid, reference);
  },
  Reaction: ({ world, guid }, reaction) => {
    react(world, guid, reaction);
  },
  Vote: ({ world, guid }, request) => {
    vote(world, guid, request);
  },
  SeenMarker: ({ world, guid }, marker) => {
    readMessages(world, guid, marker);
  },
  Typing: ({ world, guid }, typing) => {
    const chat = findChat(world, guid, typing.ChatId, "write");
    // The sender is left out of the receivers, unlike for a pin, which goes to all members.
    const others = chat.memberGuids.filter(member => member !== guid);
    // The id of the chat that was found replaces the one the client sent.
    passOn(world, guid, others, { Typing: { ...typing, ChatId: chat.id } }, chat.id);
  },
  Pin: ({ world, guid }, reference) => {
    const chat = findChat(world, guid, reference.ChatId, "pin_message");
    // A missing or zero time takes the pin away. Otherwise the message is looked up first, so the
    // stored time is that of a message in this chat.
    if (reference.Timestamp) chat.record.pinned = findMessage(chat, reference).timestamp;
    else delete chat.record.pinned;
    // Saved before the others are told, so an error while saving keeps the news from going out.
    world.saveChat(chat);
    const pin = { ChatId: chat.id, Timestamp: reference.Timestamp ?? 0 };
    passOn(world, guid, chat.memberGuids, { Pin: pin }, chat.id);
  },
  ClearUserHistory: ({ world, guid }, { ChatId }) => {
    const chat = findChat(world, guid, ChatId, "read");
    // Without any message there is no point in time to clear up to, so nothing is stored or sent.
    if (!chat.last) return;
    const { timestamp, seqNo } = chat.last;
    // Clears up to the newest message for this person only; other members keep theirs, and so only
    // this person is told.
    world.saveCleared(chat, guid, timestamp);
    passOn(world, guid, [guid], { ClearUserHistory: { ChatId: chat.id, Timestamp: timestamp, SeqNo: seqNo } });
  },
  ChatApproval: ({ world, guid }, approval) => {
    findChat(world, guid, approval.ChatId, "read");
    passOn(world, guid, [guid], { ChatApproval: approval });
  },
  Heartbeat: ({ world, guid }) => {
    const person = world.people.get(guid);
    if (!person) return;
    // The clock is asked here and once more in passOn, so the time in the heartbeat and the time
    // of the message that carries it come from two separate calls.
    person.lastSeen = world.clock.next();
    const Heartbeat = { OnlineDuration: onlineSeconds, LastSeenTsMcs: person.lastSeen };
    passOn(world, guid, [guid], { Heartbeat }, guid);
  },
  UserStatus: ({ world, guid }, status) => {
    const person = world.people.get(guid);
    if (!person) return;
    // Sent first because passOn hands out the time; the same value is then stored with the status
    // and returned to the sender.
    const timestamp = passOn(world, guid, [guid], { UserStatus: status }, guid);
    person.status = { timestamp, value: status };
    world.savePerson(person);
    return { timestamp };
  },
  BotRequest: ({ world, bots }, request) => {
    const chat = world.chats.get(request.ChatId ?? "");
    if (chat) bots.act(chat, request);
  },
  CallingMessage: ({ calls, session }, message) => {
    calls.handle(session, message);
  },
  MeetingCallingMessage: ({ meetings, guid }, message) => {
    meetings.handle(guid, message);
  },
  Report: () => undefined,
};

/** Carries out the one filled kind. */
export function commit(context: RequestContext, message: ClientMessage): Committed | undefined {
  // Runs one handler at most: a message that fills both Plain and Typing is posted, and its Typing
  // is ignored. Content that is not an object is passed over as if it were missing.
  for (const [kind, handle] of Object.entries(kinds)) {
    const content = message[kind as keyof ClientMessage];
    if (content && typeof content === "object") return handle(context, content as never);
  }
  throw new CommitRefusal(CommitStatus.BAD_REQUEST, "No known kind of message");
}

/**
 * Returns the time it stamped on the message, so that a caller can store the same one. An unknown
 * sender leaves From undefined and does not stop the delivery.
 */
function passOn(world: World, from: string, to: Iterable<string>, message: ClientMessage, watched?: string): number {
  const person = world.people.get(from);
  const timestamp = world.clock.next();
  const info = { From: person && toWireAuthor(person), Timestamp: timestamp };
  world.deliver(to, { ClientMessage: message, ServerMessageInfo: info }, watched);
  return timestamp;
}
