/*
 * Describes the incoming call on show. open rebuilds the record from the call description, with
 * guid stored as callGuid and a missing videoEnabled as false; hide puts the initial record back,
 * so nothing of an earlier call carries over.
 */
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";
import type { CallDescription } from "./call.ts";

export interface IncomingCallState {
  chatId: string;
  callGuid: string;
  videoEnabled: boolean;
}

const initial: IncomingCallState = { chatId: "", callGuid: "", videoEnabled: false };
const incomingCall = createActionNamespace("incomingCall");

export const incomingCallActions = {
  open: incomingCall.createAction("open", (call: CallDescription) => ({ call })),
  hide: incomingCall.createAction("hide"),
};

export const incomingCallReducer = createSliceReducer<IncomingCallState>(initial)
  .add(incomingCallActions.open, (_, { call: { chatId, guid, videoEnabled } }) => ({
    chatId,
    callGuid: guid,
    videoEnabled: Boolean(videoEnabled),
  }))
  .add(incomingCallActions.hide, () => initial);
