/*
 * Builds the Redux store from the slices reducer, a derived metastore step and a fixed chain of
 * middlewares. An action passes the middlewares in the order listed, then the reducer, where
 * feedback is attached before the slices see it.
 */
import { applyMiddleware, legacy_createStore as createStore, type Middleware, type Reducer } from "redux";
import { thunk } from "redux-thunk";
import { isDebugMode } from "#www/foundations/page/environment.ts";
import { actionLogger, composeEnhancers } from "./debug-tools.ts";
import { effectsMiddleware } from "./effects/effects-middleware.ts";
import { updateMetastore } from "./metastore/update-metastore.ts";
import { persistenceMiddleware } from "./persistence/persistence-middleware.ts";
import { slicesReducer } from "./root-reducer.ts";
import type { AppAction } from "./toolkit/actions.ts";
import { attachFeedback } from "./toolkit/feedback.ts";
import type { AppStore, RootState } from "./types.ts";

export type RootReducer = Reducer<RootState, AppAction, Partial<RootState>>;

const rootReducer: RootReducer = (before, action) => {
  const dispatched = attachFeedback(action);
  const after = slicesReducer(before, dispatched);
  // The metastore is updated only if the previous state had one, from the new slices, the state
  // before and the same action the slices received.
  return before?.metastore ? updateMetastore(after, before as RootState, dispatched) : after;
};

export function createAppStore(
  initialState?: Partial<RootState>,
  middlewares: readonly Middleware[] = [],
  wrapReducer: (reducer: RootReducer) => RootReducer = reducer => reducer,
): AppStore {
  // Order matters: thunk comes first, so functions do not reach the others, and effectsMiddleware
  // sits next to the reducer, after any middlewares the caller adds.
  const enhancer = applyMiddleware(
    thunk,
    ...(isDebugMode() ? [actionLogger] : []),
    persistenceMiddleware,
    ...middlewares,
    effectsMiddleware,
  );
  return createStore(wrapReducer(rootReducer), initialState, composeEnhancers(enhancer)) as AppStore;
}
