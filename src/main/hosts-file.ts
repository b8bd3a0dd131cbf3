import { readFileSync } from "node:fs";
import { join } from "node:path";
import { userDataFolder } from "./user-data-folder.ts";

/** `hosts.json` in the user data folder replaces any setting of the edition, above all the hosts of the operator. */
export function readHostsFile(): object {
  try {
    const settings: unknown = JSON.parse(readFileSync(join(userDataFolder, "hosts.json"), "utf8"));
    return typeof settings === "object" && settings !== null ? { ...settings } : {};
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== "ENOENT") {
      console.error(`hosts.json is ignored: ${(error as Error).message}`);
    }
    return {};
  }
}
