/*
 * Derives a person's guid from the login alone; the prefix keeps it apart from ids that uuidOf
 * makes for files or strangers.
 */
import { uuidOf } from "#service/model/ids.ts";

export const guidOf = (login: string) => uuidOf(`person ${login}`);
