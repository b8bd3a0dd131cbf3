/*
 * Wraps call and ringing signals into client messages and pushes them over the given transport.
 * Meeting signals share the `MeetingCallingMessage` envelope, where `RingingId` names the ringing
 * and the second field tells what happens to it.
 */
import type { ClientMessage, WireCallingMessage } from "#shared/protocol/client-message.ts";
import type { RingingEndReason } from "#shared/protocol/wire-enums.ts";
import type { TransportRequests } from "#www/transport/proxy/channel-service.ts";

/** Signalling of calls between two people, and of ringing for meetings. */
export function createCallingRequests(transport: TransportRequests) {
  // The answer is discarded, but a failed push still rejects the promise that the caller holds.
  const push = async (message: ClientMessage): Promise<void> => {
    await transport.push(message);
  };

  return {
    sendCallingMessage: (message: WireCallingMessage) => push({ CallingMessage: message }),
    sendMeetingNotifyRingingMessage: (RingingId: string, notice: { IgnoreReason?: string; Details?: string }) =>
      push({ MeetingCallingMessage: { RingingId, NotifyRinging: notice } }),
    sendMeetingEndRingingMessage: (RingingId: string, reason: RingingEndReason) =>
      push({ MeetingCallingMessage: { RingingId, EndRinging: { Reason: reason } } }),
    // The empty object is the signal itself: there is no reason to send, but the field has to be
    // present to name the action.
    sendEndOutgoingRingingMessage: (RingingId: string) =>
      push({ MeetingCallingMessage: { RingingId, EndOutgoingRinging: {} } }),
  };
}
