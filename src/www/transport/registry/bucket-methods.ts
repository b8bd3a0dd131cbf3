import type { RegistryBucket } from "#shared/protocol/registry-records.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { isRegistryErrorCode } from "./registry-error.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

export interface BucketsAnswer {
  buckets: RegistryBucket[];
}

export interface SetBucketOptions {
  /** Makes the new value from the data that another client wrote meanwhile. */
  rebase?: (fresh: unknown) => unknown;
}

const versionConflict = "object_version_is_mismatch";

/** The user's settings that all their devices share, kept in versioned buckets. */
export function createBucketMethods(transport: RegistryTransport) {
  /** Only those that changed after the given version. */
  const getBuckets = (maxVersion = 0, config?: RegistryRequestConfig) =>
    transport.request<BucketsAnswer>("get_buckets", { max_version: maxVersion }, config);

  const getBucket = (name: string, config?: RegistryRequestConfig) =>
    transport.request<BucketsAnswer>("get_bucket", { bucket_name: name }, config);

  const write = (bucket_name: string, bucket_value: unknown, version: number) =>
    transport.request<BucketsAnswer>("set_bucket", { bucket_name, bucket_value, version });

  /** Writes once more over what another client wrote first, never a third time. */
  const handleSetBucketError = async (
    error: unknown,
    bucketName: string,
    { rebase }: SetBucketOptions = {},
  ): Promise<BucketsAnswer> => {
    if (!rebase || !isRegistryErrorCode(error, versionConflict)) throw error;
    const [fresh] = (await getBucket(bucketName)).buckets;
    if (!fresh?.version) throw error;
    logAppError(error, { level: "info", source: "backend", sourceMethod: "handleSetBucketError" });
    return write(bucketName, rebase(fresh.bucket_value), fresh.version);
  };

  return {
    getBuckets,
    getBucket,
    handleSetBucketError,
    async setBucket(name: string, value: unknown, version: number, options?: SetBucketOptions): Promise<BucketsAnswer> {
      try {
        return await write(name, value, version);
      } catch (error) {
        return handleSetBucketError(error, name, options);
      }
    },
  };
}
