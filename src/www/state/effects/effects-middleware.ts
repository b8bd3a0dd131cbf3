/*
 * Runs a fixed list of effects after each action has passed through the rest of the chain. Each
 * effect gets the action, the state before and after it, and the means to read the current state
 * or dispatch again. They run synchronously, so the result goes back to the dispatcher only when
 * the last has returned.
 */
import type { Middleware } from "redux";
import type { DispatchedAction } from "#www/state/toolkit/actions.ts";
import type { RootState } from "#www/state/types.ts";
import { announceMessages } from "./announce-messages.ts";
import {
  clearComposersOfLeftChats,
  leaveUnseenChats,
  loadLastMessages,
  removeThreads,
  reportRemovedFromFolder,
} from "./chat-effects.ts";
import type { Effect } from "./effect.ts";
import { createThreadEviction } from "./evict-threads.ts";
import { followMeetingChat, leaveEndedMeetings, markMeetingTimes, stopOutgoingRinging } from "./meeting-effects.ts";
import {
  cancelOvertakenEdits,
  dropReplacedLocalMessages,
  emitImportance,
  logMissingReactions,
  settleReceivedMessages,
  signalLastMessages,
  storeEphemeralMessages,
  storeUnsentMessages,
} from "./message-effects.ts";
import { trimMessageCache } from "./trim-message-cache.ts";
import {
  forgetRecommendedContacts,
  logRegistrationStatus,
  refreshUsers,
  reloadForNewOrganization,
} from "./user-effects.ts";

/** In this order; one that dispatches runs all of them for its own action first. */
const effects: readonly Effect[] = [
  dropReplacedLocalMessages,
  logRegistrationStatus,
  reloadForNewOrganization,
  refreshUsers,
  announceMessages,
  settleReceivedMessages,
  emitImportance,
  followMeetingChat,
  stopOutgoingRinging,
  cancelOvertakenEdits,
  leaveEndedMeetings,
  markMeetingTimes,
  clearComposersOfLeftChats,
  signalLastMessages,
  loadLastMessages,
  logMissingReactions,
  leaveUnseenChats,
  removeThreads,
  createThreadEviction(),
  storeEphemeralMessages,
  storeUnsentMessages,
  trimMessageCache,
  forgetRecommendedContacts,
  reportRemovedFromFolder,
];

export const effectsMiddleware: Middleware<unknown, RootState> = store => next => action => {
  // Must be read before `next`, which lets the reducers replace the state; effects find out what
  // changed by comparing the two.
  const before = store.getState();
  const result = next(action);
  const after = store.getState();
  const dispatched = action as DispatchedAction;
  // `after` is fixed for the whole loop: if an effect dispatches, the later ones still get the
  // state of this action and see the newer one only through getState. An effect that throws stops
  // those behind it, although the state has already changed.
  for (const effect of effects) effect(dispatched, after, before, store.getState, store.dispatch);
  return result;
};
