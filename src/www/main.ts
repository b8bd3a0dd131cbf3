import { startTelemetry } from "#www/foundations/telemetry/start-telemetry.ts";
import { screens } from "./screens.ts";
import { listenForSettingsRequests } from "./settings/navigation/settings-opener.ts";
import { startMainWindow } from "./shell/bootstrap/start-main-window.tsx";
import { registerScreens } from "./shell/built-screens.ts";

startTelemetry();
registerScreens(screens);
listenForSettingsRequests();
void startMainWindow();
