import { navigateHome } from "#www/chats/navigation/navigate.ts";
import { isWorkspaceMode } from "#www/foundations/page/environment.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { Screen } from "#www/shell/lazy/screen.tsx";
import { isUserStatusesEnabled } from "#www/state/controllers/user-statuses-subscription-controller.ts";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import { ProductLogo } from "./product-logo.tsx";

/** The corner of the sidebar: one's own status, or the way home. */
export function ChatListHeader() {
  const hasStatuses = useShallowSelector(isUserStatusesEnabled) && isScreenBuilt("userStatusButton");
  if (hasStatuses) return <Screen name="userStatusButton" />;
  return <ProductLogo onClick={isWorkspaceMode() ? undefined : () => navigateHome()} />;
}
