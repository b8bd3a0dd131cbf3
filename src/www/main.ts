import { startMainWindow } from "./shell/start-main-window.ts";

startMainWindow();
