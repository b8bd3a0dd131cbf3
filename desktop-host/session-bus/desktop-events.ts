/*
 * Brings the desktop's colour scheme into `nativeTheme`, and its lock and sleep signals into
 * `powerMonitor`. The scheme is read once and then kept current by a signal, while lock and sleep
 * are known from signals alone. The bus in question must be open before a watch function runs,
 * because registering on a closed one does nothing.
 */
import { EventEmitter } from "node:events";
import { nativeTheme } from "#host/native-theme.ts";
import { sessionBus, systemBus } from "./session-bus.ts";

const portal = "org.freedesktop.portal.Desktop";
const portalPath = "/org/freedesktop/portal/desktop";
const settings = "org.freedesktop.portal.Settings";
const appearance = "org.freedesktop.appearance";
const colorScheme = "color-scheme";
const darkScheme = 1;
const screenSavers = [
  ["/org/freedesktop/ScreenSaver", "org.freedesktop.ScreenSaver"],
  ["/org/gnome/ScreenSaver", "org.gnome.ScreenSaver"],
] as const;

export const powerMonitor = new EventEmitter<Record<"suspend" | "resume" | "lock-screen" | "unlock-screen", []>>();

/** A variant comes as its type and its value, and a variant in a variant as both again. */
const innermost = (value: unknown): unknown => (Array.isArray(value) ? innermost(value.at(-1)) : value);

export async function readTheme(): Promise<void> {
  if (!sessionBus.has(portal)) return;
  const scheme = await sessionBus
    .call(portal, portalPath, settings, "Read", "ss", [appearance, colorScheme])
    .catch(() => undefined);
  // A nested answer like `[type, [1]]` is followed through its last items to 1, which means dark.
  // A failed read leaves `undefined` and so counts as not dark.
  nativeTheme.isSystemDark = innermost(scheme) === darkScheme;
}

export function watchDesktop(): void {
  sessionBus.onSignal(portalPath, settings, "SettingChanged", ([group, key, value]) => {
    if (group === appearance && key === colorScheme) nativeTheme.isSystemDark = innermost(value) === darkScheme;
  });
  for (const [path, name] of screenSavers) {
    sessionBus.onSignal(path, name, "ActiveChanged", ([isActive]) => {
      powerMonitor.emit(isActive ? "lock-screen" : "unlock-screen");
    });
  }
}

export function watchSleep(): void {
  systemBus.onSignal("/org/freedesktop/login1", "org.freedesktop.login1.Manager", "PrepareForSleep", ([isGoing]) => {
    powerMonitor.emit(isGoing ? "suspend" : "resume");
  });
}
