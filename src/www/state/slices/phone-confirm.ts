/*
 * Holds the phone number being confirmed, the trackId of the attempt and the last error. Binding
 * stores both values, going back keeps only the number, and clearing restores the initial state.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface PhoneConfirmState {
  number: string;
  trackId: string;
  error?: string | undefined;
}

const initial: PhoneConfirmState = { number: "", trackId: "" };
const phoneConfirm = createActionNamespace("phoneConfirm");

export const phoneConfirmActions = {
  bindPhone: phoneConfirm.createAction("bindPhone", (data: { number: string; trackId: string }) => ({ data })),
  backToBind: phoneConfirm.createAction("backToBind"),
  clearPhoneConfirmData: phoneConfirm.createAction("clearPhoneConfirmData"),
  errorConfirmPhone: phoneConfirm.createAction("errorConfirmPhone", (message: string) => ({ message })),
};

/**
 * The first three handlers return an object without error, so an old message disappears on each of
 * those steps. Only errorConfirmPhone edits the current state, keeping number and trackId.
 */
export const phoneConfirmReducer = createSliceReducer<PhoneConfirmState>(initial)
  .add(phoneConfirmActions.bindPhone, (_, { data: { number, trackId } }) => ({ number, trackId }))
  .add(phoneConfirmActions.backToBind, ({ number }) => ({ number, trackId: "" }))
  .add(phoneConfirmActions.clearPhoneConfirmData, () => initial)
  .add(phoneConfirmActions.errorConfirmPhone, (state, { message }) => {
    state.error = message;
  });
