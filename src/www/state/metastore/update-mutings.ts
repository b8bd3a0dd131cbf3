import { changedKeys, type MetastoreUpdater } from "./metastore-update.ts";

/** Notes whose muting changed, wherever the record came from: the backend, the database or an own change. */
export const updateMutings: MetastoreUpdater = (after, before, { $feedback }) => {
  const isSame = (a?: { mute: boolean }, b?: { mute: boolean }) => Boolean(a?.mute) === Boolean(b?.mute);
  for (const chatId of changedKeys(before.buckets.chat_mutings?.data, after.buckets.chat_mutings?.data, isSame)) {
    $feedback.mutingsChanged.add(chatId);
  }
  return after;
};
