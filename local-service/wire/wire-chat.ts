/*
 * Translates chats from the service's model into the two forms that clients read: the history
 * answer and the registry's chat record. Both are made for one person, since rights, role, read
 * positions and partner depend on who asks. toChatHistory puts its answer together from personal
 * fields, chat data and messages, and the request's filters decide which of these go in. Role,
 * rights and relation version come from the same helpers in both forms, so that a client can
 * compare them.
 */
import type { Chat } from "#service/model/chat.ts";
import { privateMembers } from "#service/model/ids.ts";
import type { Message } from "#service/model/message.ts";
import { roleOf } from "#service/model/rights.ts";
import type { World } from "#service/model/world.ts";
import type { HistoryRequest, WireChatHistory, WireMyRole } from "#shared/protocol/history.ts";
import type { RegistryChat, RegistryChatMember } from "#shared/protocol/registry-records.ts";
import { toServerMessageFor, unreadMentions } from "./wire-message.ts";
import { toWireUser } from "./wire-person.ts";

const countedMembers = 100;

type TranslationFilter = NonNullable<HistoryRequest["TranslationDataFilter"]>;

/**
 * Gives the other of the two members, or undefined where the id yields no pair. In a chat with
 * oneself both members are the same, and so is the partner.
 */
export function partnerOf(chat: Chat, guid: string): string | undefined {
  const members = privateMembers(chat.id);
  return members && (members[0] === guid ? members[1] : members[0]);
}

/** One chat of a history answer, with the given messages. */
export function toChatHistory(
  world: World,
  chat: Chat,
  guid: string,
  messages: readonly Message[],
  request: HistoryRequest,
): WireChatHistory {
  // A missing message filter counts as an empty one, so chat data is included by default. With
  // OnlyTimestamps it is left out unless ChatDataFilter asks for it.
  const { MessageDataFilter: filter = {}, TranslationDataFilter: translation } = request;
  // A lastEdit of 0 means that there is no edit to report and is left out. Spreading false adds
  // nothing, which is how the optional groups below drop out.
  return {
    ChatId: chat.id,
    LastTsMcs: chat.last?.timestamp,
    LastSeqNo: chat.last?.seqNo,
    LastEditTsMcs: chat.lastEdit || undefined,
    HistoryStartTsMcs: chat.clearedUntil.get(guid),
    ApproximateOnlineUserCount: onlineCount(world, chat),
    ...(!request.DropPersonalFields && toPersonalFields(world, chat, guid)),
    ...((request.ChatDataFilter || !filter.OnlyTimestamps) && toChatData(world, chat, guid, request)),
    Messages: messages.map(message => {
      const envelope = toServerMessageFor(world, message, chat, guid);
      const { ServerMessageInfo: info, ClientMessage } = envelope;
      if (info && translation) info.Translation = findTranslation(message, translation);
      const plain = ClientMessage?.Plain;
      // Without their contents, messages keep what tells their kind and their poll's results.
      if (filter.DropPayload && plain) {
        // Puts a new, smaller object into the envelope and leaves the old contents unchanged, in
        // case they belong to the stored message.
        envelope.ClientMessage = { Plain: { ChatId: plain.ChatId, PayloadId: plain.PayloadId, Poll: plain.Poll } };
      }
      return { ServerMessage: envelope };
    }),
  };
}

/**
 * Without a TranslationFor list every message qualifies; with one, just the timestamps named in
 * it. A message that has no translation in the wanted language gives undefined.
 */
const findTranslation = ({ timestamp, translations }: Message, wanted: TranslationFilter) =>
  !wanted.TranslationFor || wanted.TranslationFor.includes(timestamp)
    ? translations?.find(({ LanguageCode }) => LanguageCode === wanted.LanguageCode)
    : undefined;

/** Not worth counting in a large chat, where it changes all the time. */
function onlineCount(world: World, { isPrivate, memberGuids }: Chat): number | undefined {
  // A chat of exactly 100 members is still counted, one of 101 is not. Undefined means not
  // counted, which differs from a count of 0.
  if (isPrivate || memberGuids.length > countedMembers) return undefined;
  return memberGuids.filter(guid => world.presence.isOnline(guid)).length;
}

function toPersonalFields(world: World, chat: Chat, guid: string): WireChatHistory {
  const read = chat.read.get(guid);
  let seen = { timestamp: 0, seqNo: 0 };
  // Finds how far anybody else has read. With others at 4 and 9 and the asking person at 12, the
  // result is 9, because one's own reading must not mark one's messages as seen. If nobody else
  // has read anything, both values stay 0.
  for (const [reader, position] of chat.read) if (reader !== guid && position.seqNo > seen.seqNo) seen = position;
  return {
    MyRole: toMyRole(world, chat, guid),
    LastSeenTsMcs: seen.timestamp,
    LastSeenSeqNo: seen.seqNo,
    LastSeenByMeTsMcs: read?.timestamp,
    LastSeenByMeSeqNo: read?.seqNo,
    LastSeenByMeVersion2: read?.version,
    MentionTsMcs: unreadMentions(chat, guid),
    ApprovedByMe: true,
  };
}

function toChatData(world: World, chat: Chat, guid: string, request: HistoryRequest): WireChatHistory {
  const { record } = chat;
  // The pin is kept as a timestamp and looked up here. If no message is found for it,
  // PinnedMessages is left out while PinnedTsMcs is still sent.
  const pinned = record.pinned && chat.find(record.pinned);
  const parent = world.parentOf(chat);
  // A thread hangs on a message of its parent chat, so that message is looked up there, by the
  // thread's timestamp, and not in the thread itself.
  const parentMessage = chat.thread && parent?.find(chat.thread.timestamp);
  const withParent = parent && parentMessage && !request.MessageDataFilter?.DropThreadParentMessage;
  const partner = world.people.get(partnerOf(chat, guid) ?? "");
  // A private chat is described by its partner and a version, any other by its name, picture and
  // number of members. The fields after that are common to both.
  return {
    ...(chat.isPrivate
      ? { PartnerInfo: partner && toWireUser(partner), PrivateChatInfo: { Version: record.version } }
      : {
          ChatInfo: {
            Name: record.name,
            Description: record.description,
            Alias: record.alias,
            AvatarUrl: record.avatarId,
            Version: record.version,
            MemberCount: chat.memberGuids.length,
            InviteHash: record.inviteHash,
            IsPublic: record.isPublic,
          },
        }),
    PinnedMessages: pinned ? [{ ServerMessage: toServerMessageFor(world, pinned, chat, guid) }] : undefined,
    PinnedTsMcs: record.pinned,
    ThreadParentMessage: withParent ? toServerMessageFor(world, parentMessage, parent, guid) : undefined,
  };
}

/** What somebody may do in a thread changes with the chat that holds it. */
function relationVersion(world: World, chat: Chat, guid: string): number {
  // Takes the higher of the two versions: 3 in the thread and 7 in the parent give 7, so a change
  // in either can make the client's copy outdated. A missing parent or membership counts as 0,
  // which leaves Math.max with numbers alone.
  const versions = [chat, world.parentOf(chat)].map(place => place?.record.members[guid]?.version ?? 0);
  return Math.max(...versions);
}

/**
 * Holds the same values as toChatMember under the history protocol's names. A change to one
 * usually belongs in the other.
 */
function toMyRole(world: World, chat: Chat, guid: string): WireMyRole {
  const version = relationVersion(world, chat, guid);
  return { Role: roleOf(chat, guid), Rights: world.rightsOf(chat, guid), Version: version };
}

export function toChatMember(world: World, chat: Chat, guid: string): RegistryChatMember {
  const version = relationVersion(world, chat, guid);
  return { role: roleOf(chat, guid), rights: world.rightsOf(chat, guid), version };
}

/**
 * For a channel the list of members is withheld, while their number and the admins are still
 * given. Rights appear twice, at the top and within chat_member, both worked out for the person
 * who asks.
 */
export function toRegistryChat(world: World, chat: Chat, guid: string): RegistryChat {
  const { record } = chat;
  const members = Object.entries(record.members);
  return {
    chat_id: chat.id,
    name: record.name,
    description: record.description,
    avatar_id: record.avatarId,
    alias: record.alias,
    version: record.version,
    invite_hash: record.inviteHash,
    public: record.isPublic,
    members: chat.isChannel ? undefined : members.map(([member]) => member),
    members_count: members.length,
    roles: { admin: members.filter(([, { role }]) => role === "admin").map(([member]) => member) },
    rights: world.rightsOf(chat, guid),
    chat_member: toChatMember(world, chat, guid),
    partner_guid: partnerOf(chat, guid),
  };
}
