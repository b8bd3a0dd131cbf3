/*
 * Tracks phone discovery: which account the phone is bound to, the running requests and their last
 * errors. Fetching the status, enabling discovery and committing onboarding follow one pattern: a
 * start action raises the pending flag and clears the error, then success or error lowers the
 * flag. Each operation has its own flag and error, so they can overlap without overwriting one
 * another's progress. The requests themselves are not made here; whoever runs them dispatches the
 * outcome.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/**
 * The status is a plain string here and account has one name for both bound cases; toDiscoveryData
 * narrows this into the union below.
 */
export interface DiscoveryStatusResponse {
  status: string;
  account?: unknown;
}

/**
 * Checking status tells which account field exists. An undefined status means that no answer has
 * been stored yet, which differs from not_bound.
 */
export type PhoneDiscoveryData =
  | { status?: undefined }
  | { status: "bound_to_current"; account: unknown }
  | { status: "bound_to_another"; conflictAccount: unknown }
  | { status: "not_bound" };

export interface PhoneDiscoveryState {
  phoneDiscoveryData: PhoneDiscoveryData;
  isLoadingDiscoveryStatus: boolean;
  isEnablingDiscovery: boolean;
  isDisablingDiscovery: boolean;
  isOnboardingPassed: boolean;
  isOnboardingCommitPending: boolean;
  discoveryStatusError?: unknown;
  enableDiscoveryError?: unknown;
  commitOnboardingError?: unknown;
}

const phoneDiscovery = createActionNamespace("phoneDiscovery");
const withResponse = (response: DiscoveryStatusResponse) => ({ response });
const withError = (error: unknown) => ({ error });

export const phoneDiscoveryActions = {
  fetchStatusStart: phoneDiscovery.createAction("fetchStatusStart"),
  fetchStatusSuccess: phoneDiscovery.createAction("fetchStatusSuccess", withResponse),
  fetchStatusError: phoneDiscovery.createAction("fetchStatusError", withError),
  enableStart: phoneDiscovery.createAction("enableStart"),
  enableSuccess: phoneDiscovery.createAction("enableSuccess", withResponse),
  enableError: phoneDiscovery.createAction("enableError", withError),
  enableCancel: phoneDiscovery.createAction("enableCancel"),
  commitOnboardingStart: phoneDiscovery.createAction("commitOnboardingStart"),
  commitOnboardingSuccess: phoneDiscovery.createAction("commitOnboardingSuccess"),
  commitOnboardingError: phoneDiscovery.createAction("commitOnboardingError", withError),
};

/**
 * Files the account under conflictAccount when it belongs to someone else, so it can't be mistaken
 * for the current one. A status other than the two bound ones becomes not_bound, and its account
 * is dropped.
 */
function toDiscoveryData({ status, account }: DiscoveryStatusResponse): PhoneDiscoveryData {
  if (status === "bound_to_current") return { status, account };
  if (status === "bound_to_another") return { status, conflictAccount: account };
  return { status: "not_bound" };
}

export const phoneDiscoveryReducer = createSliceReducer<PhoneDiscoveryState>({
  phoneDiscoveryData: {},
  isLoadingDiscoveryStatus: false,
  isEnablingDiscovery: false,
  isDisablingDiscovery: false,
  isOnboardingPassed: false,
  isOnboardingCommitPending: false,
})
  .add(phoneDiscoveryActions.fetchStatusStart, state => {
    state.isLoadingDiscoveryStatus = true;
    // The old error goes as soon as a retry starts, while the data from the last answer stays
    // readable during loading.
    state.discoveryStatusError = undefined;
  })
  .add(phoneDiscoveryActions.fetchStatusSuccess, (state, { response }) => {
    state.phoneDiscoveryData = toDiscoveryData(response);
    state.isLoadingDiscoveryStatus = false;
    state.discoveryStatusError = undefined;
  })
  .add(phoneDiscoveryActions.fetchStatusError, (state, { error }) => {
    state.isLoadingDiscoveryStatus = false;
    // phoneDiscoveryData is left as it was, so a failed refresh does not erase a known binding.
    state.discoveryStatusError = error;
  })
  .add(phoneDiscoveryActions.enableStart, state => {
    state.isEnablingDiscovery = true;
    state.enableDiscoveryError = undefined;
  })
  .add(phoneDiscoveryActions.enableSuccess, (state, { response }) => {
    // The answer to enabling carries the new status, so the data is current without another fetch.
    state.phoneDiscoveryData = toDiscoveryData(response);
    state.isEnablingDiscovery = false;
    state.enableDiscoveryError = undefined;
  })
  .add(phoneDiscoveryActions.enableError, (state, { error }) => {
    state.isEnablingDiscovery = false;
    state.enableDiscoveryError = error;
  })
  .add(phoneDiscoveryActions.enableCancel, state => {
    // Cancelling ends the pending state without recording an error, and the discovery data stays
    // as it was.
    state.isEnablingDiscovery = false;
    state.enableDiscoveryError = undefined;
  })
  .add(phoneDiscoveryActions.commitOnboardingStart, state => {
    state.isOnboardingCommitPending = true;
    state.commitOnboardingError = undefined;
  })
  .add(phoneDiscoveryActions.commitOnboardingSuccess, state => {
    // Set only on success, not at the start, so onboarding does not count as passed while the
    // commit is pending.
    state.isOnboardingPassed = true;
    state.isOnboardingCommitPending = false;
    state.commitOnboardingError = undefined;
  })
  .add(phoneDiscoveryActions.commitOnboardingError, (state, { error }) => {
    state.isOnboardingCommitPending = false;
    // isOnboardingPassed keeps its value here, so a failed first commit leaves it false.
    state.commitOnboardingError = error;
  });
