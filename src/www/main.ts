import { startTelemetry } from "#www/foundations/telemetry/start-telemetry.ts";
import { screens } from "./screens.ts";
import { startMainWindow } from "./shell/bootstrap/start-main-window.tsx";
import { registerScreens } from "./shell/built-screens.ts";

startTelemetry();
registerScreens(screens);
void startMainWindow();
