/*
 * Draws a link to one store that is counted and then opened by openExternalUrl instead of by the
 * browser.
 */
import { openExternalUrl } from "#www/foundations/ipc/open-external-url.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";

/**
 * Its keys are also the type of the store prop, so a new store starts here.
 */
const storeNames = { "google-play": "Google Play", appstore: "App Store" } as const;

interface StoreLinkButtonProps {
  store: keyof typeof storeNames;
  url: string | undefined;
}

/** Link to the mobile application in a store; an on-premise installation has none there. */
export function StoreLinkButton({ store, url }: StoreLinkButtonProps) {
  if (!url || getGlobalParam("isOnPremise")) return null;
  return (
    <a
      className={appBlock("store-link")()}
      href={url}
      tabIndex={TabIndexSlot.MESSAGES}
      onClick={event => {
        // Otherwise the browser would follow href as well, beside the call below.
        event.preventDefault();
        // The store is part of the event name, as in open_store_link:appstore.
        tallyxCounter.params({ event: `open_store_link:${store}`, url });
        openExternalUrl(url);
      }}
    >
      {storeNames[store]}
    </a>
  );
}
