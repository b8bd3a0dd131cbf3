import { isCanceled } from "#shared/async/cancellation.ts";
import { pause } from "#shared/async/pause.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { appController } from "#www/state/controllers/app-controller.ts";
import { statePorts } from "#www/state/ports.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { ConnectionFailReason } from "#www/transport/proxy/connection-fail-reason.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { requestLatestHistories } from "./latest-histories.ts";
import { refreshReadStates } from "./refresh-read-states.ts";
import { storeSyncResult } from "./store-sync-result.ts";
import { loadBuckets, refreshBuckets } from "./synchronize-buckets.ts";
import { synchronizeThreads } from "./synchronize-threads.ts";

/** Messages of different chats may pass each other on the way; asking again for the last seconds catches them. */
const overlap = 5_000_000;
/** The longest that the first chat list waits for the settings that order it. */
const settingsPatience = 1500;

type Outcome = "failed" | "stale_ignored" | "inactive_ignored";

function getFailureOutcome(connectionId: string | undefined): Outcome {
  if (transport.connectionId !== connectionId) return "stale_ignored";
  return transport.isReady ? "failed" : "inactive_ignored";
}

/** The answer to the connection is short; the full record adds organisations and contacts. */
const requestFullUser =
  ({ guid }: WhoamiUser): AppThunk<Promise<void>> =>
  async dispatch => {
    try {
      const user = await registryApi.getUser(guid);
      if (user) dispatch(usersActions.addUser(user));
    } catch (error) {
      logAppError(error, { level: "warn", source: "backend", sourceMethod: "bootstrapLatest:requestFullUser" });
    }
  };

const synchronize =
  (user: WhoamiUser, { initial }: { initial: boolean }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { connectionId } = transport;
    appController.setUser(user);
    dispatch(combineActions(authIdActions.set(user.guid), usersActions.addUser(user)));
    const settings = initial ? Promise.race([dispatch(loadBuckets()), pause(settingsPatience)]) : undefined;
    if (!initial) dispatch(refreshBuckets());
    const { upperBorder } = getState().messages;
    const minTimestamp = !initial && upperBorder > overlap ? upperBorder - overlap : undefined;
    // Both report their own failures; the chats wait for neither.
    void dispatch(requestFullUser(user));
    void dispatch(synchronizeThreads(user.guid, true));
    try {
      const history = await dispatch(requestLatestHistories({ minTimestamp }));
      // Pinned chats stand on top from the first moment, and do not jump there.
      await settings;
      // Another connection has asked anew meanwhile: its answer counts.
      if (transport.connectionId !== connectionId) return;
      dispatch(storeSyncResult(user, history));
      appController.setState("synchronized");
      if (minTimestamp) void dispatch(refreshReadStates(history.ids));
      const chatId = statePorts.getCurrentChatId();
      if (chatId) dispatch(statePorts.sendChatOpenAfterSync(chatId));
    } catch (error) {
      handleFailure(error, connectionId);
    }
  };

function handleFailure(error: unknown, connectionId: string | undefined): void {
  const outcome = getFailureOutcome(connectionId);
  logAppError(error ?? new Error("Unknown error"), {
    level: "warn",
    source: "backend",
    sourceMethod: "bootstrapLatest",
    additional: {
      connectionId,
      currentConnectionId: transport.connectionId,
      isStaleConnection: outcome === "stale_ignored",
      transportStatus: transport.status,
      isReady: transport.isReady,
      isCanceled: isCanceled(error),
      outcome,
    },
  });
  if (outcome !== "failed") return;
  toastService.showError(error, i18n("chat.error.400"));
  transport.close(CloseCode.CONNECTION_DIED, ConnectionFailReason.SYNCHRONIZATION_WAS_FAILED);
}

/** The first synchronisation after the sign-in: brings all chats with their last messages. */
export const bootstrapLatest = (user: WhoamiUser): AppThunk<Promise<void>> => synchronize(user, { initial: true });

/** After a reconnection: asks only for what came since the newest message known. */
export const resynchronize = (user: WhoamiUser): AppThunk<Promise<void>> => synchronize(user, { initial: false });
