/*
 * Exercises the settings file on a real disk: recovery from broken JSON, overlapping changes, a
 * failed read that must not end in an overwrite, and the removal of keys where no new file can be
 * written.
 */
import { existsSync, lstatSync, mkdtempSync, readdirSync, readFileSync, symlinkSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";
import { SettingsFile } from "./settings-file.ts";

const silent = { info() {}, warn() {}, error() {} };
const newFolder = () => mkdtempSync(join(tmpdir(), "settings-"));

test("a file cut in half is moved aside and begun anew, a sound one stays", () => {
  const folder = newFolder();
  const file = new SettingsFile(join(folder, "settings.json"));
  writeFileSync(file.path, '{"autostart": "ena');
  file.recover(silent);
  expect(file.readSync()).toEqual({});
  // The name ends in the time of the move, so only its beginning is known here.
  const backup = readdirSync(folder).find(name => name.startsWith("settings.json.corrupt."));
  expect(readFileSync(join(folder, backup ?? ""), "utf8")).toBe('{"autostart": "ena');

  file.setSync("autostart", "enabled");
  file.recover(silent);
  expect(file.getSync("autostart")).toBe("enabled");
});

test("changes made at the same time all stay, and dots lead into nested objects", async () => {
  const file = new SettingsFile(join(newFolder(), "settings.json"));
  file.recover(silent);
  // All three are called before the first has written. Each reads the file only when its turn
  // comes; had they read it at once, the last write would hold nothing but its own key.
  await Promise.all([
    file.set("migration.values", "{}"),
    file.set("migration.applied", true),
    file.set("size", { width: 5 }),
  ]);
  expect(file.readSync()).toEqual({ migration: { values: "{}", applied: true }, size: { width: 5 } });
  file.unsetSync("migration.values");
  expect(await file.get("migration")).toEqual({ applied: true });
  // The width is a number, so the step to "unit" finds no object and gives undefined instead of
  // throwing.
  expect(await file.get("size.width.unit")).toBeUndefined();
});

test("a file that cannot be read for a moment is not written over", async () => {
  const file = new SettingsFile(join(newFolder(), "settings.json"));
  // A link to itself makes every read fail with ELOOP. Only a missing file or broken JSON may be
  // taken for an empty object, so this error has to reach the caller.
  symlinkSync(file.path, file.path);
  await expect(file.set("size", 1)).rejects.toThrow("ELOOP");
  // The link still being there shows that no new file was put in its place; lstat looks at the
  // link without following it.
  expect(lstatSync(file.path).isSymbolicLink()).toBe(true);
});

test("a secret is forgotten even where no new file can be written", async () => {
  // No room for the longer name of the new file that a change begins with.
  const file = new SettingsFile(join(newFolder(), "s".repeat(250)));
  writeFileSync(file.path, '{"token": "T1", "language": "ru"}');
  // Proves the premise first: an ordinary change really fails here, so the next call has to take
  // the other way and delete the file.
  await expect(file.set("token", null)).rejects.toThrow();
  await file.forget(["token"]);
  expect(existsSync(file.path)).toBe(false);

  const writable = new SettingsFile(join(newFolder(), "settings.json"));
  writeFileSync(writable.path, '{"token": "T1", "language": "ru"}');
  // Where writing works, only the named key goes and the language stays.
  await writable.forget(["token"]);
  expect(writable.readSync()).toEqual({ language: "ru" });
});
