import { createHash } from "node:crypto";
import { mkdtempSync, rmSync } from "node:fs";
import { rm, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";

/** Pictures that the system's notifications read as files. Those used longest ago make room for new ones. */
export class IconFiles {
  readonly #maxFiles: number;
  readonly #paths = new Map<string, string>();
  #folder: string | undefined;

  constructor(maxFiles: number) {
    this.#maxFiles = maxFiles;
  }

  get(address: string): string | undefined {
    const path = this.#paths.get(address);
    if (path) this.#use(address, path);
    return path;
  }

  async save(address: string, picture: Uint8Array): Promise<string> {
    // A folder of our own: in a shared one somebody else could have laid a link under the name.
    this.#folder ??= mkdtempSync(join(tmpdir(), "messenger-icons-"));
    const path = join(this.#folder, `${createHash("sha256").update(address).digest("hex")}.png`);
    await writeFile(path, picture);
    this.#use(address, path);
    for (const [oldest, oldPath] of this.#paths) {
      if (this.#paths.size <= this.#maxFiles) break;
      this.#paths.delete(oldest);
      await rm(oldPath, { force: true });
    }
    return path;
  }

  clear(): void {
    if (this.#folder) rmSync(this.#folder, { recursive: true, force: true });
    this.#folder = undefined;
    this.#paths.clear();
  }

  #use(address: string, path: string): void {
    this.#paths.delete(address);
    this.#paths.set(address, path);
  }
}
