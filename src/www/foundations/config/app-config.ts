import type { FrontendConfig } from "#config/frontend-sets.ts";
import type { Config } from "#shared/config/config.ts";
import { createConfig } from "#shared/config/create-config.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";

/** The page's settings: `appConfig.get("maxFileSize")`. */
export const appConfig: Config<FrontendConfig> = createConfig(getGlobalParam("config", {}) as FrontendConfig);
