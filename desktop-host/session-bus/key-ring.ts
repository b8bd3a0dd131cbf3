/*
 * Keeps a 32-byte key in the desktop's key ring and encrypts strings with it. Opening the key ring
 * searches for an item by fixed attributes, unlocks it if need be, and reads the key from it or
 * stores a fresh one. The key then stays in a module variable, so that the `safeStorage` methods
 * can work without waiting; until it is set, encrypting and decrypting throw.
 */
import { createCipheriv, createDecipheriv, randomBytes } from "node:crypto";
import { sessionBus } from "./session-bus.ts";

const service = "org.freedesktop.secrets";
const root = "/org/freedesktop/secrets";
const attributes = [
  ["application", "messenger-desktop"],
  ["purpose", "string encryption"],
];
const questionPatience = 60_000;
const ivLength = 12;
const tagLength = 16;

type Secret = [session: string, parameters: number[], value: Buffer | number[], contentType: string];

/**
 * Stays unset when the desktop has no such service or a step of opening it fails.
 */
let key: Buffer | undefined;

const call = <T>(path: string, iface: string, member: string, signature?: string, body?: unknown[]) =>
  sessionBus.call<T>(service, path, `org.freedesktop.Secret.${iface}`, member, signature, body);

/** The key ring may have to ask the person for its password first. */
async function unlock(paths: string[]): Promise<void> {
  const [, prompt] = await call<[string[], string]>(root, "Service", "Unlock", "ao", [paths]);
  // The path `/` stands for no prompt: the items are unlocked already.
  if (prompt === "/") return;
  await new Promise<void>((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error("The key ring stays locked")), questionPatience);
    // The listener is in place before the prompt is opened, so that a quick answer is not missed.
    const stop = sessionBus.onSignal(prompt, "org.freedesktop.Secret.Prompt", "Completed", () => {
      clearTimeout(timer);
      stop();
      resolve();
    });
    call(prompt, "Prompt", "Prompt", "s", [""]).catch(reject);
  });
}

async function store(session: string, value: Buffer): Promise<void> {
  const alias = await call<string>(root, "Service", "ReadAlias", "s", ["default"]);
  // `/` means that no collection has the alias `default`.
  const collection = alias === "/" ? `${root}/collection/login` : alias;
  await unlock([collection]);
  const properties = [
    ["org.freedesktop.Secret.Item.Label", ["s", "Messenger"]],
    ["org.freedesktop.Secret.Item.Attributes", ["a{ss}", attributes]],
  ];
  const secret = [session, [], value, "application/octet-stream"];
  // The last argument lets the new item replace one with the same attributes instead of adding a
  // second.
  await call(collection, "Collection", "CreateItem", "a{sv}(oayays)b", [properties, secret, true]);
}

/** Read once before the application is ready, because the shell's encryption answers at once. */
export async function openKeyRing(): Promise<void> {
  if (!sessionBus.has(service)) return;
  try {
    const [, session] = await call<[unknown, string]>(root, "Service", "OpenSession", "sv", ["plain", ["s", ""]]);
    const [open, locked] = await call<[string[], string[]]>(root, "Service", "SearchItems", "a{ss}", [attributes]);
    // The person is asked only if there is a match and none of the matches is open.
    if (open.length === 0 && locked.length > 0) await unlock(locked);
    const item = open[0] ?? locked[0];
    if (item) {
      const [, , value] = await call<Secret>(item, "Item", "GetSecret", "o", [session]);
      key = Buffer.from(value);
    } else {
      const fresh = randomBytes(32);
      // The key is used only once it is stored; text encrypted with a key that was not kept would
      // be unreadable after a restart.
      await store(session, fresh);
      key = fresh;
    }
  } catch (error) {
    console.error(`The key ring cannot be used: ${(error as Error).message}`);
  }
}

export const safeStorage = {
  isEncryptionAvailable: () => key !== undefined,
  getSelectedStorageBackend: () => (key ? "gnome_libsecret" : "basic_text"),

  encryptString(text: string): Buffer {
    if (!key) throw new Error("Encryption is not available");
    // GCM must not see the same IV twice under one key, so each call draws a new one.
    const iv = randomBytes(ivLength);
    const cipher = createCipheriv("aes-256-gcm", key, iv);
    const hidden = Buffer.concat([cipher.update(text, "utf8"), cipher.final()]);
    // The order is IV, tag, ciphertext, and `decryptString` cuts by the same lengths: five ASCII
    // letters give 12 + 16 + 5 = 33 bytes.
    return Buffer.concat([iv, cipher.getAuthTag(), hidden]);
  },

  decryptString(hidden: Buffer): string {
    if (!key) throw new Error("Encryption is not available");
    const decipher = createDecipheriv("aes-256-gcm", key, hidden.subarray(0, ivLength));
    // The tag must be set before `final`, which throws if the key is another one or the data was
    // changed.
    decipher.setAuthTag(hidden.subarray(ivLength, ivLength + tagLength));
    return Buffer.concat([decipher.update(hidden.subarray(ivLength + tagLength)), decipher.final()]).toString("utf8");
  },
};
