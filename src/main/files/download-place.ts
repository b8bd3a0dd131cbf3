import { mkdir, open, rm } from "node:fs/promises";
import { join } from "node:path";
import { numberedName, safeFileName } from "./safe-file-name.ts";

export interface DownloadPlace {
  path: string;
  /** Where the file grows until it is complete. */
  unfinished: string;
}

/** Makes both files, or none where one of the names is somebody else's. */
async function take({ path, unfinished }: DownloadPlace): Promise<boolean> {
  const taken: string[] = [];
  try {
    for (const name of [path, unfinished]) {
      await (await open(name, "wx")).close();
      taken.push(name);
    }
    return true;
  } catch (error) {
    for (const name of taken) await rm(name, { force: true });
    if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error;
    return false;
  }
}

/** Empty files keep the names until the download is complete. */
export async function reservePlace(folder: string, fileName: string): Promise<DownloadPlace> {
  await mkdir(folder, { recursive: true });
  const name = safeFileName(fileName);
  for (let number = 0; ; number++) {
    const path = join(folder, numberedName(name, number));
    const place = { path, unfinished: `${path}.part` };
    if (await take(place)) return place;
  }
}
