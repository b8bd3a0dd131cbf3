/*
 * The id is settled once, at the first import, and all importers share it.
 */
import { mainLog } from "#main/log.ts";
import { userDataFolder } from "#main/user-data-folder.ts";
import { getDeviceId } from "./device-id.ts";

export const deviceId = getDeviceId(userDataFolder, mainLog);
