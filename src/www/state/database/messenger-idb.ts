/*
 * Keeps the messenger's local records in IndexedDB: drafts, unsent and ephemeral messages,
 * downloads, counters, pending actions and a few single values that share the "state" store. Each
 * decorated method runs in one transaction over the store it names and settles with it. Stores
 * that would grow without end are trimmed from their oldest records: a write or an explicit call
 * counts the records and plans a removal, which runs later in a transaction of its own. Loading
 * the module also attaches the shared instance to the messenger's database.
 */
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { UpgradeSchema } from "./idb-database.ts";
import { IdbRepository } from "./idb-repository.ts";
import { awaitRequest } from "./idb-request.ts";
import { messengerDatabase } from "./messenger-database.ts";
import type {
  StoredAction,
  StoredCounters,
  StoredDownload,
  StoredDraft,
  StoredState,
  UnsentMessage,
} from "./stored-records.ts";
import { read, readwrite } from "./with-transaction.ts";

const maxEphemeralMessages = 100;
/**
 * Milliseconds between two cleanup checks of the same store.
 */
const cleanupPause = 1000;

/** Lets a store grow by steps, so that not every write deletes something. */
export function cleanupAmount(count: number, step: number, base: number): number {
  // Nothing goes until the count exceeds base + 3 * step, and then only the excess. With step 250
  // and base 500 the threshold is 1000: 1250 records give 0, 1300 give 50.
  const threshold = base + 2 * step;
  return count <= threshold ? 0 : Math.max(0, count - threshold - step);
}

/**
 * A row of the "state" store. The key is part of the record, as the store's keyPath demands, and
 * it decides the type of the value.
 */
interface StateEntry<Key extends keyof StoredState = keyof StoredState> {
  key: Key;
  value: StoredState[Key];
}

/** Downloads of earlier versions carry no date, without which they would never be cleaned up. */
async function dateDownloads(transaction: IDBTransaction): Promise<void> {
  const store = transaction.objectStore("downloads");
  // createIndex throws if the name is taken, and it works only inside a version change, so this
  // function must be given the upgrade's transaction.
  if (!store.indexNames.contains("date")) store.createIndex("date", "date");
  const records: StoredDownload[] = await awaitRequest(store.getAll());
  for (const record of records) {
    // The real age is unknown, so these records get the time of the upgrade and rank among the
    // newest when the oldest are removed.
    if (typeof record.date !== "number") store.put({ ...record, date: Date.now() });
  }
}

export class MessengerIdb extends IdbRepository {
  /**
   * Inside a decorated method `this` is a view that inherits from the repository. The map is
   * shared because it is changed in place; a plain field assigned there would stay on the view and
   * be lost with it.
   */
  private readonly lastCleanups = new Map<string, number>();

  /**
   * Every store takes its key from the record, so `put` needs none and replaces the record that
   * has the same key; counters are identified by chat and timestamp together. The index names
   * "date" and "timestamp" must match those given to planRemoval, which finds the oldest records
   * through them.
   */
  getUpgradeSchema(): UpgradeSchema {
    const byDate = { name: "date", keyPath: "date" };
    return {
      storages: [
        { storeName: "draft", keyPath: "chatId" },
        { storeName: "downloads", keyPath: "messageId", indexes: [byDate] },
        {
          storeName: "ephemeralMessages",
          keyPath: "messageId",
          indexes: [{ name: "timestamp", keyPath: "timestamp" }],
        },
        { storeName: "unsentMessages", keyPath: "messageId" },
        { storeName: "state", keyPath: "key" },
        {
          storeName: "counters",
          keyPath: ["chat_id", "timestamp"],
          indexes: [{ ...byDate, params: { unique: false } }],
        },
        { storeName: "proactiveActions", keyPath: "id" },
      ],
      // The promise need not be awaited: its requests keep the version change transaction alive,
      // and the database does not finish opening before that transaction completes.
      upgrade: (_db, _versions, transaction) => void dateDownloads(transaction),
    };
  }

  @read("ephemeralMessages")
  fetchAllEphemeralMessages() {
    return this.fetchAll<MessageRecord>("ephemeralMessages");
  }

  @readwrite("ephemeralMessages")
  async setEphemeralMessage(message: MessageRecord) {
    await this.objectStore<MessageRecord>("ephemeralMessages").put(message);
  }

  @readwrite("ephemeralMessages")
  async removeEphemeralMessage(messageId: string) {
    await this.objectStore("ephemeralMessages").delete(messageId);
  }

  @read("ephemeralMessages")
  async planCleanupEphemeralMessages(limit = maxEphemeralMessages) {
    // Storing a message does not trim this store; the caller asks for it here. With 103 records
    // and the default limit, the 3 with the lowest timestamps are removed; at 100 or fewer nothing
    // is planned.
    const count = await this.objectStore("ephemeralMessages").count();
    this.planRemoval("ephemeralMessages", "timestamp", Math.max(0, count - limit), "cleanupCountersEphemeralMessages");
  }

  @read("unsentMessages")
  fetchAllUnsentMessages() {
    return this.fetchAll<UnsentMessage>("unsentMessages");
  }

  @readwrite("unsentMessages")
  async setUnsentMessage(message: UnsentMessage) {
    await this.finishWith(this.objectStore<UnsentMessage>("unsentMessages").put(message));
  }

  @readwrite("unsentMessages")
  async removeUnsentMessage(messageId: string) {
    await this.finishWith(this.objectStore("unsentMessages").delete(messageId));
  }

  @read("draft")
  fetchAllDraft() {
    return this.fetchAll<StoredDraft>("draft");
  }

  @readwrite("draft")
  async setDraft(draft: StoredDraft) {
    await this.finishWith(this.objectStore<StoredDraft>("draft").put(draft));
  }

  @readwrite("draft")
  async removeDraft(chatId: string) {
    await this.finishWith(this.objectStore("draft").delete(chatId));
  }

  @read("downloads")
  fetchAllDownloads() {
    return this.fetchAll<StoredDownload>("downloads");
  }

  @readwrite("downloads")
  async setDownload(record: StoredDownload) {
    const store = this.objectStore<StoredDownload>("downloads");
    // The date comes last, so it replaces one that the caller passed in: each write makes the
    // download the newest again.
    await store.put({ ...record, date: Date.now() });
    if (this.mayCleanUp("downloads")) {
      // The count includes the record just put. Removal starts above 1250 downloads and brings
      // them back to that number.
      this.planRemoval("downloads", "date", cleanupAmount(await store.count(), 250, 500), "cleanupDownloads");
    }
  }

  @readwrite("downloads")
  async removeDownload(messageId: string) {
    await this.objectStore("downloads").delete(messageId);
  }

  /**
   * These arrow functions are bound to the repository itself and not to a view, so each call opens
   * a transaction of its own, even when made from inside another decorated method.
   */
  getContacts = () => this.getState("contacts");
  getBuckets = () => this.getState("buckets");
  getEmoji = () => this.getState("emoji");
  getRecentSearch = () => this.getState("recentSearch");
  setContacts = (value?: StoredState["contacts"]) => this.setState("contacts", value);
  updateEmoji = (value?: StoredState["emoji"]) => this.setState("emoji", value);
  setRecentSearch = (value?: StoredState["recentSearch"]) => this.setState("recentSearch", value);

  /** Another window may have stored newer ones. */
  @readwrite("state")
  async setBuckets(value?: StoredState["buckets"]) {
    const store = this.objectStore<StateEntry<"buckets">>("state");
    // No value means that the stored buckets are to go, whatever their version.
    if (!value) {
      await store.delete("buckets");
      return;
    }
    // Reading and writing share one readwrite transaction. IndexedDB lets no other such
    // transaction on this store run in between, not even from another window, so the version
    // compared is still the stored one at the put. Equal versions leave the record alone.
    const stored = await store.get("buckets");
    if (!stored || stored.value.maxVersion < value.maxVersion) await store.put({ key: "buckets", value });
  }

  @readwrite("counters")
  async setCounters(records: readonly StoredCounters[], window: number, max: number) {
    const store = this.objectStore<StoredCounters>("counters");
    await Promise.all(records.map(store.put));
    if (this.mayCleanUp("counters")) {
      // The caller sets the bounds: with a window of 100 and a max of 1000, removal starts above
      // 1300, and 1350 records lose 50. The order is that of the `date` in the records, which is
      // stored here as given.
      this.planRemoval("counters", "date", cleanupAmount(await store.count(), window, max), "cleanupCounters");
    }
  }

  @read("counters")
  fetchAllCounters() {
    return this.fetchAll<StoredCounters>("counters");
  }

  @read("proactiveActions")
  fetchAllProactiveActions() {
    return this.fetchAll<StoredAction>("proactiveActions");
  }

  @readwrite("proactiveActions")
  async addProactiveAction(id: string, type: string, value: unknown) {
    await this.objectStore<StoredAction>("proactiveActions").put({ id, type, value });
  }

  @readwrite("proactiveActions")
  async removeProactiveAction(id: string) {
    await this.objectStore("proactiveActions").delete(id);
  }

  @read("state")
  private async getState<Key extends keyof StoredState>(key: Key): Promise<StoredState[Key] | undefined> {
    return (await this.objectStore<StateEntry<Key>>("state").get(key))?.value;
  }

  @readwrite("state")
  private async setState<Key extends keyof StoredState>(key: Key, value: StoredState[Key] | undefined) {
    const store = this.objectStore<StateEntry<Key>>("state");
    // Deleting and never having stored look the same to getState, which gives undefined for both.
    if (value === undefined) await store.delete(key);
    else await store.put({ key, value });
  }

  /**
   * Limits the counting to once per pause and store. A store not seen before passes at once; after
   * a pass at 5000, a call at 5900 is refused and one at 6000 passes. The time is noted even if
   * nothing turns out to be removable.
   */
  private mayCleanUp(storeName: string): boolean {
    const now = Date.now();
    if (now - (this.lastCleanups.get(storeName) ?? 0) < cleanupPause) return false;
    this.lastCleanups.set(storeName, now);
    return true;
  }

  /** Deletes the oldest records once the writes that wait have been done. */
  private planRemoval(storeName: string, indexName: string, amount: number, method: string): void {
    if (amount === 0) return;
    // The removal runs apart from the write that caused it, so a failure is logged and does not
    // reach the caller.
    this.plan(() => {
      this.removeOldest(storeName, indexName, amount).catch(error =>
        logAppError(error, { source: "messengerIDB", method, additional: { size: amount } }),
      );
    });
  }

  private async removeOldest(storeName: string, indexName: string, amount: number): Promise<void> {
    // Opened by hand and not through the decorator: `this` may still be the view of the method
    // that planned the removal, and the decorator would then reuse that view's transaction, which
    // may be over by now.
    const openTransaction = await this.createTransactionFactory([storeName], "readwrite");
    const transaction = await openTransaction();
    const store = transaction.objectStore(storeName);
    // The deletes are not awaited one by one; `done` below settles for all of them together.
    for (const key of await store.getFirstKeys(indexName, amount)) void store.delete(key);
    await transaction.done;
  }
}

export const messengerIDB = new MessengerIdb();
messengerDatabase.addMiddleware(messengerIDB);
