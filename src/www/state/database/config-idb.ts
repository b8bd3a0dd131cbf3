/*
 * Stores the current user and a subscription record in a small key-value database of their own.
 * Reads and writes go through two decorated methods that run in a transaction on the config store,
 * while the current user is also remembered in memory. The module sets up its database on load,
 * registering the schema before anything can open it.
 */
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { IdbDatabase, type UpgradeSchema } from "./idb-database.ts";
import { IdbRepository } from "./idb-repository.ts";
import { read, readwrite } from "./with-transaction.ts";

interface ConfigEntry {
  key: "current_user" | "subscription";
  value: unknown;
}

/** What every window and the service worker of this client share. */
export class ConfigIdb extends IdbRepository {
  private currentUser: Promise<UserRecord | undefined> | undefined;

  getUpgradeSchema(): UpgradeSchema {
    return { storages: [{ storeName: "config", keyPath: "key" }] };
  }

  getCurrentUser = (): Promise<UserRecord | undefined> => {
    // Caches the promise rather than the value, so simultaneous callers share one read; even a
    // result of undefined is kept until the user is set or removed.
    this.currentUser ??= this.getValue("current_user") as Promise<UserRecord | undefined>;
    return this.currentUser;
  };

  setCurrentUser = (user: UserRecord): Promise<void> => {
    // Set before the write finishes, so getCurrentUser returns the new user at once.
    this.currentUser = Promise.resolve(user);
    return this.setValue("current_user", user);
  };

  removeCurrentUser = (): Promise<void> => {
    this.currentUser = undefined;
    return this.setValue("current_user", undefined);
  };

  getSubscription = (): Promise<unknown> => this.getValue("subscription");
  setSubscription = (record: unknown): Promise<void> => this.setValue("subscription", record);

  @read("config")
  private async getValue(key: ConfigEntry["key"]): Promise<unknown> {
    return (await this.objectStore<ConfigEntry>("config").get(key))?.value;
  }

  @readwrite("config")
  private async setValue(key: ConfigEntry["key"], value: unknown): Promise<void> {
    const store = this.objectStore<ConfigEntry>("config");
    // Undefined deletes the record instead of storing an empty one, which is how removeCurrentUser
    // works.
    if (value === undefined) await store.delete(key);
    else await store.put({ key, value });
  }
}

export const configIdb = new ConfigIdb();
const configDatabase = new IdbDatabase("Dalvek_config");
configDatabase.addMiddleware(configIdb);
configDatabase.unlock();
