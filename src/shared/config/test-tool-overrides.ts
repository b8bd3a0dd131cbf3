import { operator } from "#config/operator.ts";
import type { ConfigRecord } from "./config.ts";

/** Settings of a page that the browser test tool drives: everything is served by the page's own host. */
export function getTestToolOverrides(): ConfigRecord {
  const { location, globalParams } = globalThis as { location?: Location; globalParams?: { test_tool?: unknown } };
  if (!location || globalParams?.test_tool !== operator.browserTestTool) return {};
  const query = new URLSearchParams(location.search);
  const socketOrigin = `wss://${location.host}`;
  return {
    apiUrl: "/api/",
    backendConfigUrl: "/config.json",
    csrfTokenEnabled: !query.get("flags")?.includes("waitToken=1"),
    stickerPacksUrl: "/stickers/packs",
    websocketUrl: `${socketOrigin}/uni.ws${location.search}`,
    pellunUrl: `${socketOrigin}/pellun.ws{query}&testRunId=${query.get("testRunId")}`,
    maxMembersCount: 10,
    maxMembersCountInPublicOrganization: 10,
    maxMembersCountInPrivateOrganization: 10,
    maxFileSize: 104857600,
    joinUrl: "https://testing.messenger.test/#/join/{hash}",
    typingInterval: 10000,
    viewsInterval: 50,
  };
}
