/*
 * Emits the unread total as an ipc event when it has changed and the application is ready.
 */
import { CommonChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { selectUnreadTotal } from "#www/shell/selectors.ts";
import type { AppStore } from "#www/state/types.ts";

/** For the tray. */
export function sendUnreadCounter(store: AppStore): void {
  let sent: number | undefined;
  store.subscribe(() => {
    const state = store.getState();
    const value = selectUnreadTotal(state);
    // Until the application is ready nothing is remembered as sent, so even a total of 0 goes out
    // afterwards.
    if (value === sent || !state.app.isReady) return;
    sent = value;
    appEmitter.emit("ipc", { type: CommonChannel.COUNTER, data: { value } });
  });
}
