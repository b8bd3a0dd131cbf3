/*
 * Sorts meeting calling messages and turns the incoming ones into ringing events. The predicates
 * recognise the kinds that the user's own clients send. The reader has no branch for those and
 * throws when none of its four payloads is there, so a caller needs to sort them out first.
 */
import { LoggableError } from "#shared/errors/loggable-error.ts";
import type { WireMeetingCallingMessage } from "#shared/protocol/client-message.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { RingingEndReason } from "#shared/protocol/wire-enums.ts";
import type { MeetingRingingEvent } from "#www/chats/model/server-event.ts";
import { deserializeCallSettings, deserializeMeetingInfo } from "./meeting-readers.ts";
import { deserializeUser } from "./user-readers.ts";

/**
 * Presence alone counts here, so an empty object is enough.
 */
export const isMeetingCallingMessageEndRinging = (message: WireMeetingCallingMessage): boolean =>
  message.EndRinging !== undefined;
export const isMeetingCallingMessageEndOutgoingRinging = (message: WireMeetingCallingMessage): boolean =>
  message.EndOutgoingRinging !== undefined;
export const isMeetingCallingMessageNotifyRinging = (message: WireMeetingCallingMessage): boolean =>
  message.NotifyRinging !== undefined;

/** What this user's own clients send comes back to each of them. */
export const isOwnMeetingCallingMessage = (message: WireMeetingCallingMessage): boolean =>
  isMeetingCallingMessageEndRinging(message) ||
  isMeetingCallingMessageEndOutgoingRinging(message) ||
  isMeetingCallingMessageNotifyRinging(message);

/**
 * The first payload found decides the event, in the order ended, incoming, ringing, outgoing
 * ended; a message with several yields just one. A missing RingingId becomes an empty string.
 */
export function deserializeMeetingCallingMessage(message: ServerMessage): MeetingRingingEvent {
  const calling = message.ClientMessage?.MeetingCallingMessage ?? {};
  const { RingingId: ringingId = "", IncomingCall, Ringing, OutgoingRingingEnded } = calling;
  if (calling.RingingEnded) return { ringingId, ringingEnded: {} };
  if (IncomingCall) {
    const { MeetingInfo = {}, CallSettings } = IncomingCall;
    return {
      ringingId,
      from: deserializeUser(message.ServerMessageInfo?.From ?? {}),
      incomingCall: {
        meetingInfo: deserializeMeetingInfo(MeetingInfo),
        ...(CallSettings && { callSettings: deserializeCallSettings(CallSettings) }),
      },
    };
  }
  if (Ringing) return { ringingId, ringing: { toGuid: Ringing.ToGuid ?? "" } };
  if (OutgoingRingingEnded) {
    // An end without a reason is taken as accepted.
    const { ToGuid: toGuid = "", Reason: reason = RingingEndReason.ACCEPTED } = OutgoingRingingEnded;
    return { ringingId, outgoingRingingEnded: { toGuid, reason } };
  }
  // The whole message goes into the error, so that the log shows which kind arrived.
  throw new LoggableError("MeetingCallingMessage without payload", { additional: { message } });
}
