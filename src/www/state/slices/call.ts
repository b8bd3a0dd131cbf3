/*
 * Mirrors one call in the store as a flat record. `set` copies in a call description, the smaller
 * actions adjust single fields, and `clear` goes back to the initial values except for whether
 * calls are available. The reducers only record flags and ids; they do not start or stop any media
 * themselves.
 */
import { CallStatus } from "#www/foundations/media/call-status.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** What the store takes from a running call. */
export interface CallDescription {
  chatId: string;
  guid: string;
  isOutgoing?: boolean;
  startTime?: number | undefined;
  videoEnabled?: boolean;
  audioEnabled?: boolean;
  displayEnabled?: boolean;
  videoAvailable?: boolean;
  audioAvailable?: boolean;
  displayAvailable?: boolean;
}

export interface CallState {
  isAvailable: boolean;
  duration: number;
  minimized: boolean;
  videoEnabled: boolean;
  audioEnabled: boolean;
  displayEnabled: boolean;
  videoAvailable: boolean;
  audioAvailable: boolean;
  displayAvailable: boolean;
  hasLocalStream: boolean;
  hasRemoteStream: boolean;
  status?: CallStatus;
  chatId?: string;
  callGuid?: string;
  isOutgoing?: boolean | undefined;
  startTime?: number | undefined;
  pendingCall?: unknown;
}

/**
 * Video and audio start as enabled and available here, yet `set` does not fall back to these
 * values: a flag missing from the description becomes false.
 */
const initial: CallState = {
  isAvailable: false,
  duration: 0,
  minimized: false,
  videoEnabled: true,
  audioEnabled: true,
  displayAvailable: false,
  videoAvailable: true,
  audioAvailable: true,
  displayEnabled: false,
  hasLocalStream: false,
  hasRemoteStream: false,
};
const call = createActionNamespace("call");

export const callActions = {
  set: call.createAction("set", (call: CallDescription, status?: CallStatus) => ({ call, status })),
  clear: call.createAction("clear"),
  setStatus: call.createAction("setStatus", (status: CallStatus) => ({ status })),
  toggleLocalStream: call.createAction("toggleLocalStream", (hasLocalStream: boolean) => ({ hasLocalStream })),
  toggleRemoteStream: call.createAction("toggleRemoteStream", (hasRemoteStream: boolean) => ({ hasRemoteStream })),
  toggleMinimized: call.createAction("toggleMinimized", (minimized: boolean) => ({ minimized })),
  setAvailable: call.createAction("setAvailable"),
  showMediaError: call.createAction("showMediaError", (chatId: string) => ({ chatId })),
  setPendingCall: call.createAction("setPendingCall", (pendingCall: unknown) => ({ pendingCall })),
};

/**
 * Only undefined counts as having no guid, so null would still give true. After `clear` the field
 * is absent and the answer is false.
 */
export function isCallWithGuid(call: { callGuid?: unknown }): boolean {
  return call.callGuid !== undefined;
}

/**
 * `clear` builds a new record from `initial` and carries over only `isAvailable`, so status, ids
 * and the pending call vanish together. Once setAvailable has run, no handler here turns
 * availability off again.
 */
export const callReducer = createSliceReducer<CallState>(initial)
  .add(callActions.set, (state, { call, status }) => {
    // Without a status argument the earlier status stays, so a description can be refreshed
    // without disturbing it.
    if (status !== undefined) state.status = status;
    state.chatId = call.chatId;
    state.callGuid = call.guid;
    // Copied as given: a field the new description leaves out erases the old value, so nothing
    // lingers from a previous call.
    state.isOutgoing = call.isOutgoing;
    state.startTime = call.startTime;
    state.videoEnabled = Boolean(call.videoEnabled);
    state.audioEnabled = Boolean(call.audioEnabled);
    state.displayEnabled = Boolean(call.displayEnabled);
    state.videoAvailable = call.videoAvailable ?? false;
    state.audioAvailable = call.audioAvailable ?? false;
    state.displayAvailable = call.displayAvailable ?? false;
    // Follows video alone: audio on with video off gives false until toggleLocalStream says
    // otherwise. The remote stream flag and `minimized` are left as they were.
    state.hasLocalStream = Boolean(call.videoEnabled);
  })
  .add(callActions.clear, ({ isAvailable }) => ({ ...initial, isAvailable }))
  .add(callActions.setStatus, (state, { status }) => {
    state.status = status;
  })
  .add(callActions.toggleLocalStream, (state, { hasLocalStream }) => {
    state.hasLocalStream = hasLocalStream;
  })
  .add(callActions.toggleRemoteStream, (state, { hasRemoteStream }) => {
    state.hasRemoteStream = hasRemoteStream;
  })
  .add(callActions.toggleMinimized, (state, { minimized }) => {
    state.minimized = minimized;
  })
  .add(callActions.setAvailable, state => {
    state.isAvailable = true;
  })
  .add(callActions.showMediaError, (state, { chatId }) => {
    // The guid is not touched, so after a `clear` this leaves a chat id and a status but no call
    // guid, and isCallWithGuid stays false.
    state.status = CallStatus.NOT_ALLOWED;
    state.chatId = chatId;
  })
  .add(callActions.setPendingCall, (state, { pendingCall }) => {
    state.pendingCall = pendingCall;
  });
