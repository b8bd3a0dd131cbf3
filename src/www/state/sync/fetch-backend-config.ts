/*
 * Fetches the backend's configuration again and again, and puts each answer into the store and
 * into a global parameter.
 */
import axios from "axios";
import { backendConfigDefaults } from "#config/backend-config-defaults.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { setGlobalParam } from "#www/foundations/page/global-params.ts";
import { taskScheduler } from "#www/foundations/scheduler/task-scheduler.ts";
import { type ConfigState, configActions } from "#www/state/slices/config.ts";
import type { AppThunk } from "#www/state/types.ts";

/** Keeps the backend's configuration fresh; what it leaves out has a built-in value. */
export const fetchBackendConfig =
  (firstDelay = 0): AppThunk =>
  dispatch => {
    const update = async () => {
      try {
        const { data } = await axios.get<Partial<ConfigState>>(appConfig.get("backendConfigUrl"));
        // The answer wins over the defaults, but only at the top level: a nested object replaces
        // the built-in one whole.
        const config = { ...backendConfigDefaults, ...data };
        dispatch(configActions.update(config));
        setGlobalParam("backendConfig", config);
      } catch (error) {
        // A failed request ends here, so the configuration fetched before stays in force.
        logAppError(error, { level: "warn", source: "backend", sourceMethod: "backendConfig" });
      }
    };
    const interval = appConfig.get("backendConfigInterval");
    // The first run waits for firstDelay, each later one for the interval, which is read once at
    // the start.
    taskScheduler.repeatable(
      update,
      { timeout: run => (run === 1 ? firstDelay : interval) },
      taskScheduler.hooks.onlineHookProvider(),
    );
  };
