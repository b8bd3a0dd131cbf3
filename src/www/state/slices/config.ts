import isEqual from "fast-deep-equal";
import { type BackendConfig, backendConfigDefaults } from "#config/backend-config-defaults.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/** The backend's configuration; the optional fields have no built-in value. */
export interface ConfigState extends BackendConfig {
  threadsHistoryTimeoutMS?: number;
  enableGroupCallsSettings?: boolean;
  trackoSidebar?: boolean;
}

const config = createActionNamespace("config");

export const configActions = {
  update: config.createAction("update", (config: Partial<ConfigState>) => ({ config })),
};

export const configReducer = createSliceReducer<ConfigState>(() => ({
  ...backendConfigDefaults,
  ...getGlobalParam("backendConfig", {}),
})).add(configActions.update, (state, { config }) => {
  // It is read again every few minutes: what stays the same must not set anything in motion.
  const changed = Object.entries(config).filter(([name, value]) => !isEqual(value, state[name as keyof ConfigState]));
  return changed.length > 0 ? { ...state, ...Object.fromEntries(changed) } : state;
});
