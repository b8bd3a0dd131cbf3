/*
 * Stores, updates or deletes one ephemeral message in a chat's registry. The message itself goes
 * into the cache, while its timestamp is filed under the message it is shown after; the context
 * notes the change for lists, and the feedback carries it to later effects.
 */
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { Feedback } from "#www/state/toolkit/feedback.ts";
import type { RegistryContext } from "./registry-update.ts";

/** Ephemeral messages stand after a message of the history without being links of its chain. */
export function updateEphemeralMessage(context: RegistryContext, message: MessageRecord, feedback: Feedback): void {
  const { timestamp, messageId } = message;
  const known = context.getMessage(timestamp);
  // The place it already has comes first. Shown after 5000, it stays there when an update arrives
  // with the history at 9000, and a deletion finds the list that holds it.
  const after = known?.prevTimestamp ?? message.prevTimestamp ?? context.fields.lastTimestamp;
  const shown = context.fields.ephemeralMessages.get(after) ?? [];

  if (message.deleted) {
    // A list that becomes empty is removed with its key, so no empty lists pile up in the map.
    const remaining = shown.filter(other => other !== timestamp);
    context.fields.ephemeralMessages =
      remaining.length > 0
        ? context.fields.ephemeralMessages.set(after, remaining)
        : context.fields.ephemeralMessages.delete(after);
    context.deleteMessage(timestamp);
    context.note("removeEphemeralTs", timestamp);
    feedback.deletedEphemeralMessages.add({ messageId });
    return;
  }

  const stored: MessageRecord = { ...message, isEphemeral: true, prevTimestamp: after };
  context.setMessage(stored);
  feedback.updatedEphemeralMessages.add(stored);
  // An update replaces the stored message but is not noted as new, since its timestamp already
  // stands in the list.
  if (shown.includes(timestamp)) return;
  // Sorted in a copy, as the list may still belong to an earlier state.
  const ascending = [...shown, timestamp].sort((a, b) => a - b);
  context.fields.ephemeralMessages = context.fields.ephemeralMessages.set(after, ascending);
  context.note("newEphemeralTs", timestamp);
}
