/*
 * Follows changes in user records: it logs a new registration status, asks for a reload when the
 * user gains an organisation, refreshes outdated records and drops recommended contacts after a
 * purge. For the refresh, `refreshUsers` gathers ids in `outdated`, and the first one plans a
 * single request for all that arrive within the delay. `refreshedAt` outlives the request and
 * holds back repeated ones.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { statePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { combineActions, isActionOf } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import type { Effect } from "./effect.ts";

const refreshDelay = 300;
/** A record that is still old after a refresh is not asked for again with every message of that user. */
const refreshPause = 60000;

export const logRegistrationStatus: Effect = (action, after, before) => {
  if (after.users === before.users) return;
  const prevStatus = before.users.get(before.authId)?.registration_status;
  const newStatus = after.users.get(after.authId)?.registration_status;
  // A first status is not a change, so loading the user's record logs nothing. A status that
  // disappears is logged.
  if (!prevStatus || prevStatus === newStatus) return;
  logAppError(new Error("Change registration status"), {
    level: "info",
    sourceMethod: "changeStatusLogger",
    additional: { action: action.type, prevStatus, newStatus },
  });
};

/** Chats of an organisation that the user has just joined are not known here. */
export const reloadForNewOrganization: Effect = (_action, after, before) => {
  if (after.users === before.users) return;
  const old = before.users.get(before.authId)?.organizations;
  const organizations = after.users.get(after.authId)?.organizations;
  if (!old || !organizations || old === organizations) return;
  // Only a gained organisation counts: going from 1 to 1 and 2 reloads, going back to 1 alone does
  // not.
  const isNew = Object.keys(organizations).some(orgId => !Object.hasOwn(old, orgId));
  if (isNew) statePorts.reloadOnUserChanged("changeCurrentUserOrganizationHandler");
};

const outdated = new Set<string>();
const refreshedAt = new Map<string, number>();

const refreshOutdatedUsers = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // Copied and emptied before the request is awaited: an id that arrives meanwhile finds an empty
  // set and plans a refresh of its own.
  const guids = [...outdated];
  outdated.clear();
  try {
    const users = await registryApi.getUsers(guids);
    const isLocalized = Boolean(getExperimentFlag(getState(), "enabledUserInfoLocalization", false));
    const locale = i18n.locale();
    // One combined action stores all records, so the store is dispatched to once however many
    // users were asked for.
    dispatch(combineActions(push => users.forEach(user => void push(usersActions.addUser(user, locale, isLocalized)))));
  } catch (error) {
    logAppError(error, { level: "info", source: "backend", sourceMethod: "refreshOutdatedUsers" });
  }
};

/** A message showed that somebody's record has changed. Many may change at once, so they are asked for together. */
export const refreshUsers: Effect = ({ $feedback }, _after, _before, _getState, dispatch) => {
  const now = Date.now();
  for (const guid of $feedback.usersNeededUpdates) {
    // An id not yet asked for counts from 0 and passes. One noted at second 0 is skipped at second
    // 59 and asked for again from second 60.
    if (now - (refreshedAt.get(guid) ?? 0) < refreshPause) continue;
    // Noted when the refresh is planned, not when it succeeds, so a failed request also waits out
    // the pause.
    refreshedAt.set(guid, now);
    // Has to be tested before the id is added, since the empty set is the sign that no refresh is
    // planned yet.
    if (outdated.size === 0) taskScheduler.delayed(() => dispatch(refreshOutdatedUsers()), { timeout: refreshDelay });
    outdated.add(guid);
  }
};

export const forgetRecommendedContacts: Effect = (action, { authId }) => {
  if (authId && isActionOf(sharedActions.purgeContacts, action)) statePorts.forgetRecommendedContacts();
};
