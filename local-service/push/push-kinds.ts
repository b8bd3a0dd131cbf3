import { findChat, findMessage } from "#service/actions/find-chat.ts";
import { deleteMessage, postMessage } from "#service/actions/post-message.ts";
import { react, vote } from "#service/actions/react.ts";
import { readMessages } from "#service/actions/read-messages.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { ClientMessage } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import type { Hub } from "./hub.ts";

export interface PushContext {
  world: World;
  hub: Hub;
  guid: string;
}

interface Committed {
  message?: Message;
  repeated?: boolean;
}

type Kinds = {
  [Kind in keyof ClientMessage]?: (
    context: PushContext,
    content: NonNullable<ClientMessage[Kind]>,
  ) => Committed | undefined;
};

const kinds: Kinds = {
  Plain: ({ world, guid }, plain) => postMessage(world, guid, plain),
  Delete: ({ world, guid }, reference) => ({ message: deleteMessage(world, guid, reference) }),
  Reaction: ({ world, guid }, reaction) => ({ message: react(world, guid, reaction) }),
  Vote: ({ world, guid }, request) => ({ message: vote(world, guid, request) }),
  SeenMarker: ({ world, guid }, marker) => {
    readMessages(world, guid, marker);
  },
  Typing: (context, typing) => {
    const chat = findChat(context.world, context.guid, typing.ChatId, "write");
    const others = chat.memberGuids.filter(member => member !== context.guid);
    passOn(context, others, { Typing: { ...typing, ChatId: chat.id } }, chat.id);
  },
  Pin: (context, reference) => {
    const { world, guid } = context;
    const chat = findChat(world, guid, reference.ChatId, "pin_message");
    if (reference.Timestamp) chat.record.pinned = findMessage(chat, reference).timestamp;
    else delete chat.record.pinned;
    world.saveChat(chat);
    passOn(context, chat.memberGuids, { Pin: { ChatId: chat.id, Timestamp: reference.Timestamp ?? 0 } }, chat.id);
  },
  ClearUserHistory: (context, { ChatId }) => {
    const chat = findChat(context.world, context.guid, ChatId, "read");
    if (!chat.last) return;
    const { timestamp, seqNo } = chat.last;
    context.world.saveCleared(chat, context.guid, timestamp);
    passOn(context, [context.guid], { ClearUserHistory: { ChatId: chat.id, Timestamp: timestamp, SeqNo: seqNo } });
  },
  ChatApproval: (context, approval) => {
    findChat(context.world, context.guid, approval.ChatId, "read");
    passOn(context, [context.guid], { ChatApproval: approval });
  },
  Heartbeat: context => {
    const { world, guid } = context;
    const person = world.people.get(guid);
    if (person) person.lastSeen = world.clock.next();
    passOn(context, [guid], { Heartbeat: { OnlineDuration: 60, LastSeenTsMcs: person?.lastSeen } }, guid);
  },
  UserStatus: (context, status) => {
    const { world, guid } = context;
    const person = world.people.get(guid);
    if (!person) return;
    person.status = { timestamp: world.clock.next(), value: status };
    world.savePerson(person);
    passOn(context, [guid], { UserStatus: status }, guid, person.status.timestamp);
  },
  BotRequest: () => {},
  Report: () => {},
};

/** Carries out the one filled kind. */
export function commit(context: PushContext, message: ClientMessage): Committed {
  for (const [kind, handle] of Object.entries(kinds)) {
    const content = message[kind as keyof ClientMessage];
    if (content && typeof content === "object") return handle(context, content as never) ?? {};
  }
  throw new CommitRefusal(CommitStatus.BAD_REQUEST, "No known kind of message");
}

function passOn(
  { world, guid }: PushContext,
  guids: Iterable<string>,
  message: ClientMessage,
  watched?: string,
  timestamp = world.clock.next(),
): void {
  const person = world.people.get(guid);
  const info = { From: person && toWireAuthor(person), Timestamp: timestamp };
  world.deliver(guids, { ClientMessage: message, ServerMessageInfo: info }, watched);
}
