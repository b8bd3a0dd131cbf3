import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import type { RootState } from "#www/state/types.ts";

export const selectAppReady = (state: RootState): boolean => state.app.isReady;

/** What waits in the chats that are not muted. */
export const selectUnreadTotal = (state: RootState): number =>
  state.metastore.unreadCounters.byOrg.get(getCurrentOrgId(state))?.unmuted ?? 0;
