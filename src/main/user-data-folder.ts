import { resolve } from "node:path";
import { app } from "electron";

// Imported first: everything that is kept on disk, the browser's own profile included, follows this folder.
const option = process.argv.find(argument => argument.startsWith("--user-data-dir="));
if (option) app.setPath("userData", resolve(option.slice("--user-data-dir=".length)));

export const userDataFolder = app.getPath("userData");
