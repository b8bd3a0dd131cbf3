/*
 * Turns the outcome of a call or meeting into translated text. Call results come by name and
 * meeting results by a numeric reason; the meeting texts also depend on `isOwn`, so the two sides
 * can read different texts for one reason.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { MeetingEndReason } from "./meeting-status-view.ts";

/** Results of a call by their wire number. */
export const callResultNames = ["none", "success", "missed", "declined", "failed", "canceled"] as const;
export type CallResultName = (typeof callResultNames)[number];

export const getCallResultText = (result: CallResultName | undefined): string =>
  result ? i18n(`call.info_status.${result}`) : "";

export function getMeetingResultText(reason: number, isOwn: boolean): string {
  const results: Readonly<Record<number, string>> = {
    [MeetingEndReason.DECLINED]: "declined",
    [MeetingEndReason.CANCELED]: "canceled",
    [MeetingEndReason.USER_DISCONNECTED]: "success",
    [MeetingEndReason.EMPTY]: "success",
    [MeetingEndReason.ABANDONED]: "success",
    [MeetingEndReason.TIMEOUT]: isOwn ? "ignored" : "missed",
  };
  // A reason outside the table reads as "none" instead of building a key from undefined.
  return i18n(`call.info_status.${results[reason] ?? "none"}`);
}

export function getMeetingStatusText(
  { reason, isVideoCall }: { reason: number; isVideoCall: boolean },
  isOwn: boolean,
): string {
  const media = isVideoCall ? "video" : "audio";
  const isTimeout = reason === MeetingEndReason.TIMEOUT;
  if (isOwn) {
    const isIgnored = isTimeout || reason === MeetingEndReason.DECLINED;
    return i18n(isIgnored ? "call.info_status.ignored" : `call.info_status.outgoing_${media}`);
  }
  // A cancel counts as missed on this side, while the own side reads it as an outgoing call; a
  // decline reads as incoming here and as ignored there.
  const isMissed = isTimeout || reason === MeetingEndReason.CANCELED;
  return i18n(`call.info_status.${isMissed ? "missed" : "incoming"}_${media}`);
}
