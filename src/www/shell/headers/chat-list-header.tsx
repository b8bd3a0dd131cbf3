import { navigateHome } from "#www/chats/navigation/navigate.ts";
import { isWorkspaceMode } from "#www/foundations/page/environment.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { Screen } from "#www/shell/lazy/screen.tsx";
import { selectAppReady } from "#www/shell/selectors.ts";
import { isUserStatusesEnabled } from "#www/state/controllers/user-statuses-subscription-controller.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import { ProductLogo } from "./product-logo.tsx";

/** Before the first synchronisation nobody can say whether the user counts as online. */
const isStatusKnown = (state: RootState) => selectAppReady(state) && isUserStatusesEnabled(state);

/** The corner of the sidebar: one's own status, or the way home. */
export function ChatListHeader() {
  const hasStatuses = useAppSelector(isStatusKnown) && isScreenBuilt("userStatusButton");
  if (hasStatuses) return <Screen name="userStatusButton" />;
  return <ProductLogo onClick={isWorkspaceMode() ? undefined : () => navigateHome()} />;
}
