import { baseFrontendConfig } from "./layers/base-frontend-config.ts";
import {
  desktopFrontendConfig,
  productionFrontendConfig,
  teamFrontendConfig,
  testingFrontendConfig,
} from "./layers/edition-layers.ts";
import { productionHosts, teamProductionHosts, teamTestingHosts, testingHosts } from "./layers/hosts.ts";

export const desktopConfig = {
  env: "production",
  ...baseFrontendConfig,
  ...productionFrontendConfig,
  ...desktopFrontendConfig,
  ...productionHosts,
};

export const desktopDevelopmentConfig = {
  env: "development",
  ...baseFrontendConfig,
  ...testingFrontendConfig,
  ...desktopFrontendConfig,
  ...testingHosts,
};

export const desktopConfigInternal = {
  env: "production",
  ...baseFrontendConfig,
  ...productionFrontendConfig,
  ...teamFrontendConfig,
  ...teamProductionHosts,
  ...desktopFrontendConfig,
  ...productionHosts,
};

export const desktopDevelopmentConfigInternal = {
  env: "development",
  ...baseFrontendConfig,
  ...testingFrontendConfig,
  ...teamFrontendConfig,
  ...teamTestingHosts,
  ...desktopFrontendConfig,
  ...testingHosts,
};

/** Keys of the public edition; those that only the internal edition has may be absent. */
export type FrontendConfig = Partial<typeof desktopConfigInternal> & typeof desktopDevelopmentConfig;
