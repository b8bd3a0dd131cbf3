import { randomUUID } from "node:crypto";
import { mkdirSync, writeFileSync } from "node:fs";
import { readFile } from "node:fs/promises";
import { join } from "node:path";
import type { Store } from "#service/store.ts";

export interface FileRecord {
  /** "file/" or "disk/" and a UUID. */
  id: string;
  name: string;
  type: string;
  size: number;
  owner: string;
  /** Where it was sent: members of these chats may open it. */
  chats: string[];
  /** Everybody may open it: avatars, for instance. */
  isOpen?: boolean;
}

/** Uploaded files: a record for each, and its bytes in a folder or in memory. */
export class Files {
  readonly #store: Store;
  readonly #folder: string | undefined;
  readonly #records = new Map<string, FileRecord>();
  readonly #bytes = new Map<string, Buffer>();

  constructor(store: Store, folder: string | undefined) {
    this.#store = store;
    this.#folder = folder;
    if (folder) mkdirSync(folder, { recursive: true, mode: 0o700 });
  }

  load(id: string, record: FileRecord): void {
    this.#records.set(id, record);
  }

  add(file: Pick<FileRecord, "name" | "type" | "owner" | "isOpen"> & { id?: string }, bytes: Buffer): FileRecord {
    const record = { id: `file/${randomUUID()}`, chats: [], ...file, size: bytes.length };
    if (this.#folder) writeFileSync(this.#path(record.id), bytes);
    else this.#bytes.set(record.id, bytes);
    this.#save(record);
    return record;
  }

  find(id: string): FileRecord | undefined {
    return this.#records.get(id);
  }

  share(id: string, chatId: string): void {
    const record = this.#records.get(id);
    if (!record || record.chats.includes(chatId)) return;
    record.chats.push(chatId);
    this.#save(record);
  }

  async read(id: string): Promise<Buffer> {
    return this.#bytes.get(id) ?? readFile(this.#path(id));
  }

  #save(record: FileRecord): void {
    this.#records.set(record.id, record);
    this.#store.save("file", record.id, record);
  }

  /** Only for ids of our own making, which hold one slash. */
  #path(id: string): string {
    return join(this.#folder ?? "", id.replace("/", "-"));
  }
}
