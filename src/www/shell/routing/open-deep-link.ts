/*
 * Leads a link to one of three ends: a chat, a settings page or a path of the client; a link that
 * fits none is dropped without a message.
 */
import { openChatTarget } from "#www/chats/commands/open-chat-target.ts";
import { parseMessengerLink } from "#www/chats/navigation/messenger-link.ts";
import { navigateToPath } from "#www/chats/navigation/navigate.ts";
import { shellPorts } from "#www/shell/ports.ts";
import type { AppThunk } from "#www/state/types.ts";

const settingsPages = { accountSettings: "account", privacySettings: "privacy" } as const;

/** A link that another program opened: of the messenger's own scheme, or a page of the web client. */
export const openDeepLink =
  (url: string): AppThunk =>
  dispatch => {
    const link = parseMessengerLink(url);
    if (link?.type === "navigate") {
      dispatch(openChatTarget(link.target, { logParams: { source: "deeplink" } }));
    } else if (link) {
      // Settings links do nothing until the port has been set.
      if (shellPorts.openSettings) dispatch(shellPorts.openSettings(settingsPages[link.type]));
    } else if (URL.canParse(url)) {
      // Just the hash counts: "#/settings" leads to "/settings", while "#settings" is ignored.
      const { hash } = new URL(url);
      if (hash.startsWith("#/")) navigateToPath(hash.slice(1));
    }
  };
