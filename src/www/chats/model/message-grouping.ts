import { isEphemeralMessage, isPlainMessage } from "./message-kinds.ts";
import type { MessageRecord } from "./message-record.ts";

const longestPause = 300_000_000;

const hasThread = ({ threadState }: MessageRecord) => (threadState?.lastSeqNo ?? 0) > 0;

/** Messages that one author sent in a row are drawn as one group, under one name. */
export function canGroupMessages(previous: MessageRecord, message: MessageRecord): boolean {
  const [from, before] = [message.from, previous.from];
  return (
    isPlainMessage(previous) &&
    isPlainMessage(message) &&
    from.guid === before.guid &&
    from.custom_avatar_id === before.custom_avatar_id &&
    from.custom_display_name === before.custom_display_name &&
    !message.important &&
    !isEphemeralMessage(message) &&
    !hasThread(message) &&
    Math.abs(message.timestamp - previous.timestamp) < longestPause
  );
}
