import { CommonChannel } from "#shared/ipc.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import type { AppStore, RootState } from "#www/state/types.ts";

const selectUnreadTotal = (state: RootState): number =>
  state.metastore.unreadCounters.byOrg.get(getCurrentOrgId(state))?.unmuted ?? 0;

/** The tray shows what waits in the chats that are not muted. */
export function sendUnreadCounter(store: AppStore): void {
  let sent: number | undefined;
  store.subscribe(() => {
    const state = store.getState();
    const value = selectUnreadTotal(state);
    if (value === sent || !state.app.isReady) return;
    sent = value;
    appEmitter.emit("ipc", { type: CommonChannel.COUNTER, data: { value } });
  });
}
