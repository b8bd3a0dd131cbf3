import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

/** Where the services answer, and by which hash their certificate is trusted. */
export interface Address {
  port: number;
  spkiHash: string;
}

const pathIn = (folder: string) => join(folder, "running.json");

export function announce(folder: string, { port, spkiHash }: Address): void {
  writeFileSync(pathIn(folder), JSON.stringify({ port, spkiHash }));
}

/** The process that already works on the folder: two would overwrite each other's records. */
export async function findRunning(folder: string): Promise<Address | undefined> {
  try {
    const address = JSON.parse(readFileSync(pathIn(folder), "utf8")) as Address;
    const answer = await fetch(`http://127.0.0.1:${address.port}/address`, { signal: AbortSignal.timeout(2000) });
    const { spkiHash } = (await answer.json()) as Partial<Address>;
    return spkiHash === address.spkiHash ? address : undefined;
  } catch {
    return undefined;
  }
}
