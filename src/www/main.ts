import { screens } from "./screens.ts";
import { startMainWindow } from "./shell/bootstrap/start-main-window.tsx";
import { registerScreens } from "./shell/built-screens.ts";

registerScreens(screens);
void startMainWindow();
