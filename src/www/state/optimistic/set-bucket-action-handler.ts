import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { type BucketData, type BucketName, bucketsActions, type StoredBucket } from "#www/state/slices/buckets.ts";
import type { SetBucketOptions } from "#www/transport/registry/bucket-methods.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { type ActionCallback, type HandledAction, ProactiveActionHandler } from "./proactive-action-handler.ts";

export interface BucketChange {
  bucket: string;
  data: unknown;
  /** The version that the change starts from; records of earlier clients carry none. */
  version?: number | undefined;
}

interface WaitingChange extends SetBucketOptions {
  data: unknown;
  callbacks: ActionCallback[];
}

interface BucketWrites {
  /** The newest that the backend is known to hold. */
  confirmed: StoredBucket | undefined;
  waiting: WaitingChange | undefined;
}

/** The later data hold both changes; put into other data, each has to be made again. */
function joinChanges(earlier: WaitingChange | undefined, later: WaitingChange): WaitingChange {
  if (!earlier) return later;
  const [first, second] = [earlier.rebase, later.rebase];
  return {
    ...later,
    callbacks: [...earlier.callbacks, ...later.callbacks],
    ...(first && second && { rebase: (fresh: unknown) => second(first(fresh)) }),
  };
}

const applyChange = ({ rebase, data }: WaitingChange, confirmed: StoredBucket | undefined): unknown =>
  confirmed && rebase ? rebase(confirmed.data) : data;

function takeWaiting(writes: BucketWrites): WaitingChange | undefined {
  const { waiting } = writes;
  writes.waiting = undefined;
  return waiting;
}

const getStored = (name: string): StoredBucket | undefined =>
  (getAppStore().getState().buckets as unknown as Record<string, StoredBucket | undefined>)[name];

/** Shows a changed bucket at once. Writes of one bucket follow each other, each on the version that the last one made. */
export class SetBucketActionHandler extends ProactiveActionHandler<"set_bucket", BucketChange> {
  protected readonly type = "set_bucket";
  private readonly writes = new Map<string, BucketWrites>();

  /** `data` takes the whole bucket's place; `rebase` puts the change into what another device wrote meanwhile. */
  setBucket = <Name extends BucketName>(
    bucket: Name,
    data: BucketData[Name],
    callback?: ActionCallback,
    options?: SetBucketOptions,
  ): Promise<void> => {
    const version = this.writes.get(bucket)?.confirmed?.version ?? getStored(bucket)?.version ?? 0;
    const value: BucketChange = { bucket, data, version };
    return this.write({ action: { id: bucket, type: "set_bucket", value }, callback }, options);
  };

  /** Interrupted changes count only while nobody has written since: they must not bring back what is over. */
  handle(handled: HandledAction<"set_bucket", BucketChange>): Promise<void> {
    const { bucket, version } = handled.action.value;
    const isOverdue = version === undefined || (getStored(bucket)?.version ?? 0) > version;
    if (!isOverdue) return this.write(handled);
    this.cleanByAction(handled.action);
    handled.callback?.();
    return Promise.resolve();
  }

  private async write(
    { action, callback }: HandledAction<"set_bucket", BucketChange>,
    options: SetBucketOptions = {},
  ): Promise<void> {
    const { bucket, data, version = 0 } = action.value;
    this.persist(action);
    const running = this.writes.get(bucket);
    const writes = running ?? { confirmed: getStored(bucket), waiting: undefined };
    writes.waiting = joinChanges(writes.waiting, { ...options, data, callbacks: callback ? [callback] : [] });
    this.show(bucket, data, this.updateConfirmed(bucket, writes)?.version ?? version);
    if (running) return;
    this.writes.set(bucket, writes);
    while (writes.waiting) await this.writeNext(bucket, writes);
    this.writes.delete(bucket);
    this.cleanByAction(action);
  }

  private async writeNext(bucket: string, writes: BucketWrites): Promise<void> {
    const change = takeWaiting(writes);
    if (!change) return;
    const confirmed = this.updateConfirmed(bucket, writes);
    const version = confirmed?.version ?? 0;
    // The write before may have taken in what another device changed.
    const data = applyChange(change, confirmed);
    try {
      const { buckets } = await registryApi.setBucket(bucket, data, version, change);
      const written = buckets.find(({ bucket_name }) => bucket_name === bucket);
      if (written) writes.confirmed = { data: written.bucket_value, version: written.version };
      getAppStore().dispatch(bucketsActions.update(buckets));
      for (const callback of change.callbacks) callback();
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "setBucket", additional: { bucket } });
      this.updateConfirmed(bucket, writes);
      if (!writes.waiting) this.restore(bucket, writes.confirmed);
      this.onError.dispatch({ bucket, data: change.data, version });
      for (const callback of change.callbacks) callback(error);
    }
    // A later change waits: it stays on screen.
    if (writes.waiting) {
      this.show(bucket, applyChange(writes.waiting, writes.confirmed), writes.confirmed?.version ?? 0);
    }
  }

  /** Another device may have written while this one was busy. */
  private updateConfirmed(bucket: string, writes: BucketWrites): StoredBucket | undefined {
    const stored = getStored(bucket);
    if (stored && stored.version > (writes.confirmed?.version ?? 0)) writes.confirmed = stored;
    return writes.confirmed;
  }

  private show(bucket_name: string, bucket_value: unknown, version: number): void {
    getAppStore().dispatch(bucketsActions.update([{ bucket_name, bucket_value, version }], true));
  }

  private restore(bucket: string, confirmed: StoredBucket | undefined): void {
    if (confirmed) this.show(bucket, confirmed.data, confirmed.version);
    else getAppStore().dispatch(bucketsActions.delete(bucket));
  }
}

export const setBucketActionHandler = new SetBucketActionHandler();
