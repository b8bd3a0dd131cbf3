import { afterEach, expect, test, vi } from "vitest";
import { desktopAppConfigInternal } from "#config/app-sets.ts";
import { desktopConfig, desktopConfigInternal, desktopDevelopmentConfig } from "#config/frontend-sets.ts";
import { Config } from "./config.ts";
import { createConfig, getHostInfo } from "./create-config.ts";

afterEach(() => void vi.unstubAllGlobals());

test("texts name each other to any depth, and a cycle ends", () => {
  const host = { tld: "com", tamrixDomain: "messenger" };
  const config = new Config(
    { url: "{prefix}/api/{id}", prefix: "https://{host}", host: "{tamrixDomain}.{tld}:{port}", port: 80 },
    host,
  );
  expect(config.get("url")).toBe("https://messenger.com:80/api/{id}");
  expect(config.get("url", { id: "$&" })).toBe("https://messenger.com:80/api/$&");
  expect(config.get("url", { id: 0 })).toContain("{id}");
  expect(new Config({ a: "x{b}", b: "y{a}" }).builtConfig).toEqual({ a: "xyx{b}", b: "yx{b}" });
  expect(new Config({ a: "x{a}y" }).get("a")).toBe("xx{a}yy");
});

test("each edition has its hosts, limits and language", () => {
  const [external, internal, development] = [desktopConfig, desktopConfigInternal, desktopDevelopmentConfig].map(set =>
    createConfig(set),
  );
  expect(external?.get("apiUrl")).toBe("https://api.messenger.test/api/");
  expect(internal?.builtConfig).toMatchObject({
    defaultLang: "en",
    maxFileSize: 209715200,
    apiHost: "api.messenger.test",
  });
  expect(internal?.get("joinUrl")).toMatch(/^https:\/\/internal\.messenger\.test/);
  expect(development?.builtConfig).toMatchObject({ maxMembersCount: 10, apiPrefix: "https://api.messenger.test" });
  expect(new Config(desktopAppConfigInternal).get("feedback_url")).toBe(
    "https://messenger.test/support/internal/feedback.html",
  );
});

test("fits the language and the domain to the page's host", () => {
  expect(getHostInfo("www.messenger.com.tr")).toMatchObject({ tld: "com.tr", tamrixDomain: "messenger" });
  expect(getHostInfo("files")).toMatchObject({ tld: "ru", tamrixDomain: "messenger" });
  const record = { defaultLang: "xx", supportedLangs: { ru: "ru", en: "com" } };
  const languageOf = (tld: string) => createConfig(record, { host: "", tld, tamrixDomain: "" }).get("defaultLang");
  expect(["com", "ru", "fr"].map(languageOf)).toEqual(["en", "ru", "xx"]);
});

test("a page under the test tool is served by its own host", () => {
  vi.stubGlobal("location", new URL("https://local.test:8443/?testRunId=7&flags=waitToken=1"));
  vi.stubGlobal("globalParams", { test_tool: "browser-tests" });
  const config = createConfig(desktopConfig);
  expect(config.get("pellunUrl", { query: "?a" })).toBe("wss://local.test:8443/pellun.ws?a&testRunId=7");
  expect(config.get("csrfTokenEnabled")).toBe(false);
});
