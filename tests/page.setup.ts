/// <reference path="../src/www/catalogues/catalogues.d.ts" />
// Gives the tests what a page has before its own code runs: parameters, settings and English texts.
import { catalogueModules } from "virtual:catalogues";
import { backendConfigDefaults } from "#config/backend-config-defaults.ts";
import { desktopConfig } from "#config/frontend-sets.ts";
import { update } from "#shared/i18n/i18n.ts";

const layers = () => ({ base: {}, runtime: {} });

Object.assign(globalThis, {
  globalParams: {
    lang: "en",
    config: desktopConfig,
    backendConfig: backendConfigDefaults,
    flags: layers(),
    staticFlags: layers(),
  },
});

const english = await catalogueModules.en?.();
if (english) update("en", english.default);
