/*
 * Joins the method tables into one object keyed by method name, the shape in which registryHandler
 * looks methods up. A name that stands in two tables silently keeps the later entry, so names have
 * to differ across the tables.
 */
import { accountMethods } from "./account-methods.ts";
import { bucketMethods } from "./bucket-methods.ts";
import { chatMethods } from "./chat-methods.ts";
import { fileMethods } from "./file-methods.ts";
import { meetingMethods } from "./meeting-methods.ts";
import { memberMethods } from "./member-methods.ts";
import { previewMethods } from "./preview-methods.ts";
import type { RegistryMethods } from "./registry.ts";
import { searchMethods } from "./search-methods.ts";
import { settingMethods } from "./setting-methods.ts";
import { userMethods } from "./user-methods.ts";

export const registryMethods: RegistryMethods = {
  ...accountMethods,
  ...previewMethods,
  ...userMethods,
  ...bucketMethods,
  ...chatMethods,
  ...fileMethods,
  ...meetingMethods,
  ...memberMethods,
  ...searchMethods,
  ...settingMethods,
};
