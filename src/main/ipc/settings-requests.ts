/*
 * Lets pages read and change a fixed set of settings through the request channel. A key outside
 * the set fails validation, and the whole request is refused before a setting is touched.
 */
import { getSetting, setSetting } from "#main/settings/settings.ts";
import { openAtLogin } from "#main/start/autostart.ts";
import { applyTheme, getMainWindow } from "#main/windows/main-window.ts";
import { SettingsChannel } from "#shared/ipc.ts";
import { handleRequest } from "./requests.ts";

/** What a page may read and write; tokens and the like are not among them. */
const pageSettings = new Set(["autostart", "autostartAsHidden", "spellchecker", "language", "flags"]);

const areKeys = (payload: unknown): boolean => Array.isArray(payload) && payload.every(key => pageSettings.has(key));
/**
 * A filled array is refused too, as its keys are "0", "1" and so on.
 */
const isRecord = (payload: unknown): boolean =>
  typeof payload === "object" && payload !== null && areKeys(Object.keys(payload));

/**
 * Brings a stored value into effect at once. The other permitted keys have no immediate effect
 * here.
 */
function apply(key: string, value: unknown): void {
  if (key === "flags") applyTheme((value as { theme?: unknown } | undefined)?.theme);
  if (key === "autostart") openAtLogin(value === "enabled");
  if (key === "spellchecker") getMainWindow()?.webContents.session.setSpellCheckerEnabled(value !== "disabled");
}

export function handleSettingsRequests(): void {
  handleRequest(SettingsChannel.GET, { validate: areKeys }, async keys =>
    Object.fromEntries(await Promise.all(keys.map(async key => [key, await getSetting(key)]))),
  );
  handleRequest(SettingsChannel.SET, { validate: isRecord }, async values => {
    for (const [key, value] of Object.entries(values)) {
      // Stored first, then applied, one key after another. If storing fails, the keys before it
      // remain changed and the later ones are not tried.
      await setSetting(key, value);
      apply(key, value);
    }
    return undefined;
  });
}
