/*
 * Works out whether cookies are usable here, asking the browser only when the site differs.
 */
import { isSameSite, type Site } from "#shared/url/parse-url.ts";
import { areCookiesEnabled } from "./cookies.ts";

export type StorageAccessState = "granted" | "should_be_requested" | "possible";

/** Whether a page inside another site may keep its sign-in. */
export async function getStorageAccessState(site: Site): Promise<StorageAccessState> {
  if (isSameSite(site)) return "granted";
  if (typeof document.hasStorageAccess === "function") {
    const isGranted = await document.hasStorageAccess();
    // Access without a single visible cookie still counts as something to request.
    return isGranted && document.cookie !== "" ? "granted" : "should_be_requested";
  }
  // Without the access API, enabled cookies prove no more than a chance.
  if (areCookiesEnabled()) return "possible";
  throw new Error("Cookie disabled");
}
