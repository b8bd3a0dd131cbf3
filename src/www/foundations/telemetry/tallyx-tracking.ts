/*
 * Feeds the analytics client from two page events: clicks on links to another origin, and changes
 * of the hash, which count as visits to a new place.
 */
import { closestAnchor } from "#www/foundations/dom/element-tests.ts";
import type { TallyxClient } from "./tallyx-client.ts";

/** Counts links that lead away, and the places inside the client. */
export function trackNavigation(client: TallyxClient): void {
  document.addEventListener("click", ({ target }) => {
    const href = target instanceof Node ? closestAnchor(target)?.href : undefined;
    if (href && new URL(href).origin !== location.origin) client.extLink(href);
  });
  let lastHref = location.href;
  window.addEventListener("hashchange", () => {
    // `document.referrer` stays the same on a hash change, so the address before it is remembered
    // here.
    client.hit({ referrer: lastHref });
    lastHref = location.href;
  });
}
