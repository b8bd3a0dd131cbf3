/*
 * Keeps named values for each person and guards them with versions. A client reads a bucket with
 * its version and must send that version back to replace the value. A successful write is then
 * passed on to the same person through `syncState`.
 */
import { syncState } from "#service/actions/sync-state.ts";
import type { Bucket } from "#service/model/buckets.ts";
import { HttpRefusal } from "#service/refusal.ts";
import type { RegistryBucket } from "#shared/protocol/registry-records.ts";
import { textParam } from "./params.ts";
import type { RegistryMethods } from "./registry.ts";

const maxBucketLength = 256 * 1024;

const toRecord = (name: string, { value, version }: Bucket): RegistryBucket => ({
  bucket_name: name,
  bucket_value: value,
  version,
});

export const bucketMethods: RegistryMethods = {
  get_buckets: ({ world, guid }, params) => {
    // Lets a client fetch only what is new to it: with 3 here, a bucket at version 3 is left out
    // and one at 4 is sent.
    const known = typeof params.max_version === "number" ? params.max_version : 0;
    const buckets = [...world.buckets.of(guid)].filter(([, { version }]) => version > known);
    return { buckets: buckets.map(([name, bucket]) => toRecord(name, bucket)) };
  },
  get_bucket: ({ world, guid }, params) => {
    const name = textParam(params, "bucket_name");
    const bucket = world.buckets.of(guid).get(name);
    return { buckets: bucket ? [toRecord(name, bucket)] : [] };
  },
  set_bucket: ({ world, guid }, params) => {
    const name = textParam(params, "bucket_name");
    const { bucket_value: value } = params;
    // Must come before the size check, since `JSON.stringify(undefined)` has no length. A null
    // value is accepted.
    if (value === undefined) throw new HttpRefusal(400, "bad_request", "bucket_value is missing");
    if (JSON.stringify(value).length > maxBucketLength) throw new HttpRefusal(413, "request_is_too_large");
    // A bucket that does not exist yet counts as version 0, so its first write may send 0 or no
    // version. If the bucket is at 3, a write with 2 gets a 409.
    const current = world.buckets.of(guid).get(name)?.version ?? 0;
    if ((params.version ?? 0) !== current) {
      throw new HttpRefusal(409, "object_version_is_mismatch", `The version is ${current}`);
    }
    const record = toRecord(name, world.buckets.set(guid, name, value));
    syncState(world, [guid], { type: "user_bucket", data: record }, guid);
    return { buckets: [record] };
  },
};
