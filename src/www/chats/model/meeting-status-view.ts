/**
 * Turns the reason a meeting ended, whose meeting it was and whether it had video into an icon
 * name and an optional failed mark.
 */
export const MeetingEndReason = {
  DECLINED: 0,
  CANCELED: 1,
  USER_DISCONNECTED: 2,
  TIMEOUT: 3,
  EMPTY: 4,
  ABANDONED: 5,
} as const;

type Direction = "in" | "out" | "failed";

/** [of the user's own meeting, of somebody else's] */
const directions: Readonly<Record<number, readonly [Direction, Direction] | undefined>> = {
  [MeetingEndReason.TIMEOUT]: ["failed", "failed"],
  [MeetingEndReason.USER_DISCONNECTED]: ["out", "in"],
  [MeetingEndReason.DECLINED]: ["failed", "in"],
  [MeetingEndReason.CANCELED]: ["out", "failed"],
};

export interface MeetingStatusView {
  callIcon: string;
  status: "failed" | undefined;
}

export function getMeetingStatusView(reason: number, isOwn: boolean, isVideoCall: boolean): MeetingStatusView {
  // EMPTY, ABANDONED and unknown reasons have no row, so direction stays undefined and the icon is
  // plain "call-solid" or "camera-solid".
  const direction = directions[reason]?.[isOwn ? 0 : 1];
  // Only the icon word changes for video: TIMEOUT gives "camera-cancel-solid" but
  // "call-failed-solid", while status still tests direction.
  const sign = isVideoCall && direction === "failed" ? "cancel" : direction;
  return {
    callIcon: [isVideoCall ? "camera" : "call", sign, "solid"].filter(Boolean).join("-"),
    status: direction === "failed" && !isOwn ? "failed" : undefined,
  };
}
