/*
 * Reports to telemetry how long messages of a few kinds took to arrive.
 */
import type { ServerMessageInfo } from "#shared/protocol/server-message.ts";
import { rumCounter } from "#www/foundations/telemetry/rum-counter.ts";

/** Kinds whose way from the backend to this page is measured. */
const measuredKinds: Readonly<Record<string, string>> = {
  StateSync: "stateSync",
  Plain: "plain",
  BotRequest: "botRequest",
  MeetingCallingMessage: "meetingCalling",
};

export function reportDelivery(kind: string, info: ServerMessageInfo = {}): void {
  const name = measuredKinds[kind];
  // Timestamps are in microseconds: 7000000 becomes 7000 ms before the subtraction. Other kinds,
  // and a missing or zero timestamp, send nothing.
  if (name && info.Timestamp) rumCounter.sendDelta(`message_delay_${name}`, Date.now() - info.Timestamp / 1000);
}
