/*
 * Reads single buckets out of the buckets state, giving undefined for one that is not loaded, and
 * collects the versions of those that are.
 */
import type { BucketData, BucketName, BucketsState } from "#www/state/slices/buckets.ts";

export const getHiddenPrivateChats = (buckets: BucketsState): BucketData["hidden_private_chats"] | undefined =>
  buckets.hidden_private_chats?.data;
export const getBlacklist = (buckets: BucketsState): readonly string[] | undefined =>
  buckets.restrictions?.data.blacklist;
export const getChatMutings = (buckets: BucketsState): BucketData["chat_mutings"] | undefined =>
  buckets.chat_mutings?.data;

/** Version of every loaded bucket by its name. */
export function getBucketVersions({ maxVersion: _maxVersion, ...buckets }: BucketsState) {
  // `maxVersion` is taken out above because it is not a bucket. Names without a loaded bucket are
  // left out altogether rather than mapped to undefined.
  return Object.fromEntries(
    Object.entries(buckets).flatMap(([name, bucket]) => (bucket ? [[name, bucket.version]] : [])),
  ) as Partial<Record<BucketName, number>>;
}
