/*
 * Offers two debugging aids for the store: a middleware that logs each action under its type and
 * passes it on unchanged, and a compose function chosen once at load, the browser extension's in
 * debug mode if present, otherwise that of Redux.
 */
import { compose, type Middleware } from "redux";
import { createDebugLogger } from "#www/foundations/logging/debug-loggers.ts";
import { isDebugMode } from "#www/foundations/page/environment.ts";
import type { AppAction } from "./toolkit/actions.ts";

export const actionLogger: Middleware = () => next => action => {
  const { type, data } = action as AppAction & { data?: unknown };
  createDebugLogger(`redux:${type}`)("%O", data ?? action);
  return next(action);
};

interface DevToolsPage {
  __REDUX_DEVTOOLS_EXTENSION_COMPOSE__?: typeof compose;
}

/** The developer tools of the browser look into the store, in debug mode only. */
export const composeEnhancers: typeof compose =
  (isDebugMode() && (globalThis as DevToolsPage).__REDUX_DEVTOOLS_EXTENSION_COMPOSE__) || compose;
