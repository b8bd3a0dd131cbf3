import { useEffect } from "react";
import { openSettingsByRoute } from "./settings-navigation.ts";

/** The address of the settings: the dialog lies over an empty screen. */
export function SettingsRoute() {
  useEffect(openSettingsByRoute, []);
  return null;
}
