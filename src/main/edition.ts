import { getSettingSync } from "./settings/settings.ts";

declare const APPLICATION_NAME: string | undefined;

/** Fixed by the build; the internal builds carry names that contain "team_chats". */
export const applicationName = typeof APPLICATION_NAME === "string" ? APPLICATION_NAME : "chats";
export const isExternalMode = Boolean(getSettingSync("isExternal"));
export const isTeamEdition = !isExternalMode && applicationName.includes("team_chats");
export const isNightlyBuild = applicationName.includes("team_chats_nightly");
