import { operator } from "#config/operator.ts";
import { getStaticFlag, isHalvoraUIEnabled } from "#www/foundations/flags/static-flags.ts";
import { defaultOrgId } from "./default-org-id.ts";
import { getGlobalParam } from "./global-params.ts";

/** An internal build; fixed when the page loads. */
export const isTeamBuild: boolean = Boolean(getStaticFlag("internal", false));
export const isLegalDomain: boolean = Boolean(getGlobalParam("isLegalDomain"));

export const isInIframe = (): boolean => typeof window !== "undefined" && window !== window.top;

export const isBrowserTestRun = (): boolean => getGlobalParam("test_tool") === operator.browserTestTool;
export const isTamrixNetOrTeam = (): boolean =>
  !isInIframe() && (Boolean(getGlobalParam("isTamrixNet")) || isTeamBuild);
export const isDebugMode = (): boolean => Boolean(getGlobalParam("debugMode", ""));

/** The page signs in by a token of its own instead of the shell's. */
export const isOauthWebMode = (): boolean => Boolean(getGlobalParam("oauthWeb"));

/** A development page that shows parts alone; no such page is built. */
export const isWorkbenchBuild = false;

export const isWorkspaceMode = (): boolean => getGlobalParam("workspaceId") !== undefined;
export const getOrgId = (): number | undefined => getGlobalParam("orgId");
export const isWorkspaceOrg = (): boolean => getOrgId() !== undefined && getOrgId() !== defaultOrgId;

/** Links to chats then open inside the client. */
export const canNavigateInApp = (isNavigationDisabled: boolean): boolean =>
  !getGlobalParam("workspaceId") && !isNavigationDisabled;

export function getProductTitleKey(): string {
  if (isHalvoraUIEnabled()) return "common.halvora";
  return isTeamBuild ? "common.messenger_team" : "common.messenger";
}
