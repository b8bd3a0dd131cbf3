/*
 * Tests the messenger's IndexedDB layer against an in-memory database, which this first import
 * puts in place of the global one. It covers what each user gets back, the cleanup, outdated names
 * and connections that compete over versions. Each test starts as anna with a new repository and
 * database object, but nothing deletes the data in between, so the tests keep to stores and names
 * of their own.
 */
import "fake-indexeddb/auto";
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { IdbDatabase } from "./idb-database.ts";
import { openDatabase } from "./idb-request.ts";
import { isOutdatedDatabase, MessengerDatabase } from "./messenger-database.ts";
import { cleanupAmount, MessengerIdb } from "./messenger-idb.ts";

const noUpgrade = () => {};
let idb: MessengerIdb;
let database: MessengerDatabase;
const start = (userId: string) => {
  idb = new MessengerIdb();
  database = new MessengerDatabase();
  database.addMiddleware(idb);
  database.start(userId);
};

beforeEach(() => start("anna"));
afterEach(() => database.close());

describe("the messenger's database", () => {
  it("gives back what was stored, and each user only their own", async () => {
    await idb.setDraft({ chatId: "a", text: "later" });
    await idb.setBuckets({ maxVersion: 2, pinned_chats: { data: { pinned_chats: ["a"] }, version: 2 } });
    // An equal version does not overwrite: this value also has maxVersion 2 but no pinned chats,
    // and the pinned chat checked below outlives it.
    await idb.setBuckets({ maxVersion: 2 });
    await database.close();

    start("boris");
    expect(await idb.fetchAllDraft()).toEqual([]);
    await database.close();
    start("anna");
    expect(await idb.fetchAllDraft()).toEqual([{ chatId: "a", text: "later" }]);
    expect((await idb.getBuckets())?.pinned_chats?.data.pinned_chats).toEqual(["a"]);
  });

  it("keeps the newest ephemeral messages", async () => {
    const store = (index: number) =>
      idb.setEphemeralMessage({ messageId: `${index}`, timestamp: index } as Parameters<
        typeof idb.setEphemeralMessage
      >[0]);
    for (let index = 1; index <= 103; index++) await store(index);
    await idb.planCleanupEphemeralMessages();
    // The call above only plans the removal, which runs later in a transaction of its own, hence
    // the polling. Of 103 records the 3 oldest go.
    await vi.waitFor(async () => expect(await idb.fetchAllEphemeralMessages()).toHaveLength(100));
    expect((await idb.fetchAllEphemeralMessages()).some(({ timestamp }) => timestamp <= 3)).toBe(false);
  });

  it("lets a store grow by steps", () => {
    // Step 250 and base 500 give a threshold of 1000, and one more step is tolerated: 1250 yields
    // 0, 1300 yields 1300 - 1000 - 250 = 50.
    expect([1000, 1100, 1250, 1300].map(count => cleanupAmount(count, 250, 500))).toEqual([0, 0, 0, 50]);
  });

  it("knows the databases that nobody writes any more", () => {
    // Versions 14 and 1 count as outdated. Versions 15, 16 and 0, a missing number and a missing
    // user do not.
    const names = ["v14_anna", "v1_x", "v15_anna", "v16_anna", "v0_anna", "v_anna", "v3_"].map(
      end => `Dalvek_data_${end}`,
    );
    expect(names.map(name => isOutdatedDatabase(name, "data"))).toEqual([
      true,
      true,
      false,
      false,
      false,
      false,
      false,
    ]);
  });
});

describe("a database", () => {
  it("of a newer version fails each use at once, and stays as it is", async () => {
    (await openDatabase("newer", 3, noUpgrade, noUpgrade)).close();
    // IndexedDB refuses to open a database under a lower version than the stored one, here 2
    // against 3.
    const older = new IdbDatabase("newer", 2);
    await expect(older.open()).rejects.toThrow();
    await expect(older.db).rejects.toThrow("DB opening failed");
  });

  it("that another window holds does not keep this one waiting", async () => {
    // The callbacks do nothing, so this connection stays open when version 2 is requested and
    // blocks the upgrade until it is closed.
    const held = await openDatabase("held", 1, noUpgrade, noUpgrade);
    await expect(new IdbDatabase("held", 2).open()).rejects.toThrow("DB opening failed");
    held.close();
  });

  it("is released when another window needs a newer version", async () => {
    const shared = new IdbDatabase("shared", 1);
    await shared.open();
    // This upgrade can finish only because the shared connection closes itself when asked;
    // otherwise the await would not get past the old version.
    const newer = await openDatabase("shared", 2, noUpgrade, noUpgrade);
    expect(newer.version).toBe(2);
    expect(shared.status).toBe("idle");
    newer.close();
  });
});
