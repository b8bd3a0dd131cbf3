/*
 * Remembers for each chat how long sending has to wait and since when. A later change for the same
 * chat replaces its entry.
 */
import { Map as ImmutableMap } from "immutable";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

export interface RateLimitEntry {
  waitForMs: number;
  startTimestamp: number;
}

export type RateLimitState = ImmutableMap<string, RateLimitEntry>;

const rateLimit = createActionNamespace("rateLimit");

/**
 * The clock is read while the action is created, which keeps the reducer free of side effects. A
 * wait of 5 seconds is stored as 5000.
 */
export const rateLimitActions = {
  change: rateLimit.createAction("change", (chatId: string, waitForSeconds: number) => ({
    chatId,
    waitForMs: waitForSeconds * 1000,
    startTimestamp: Date.now(),
  })),
};

export const rateLimitReducer = createSliceReducer<RateLimitState>(ImmutableMap()).add(
  rateLimitActions.change,
  (state, { chatId, waitForMs, startTimestamp }) => state.set(chatId, { waitForMs, startTimestamp }),
);
