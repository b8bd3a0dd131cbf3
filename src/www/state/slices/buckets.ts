import type { ChatMutings, HiddenPrivateChats } from "#www/chats/model/chat-unread-count.ts";
import type { FoldersBucketData } from "#www/chats/model/folder-model.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface StoredBucket<Data = unknown> {
  data: Data;
  version: number;
}

/** What the user's key-value records on the backend hold, by the name of the record. */
export interface BucketData {
  pinned_chats: { pinned_chats: string[] };
  chat_mutings: ChatMutings;
  /** By guid: when the chat was hidden, microseconds. A newer message shows it again. */
  hidden_private_chats: HiddenPrivateChats;
  restrictions: { blacklist: string[] };
  folders: FoldersBucketData;
  privacy: Partial<Record<"private_chats" | "invites" | "calls" | "online_status" | "search", number>>;
  sticker_packs: { sticker_packs: string[] };
  custom_user_statuses: {
    statuses: { availability: number; notification_mode: number; text: string; emoji: string }[];
  };
  preferences: { halvora_auto_status?: boolean; halvora_auto_status_notifications?: boolean };
}

export type BucketName = keyof BucketData;

/** One entry for each loaded bucket, beside the highest version known. */
export type BucketsState = { maxVersion: number } & { [Name in BucketName]?: StoredBucket<BucketData[Name]> };

export interface BucketUpdate {
  bucket_name: string;
  bucket_value: unknown;
  version: number;
}

const buckets = createActionNamespace("buckets");

export const bucketsActions = {
  init: buckets.createAction("init", (buckets: BucketsState) => ({ buckets })),
  /** A proactive update shows a change that the backend has not confirmed, or takes one back. */
  update: buckets.createAction("update", (buckets: BucketUpdate[], proactive?: boolean) => ({ buckets, proactive })),
  delete: buckets.createAction("delete", (bucketName: string) => ({ bucketName })),
};

/** Buckets of names that this client does not know are kept as they came. */
const byName = (state: BucketsState) => state as unknown as Record<string, StoredBucket | undefined>;

export const bucketsReducer = createSliceReducer<BucketsState>({ maxVersion: 0 })
  .add(bucketsActions.init, (_, { buckets }) => buckets)
  .add(bucketsActions.update, (state, { buckets, proactive }) => {
    for (const { bucket_name, bucket_value, version } of buckets) {
      const known = byName(state)[bucket_name];
      if (known && known.version >= version && !proactive) continue;
      byName(state)[bucket_name] = { data: bucket_value, version };
      state.maxVersion = Math.max(state.maxVersion, version);
    }
  })
  .add(bucketsActions.delete, (state, { bucketName }) => {
    delete byName(state)[bucketName];
  });
