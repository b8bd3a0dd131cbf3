/*
 * Turns a pushed message into at most one typed event. One ordered table links each field of
 * `ClientMessage` to its decoder, and both exported functions walk that table, so they agree on
 * the kind of a message. A recognized kind can still yield no event, which lets the caller tell a
 * message it should ignore from one it does not know.
 */
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { type ServerEvent, ServerEventType } from "#www/chats/model/server-event.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import {
  deserializeBotRequest,
  deserializeChatApproval,
  deserializeClearHistoryMessage,
  deserializeHeartbeat,
  deserializeNotificationMessage,
  deserializePin,
  deserializeReactionsFromIncomingMessage,
  deserializeSeenMarker,
  deserializeStateSync,
  deserializeTranslationMessage,
  deserializeTyping,
  deserializeUserStatus,
  deserializeVote,
} from "#www/transport/wire/event-readers.ts";
import {
  deserializeMeetingCallingMessage,
  isOwnMeetingCallingMessage,
} from "#www/transport/wire/meeting-calling-reader.ts";
import { deserializeEphemeralMessage, deserializePlainMessage } from "#www/transport/wire/plain-message-reader.ts";
import { deserializeSystemMessage } from "#www/transport/wire/system-message-reader.ts";
import { deserializePartialUser } from "#www/transport/wire/user-readers.ts";

type Kinds = NonNullable<ServerMessage["ClientMessage"]>;
/**
 * Decoders get the whole message as well as its `ClientMessage`, since some readers need the
 * former and others only their own field. A result of undefined means that the kind is known but
 * gives no event.
 */
type Decoder = (message: ServerMessage, kinds: Kinds, enableNestedForwards: boolean) => ServerEvent | undefined;

/** In the order in which the fields are tested: the first that is filled decides. */
const decoders: readonly (readonly [field: keyof Kinds, decode: Decoder])[] = [
  ["StateSync", message => ({ type: ServerEventType.STATE_SYNC, data: deserializeStateSync(message) })],
  [
    "Plain",
    (message, _, nested) => ({ type: ServerEventType.PLAIN, data: deserializePlainMessage(message, false, nested) }),
  ],
  [
    "Ephemeral",
    message =>
      getStaticFlag("enableEphemeralMessages", false)
        ? { type: ServerEventType.EPHEMERAL, data: deserializeEphemeralMessage(message) }
        : undefined,
  ],
  ["SystemMessage", message => ({ type: ServerEventType.SYSTEM, data: deserializeSystemMessage(message) })],
  [
    "Typing",
    message => ({ type: ServerEventType.TYPING, data: deserializeTyping(message), users: readSender(message) }),
  ],
  ["SeenMarker", message => ({ type: ServerEventType.SEEN_MARKER, data: deserializeSeenMarker(message) })],
  ["BotRequest", message => ({ type: ServerEventType.BOT, data: deserializeBotRequest(message) })],
  ["Heartbeat", message => ({ type: ServerEventType.HEARTBEAT, data: deserializeHeartbeat(message) })],
  ["ChatApproval", message => ({ type: ServerEventType.APPROVAL, data: deserializeChatApproval(message) })],
  ["Pin", message => ({ type: ServerEventType.PIN, data: deserializePin(message) })],
  ["CallingMessage", (_, { CallingMessage = {} }) => ({ type: ServerEventType.CALLING, data: CallingMessage })],
  [
    "ClearUserHistory",
    message => ({ type: ServerEventType.CLEAR_HISTORY, data: deserializeClearHistoryMessage(message) }),
  ],
  [
    "Reaction",
    message => {
      // The reader may find nothing to report; its empty result then becomes the result of the
      // decoder, and no event is made.
      const data = deserializeReactionsFromIncomingMessage(message);
      return data && { type: ServerEventType.REACTIONS, data };
    },
  ],
  ["Notification", message => ({ type: ServerEventType.NOTIFICATION, data: deserializeNotificationMessage(message) })],
  ["Vote", message => ({ type: ServerEventType.VOTE, data: deserializeVote(message) })],
  [
    "MeetingCallingMessage",
    (message, { MeetingCallingMessage = {} }) =>
      isOwnMeetingCallingMessage(MeetingCallingMessage)
        ? undefined
        : { type: ServerEventType.MEETING_CALLING, data: deserializeMeetingCallingMessage(message) },
  ],
  [
    "TranslationMessage",
    (_, { TranslationMessage = {} }) => ({
      type: ServerEventType.TRANSLATION,
      data: deserializeTranslationMessage(TranslationMessage),
    }),
  ],
  ["UserStatus", message => ({ type: ServerEventType.USER_STATUS, data: deserializeUserStatus(message) })],
];

/** Whoever types may not be known yet, and their name is to be shown at once. */
function readSender({ ServerMessageInfo }: ServerMessage): ServerEvent["users"] {
  const sender = ServerMessageInfo?.From;
  // A sender without a display name, or with an empty one, is left out, since there would be no
  // name to show. `{ Guid: "anna", DisplayName: "Anna Berg" }` gives a list of one user, `{ Guid:
  // "anna" }` gives undefined.
  return sender?.DisplayName ? [deserializePartialUser(sender)] : undefined;
}

/**
 * Looks only at which field is filled and runs no decoder. An `Ephemeral` message therefore has a
 * kind even while its flag is off and `decodeServerMessage` returns undefined for it.
 */
export function getMessageKind(message: ServerMessage): string | undefined {
  const kinds = message.ClientMessage ?? {};
  // Table order matters, not the order of fields in the message: if `Typing` and `Plain` are both
  // filled, the answer is `Plain`.
  return decoders.find(([field]) => kinds[field])?.[0];
}

/** The one event that a pushed message means, if it means one to this client. */
export function decodeServerMessage(message: ServerMessage, enableNestedForwards: boolean): ServerEvent | undefined {
  const kinds = message.ClientMessage ?? {};
  for (const [field, decode] of decoders) {
    // An empty object counts as filled, so `{ Heartbeat: {} }` reaches its decoder, while null or
    // a missing field is passed over. The first match ends the search even if its decoder returns
    // undefined; later fields are not tried. Exceptions from a reader pass through to the caller.
    if (kinds[field]) return decode(message, kinds, enableNestedForwards);
  }
  // Reached when no field of the table is filled, the same case in which `getMessageKind` returns
  // undefined.
  return undefined;
}
