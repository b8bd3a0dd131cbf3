/*
 * Starts the main window: telemetry goes first, and the screens are registered and settings
 * requests listened for before the window is started.
 */
import "#www/catalogues/prefetch-texts.ts";
import { startTelemetry } from "#www/foundations/telemetry/start-telemetry.ts";
import { listenForSettingsRequests } from "#www/settings/navigation/settings-opener.ts";
import { startMainWindow } from "#www/shell/bootstrap/start-main-window.tsx";
import { registerScreens } from "#www/shell/built-screens.ts";
import { screens } from "./screens.ts";

startTelemetry();
registerScreens(screens);
listenForSettingsRequests();
void startMainWindow();
