/*
 * Decides which screen stands in for a chat, the promotional one or the usual one, and gives it
 * the store addresses from the configuration.
 */
import { appConfig } from "#www/foundations/config/app-config.ts";
import { getStaticFlag } from "#www/foundations/flags/static-flags.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { ChatNotSelectedZeroScreen } from "./chat-not-selected-zero-screen.tsx";
import { HalvoraPromoZeroScreen } from "./halvora-promo-zero-screen.tsx";

/**
 * Being on-premise outweighs the flag, which is then not even read.
 */
const isHalvoraPromoEnabled = () => !getGlobalParam("isOnPremise") && Boolean(getStaticFlag("enableHalvoraPromo"));

export function MainZeroScreen() {
  if (isHalvoraPromoEnabled()) {
    return (
      <HalvoraPromoZeroScreen
        googlePlayUrl={appConfig.get("mobileAppGooglePlayHalvoraUrl")}
        appStoreUrl={appConfig.get("mobileAppAppStoreHalvoraUrl")}
      />
    );
  }
  // No handler is passed for creating chats, so that button does not appear here.
  return (
    <ChatNotSelectedZeroScreen
      googlePlayUrl={appConfig.get("mobileAppGooglePlayUrl")}
      appStoreUrl={appConfig.get("mobileAppAppstoreUrl")}
    />
  );
}
