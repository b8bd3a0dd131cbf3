/*
 * Keeps a single flag for whether onboarding is shown. It starts as true, so onboarding counts as
 * visible until setVisibleOnboarding is dispatched with false.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface OnboardingState {
  showOnboarding: boolean;
}

const onboarding = createActionNamespace("onboarding");

export const onboardingActions = {
  setVisibleOnboarding: onboarding.createAction("setVisibleOnboarding", (showOnboarding: boolean) => ({
    showOnboarding,
  })),
};

export const onboardingReducer = createSliceReducer<OnboardingState>({ showOnboarding: true }).add(
  onboardingActions.setVisibleOnboarding,
  (state, { showOnboarding }) => {
    state.showOnboarding = showOnboarding;
  },
);
