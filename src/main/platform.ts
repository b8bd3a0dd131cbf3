import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";

export const isMac = process.platform === "darwin";
export const isWindows = process.platform === "win32";
export const isLinux = process.platform === "linux";
export const cpuArch = process.arch;

/** The folder of the main process's script: pages and icons lie in it. */
export const appDir = dirname(fileURLToPath(import.meta.url));
export const installInfoPath = join(appDir, "..", "..", "..", ".installInfo.json");
export const updateExePath = join(dirname(installInfoPath), "Update.exe");
