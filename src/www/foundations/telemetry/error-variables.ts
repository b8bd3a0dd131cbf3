/*
 * Builds the lists of name and value pairs that describe one error or one event. Both lists draw
 * on the reporter's settings for what holds for the whole page, and on the record or the options
 * for the rest. A service or page given with the report wins, but an empty one falls back to the
 * settings.
 */
import type { EventOptions } from "./error-counter.ts";
import type { ErrorRecord, ErrorSettings } from "./error-settings.ts";
import type { Variable } from "./variables-text.ts";

/**
 * A function's result is taken as it is. False leaves the value out, while true and an empty
 * string both give the address of the current page.
 */
function getReferrer({ referrer }: ErrorSettings): string | undefined {
  if (typeof referrer === "function") return referrer();
  if (typeof referrer === "string" && referrer) return referrer;
  return referrer === false ? undefined : globalThis.location?.href;
}

/**
 * Fields of the single report win over those in the settings: { a: 1, b: 1 } with { b: 2 } gives
 * {"a":1,"b":2}. No fields give an empty string, not "{}".
 */
function toJson(settings: ErrorSettings, additional: ErrorRecord["additional"]): string {
  const merged = { ...settings.additional, ...additional };
  try {
    return Object.keys(merged).length > 0 ? JSON.stringify(merged) : "";
  } catch {
    // JSON.stringify throws on cycles and on BigInt values; the report then goes out without these
    // fields instead of failing.
    return "";
  }
}

/** In the order in which the endpoint's tables list them. */
export const getErrorVariables = (error: ErrorRecord, settings: ErrorSettings, isSilent: boolean): Variable[] => [
  ["-stack", error.stack],
  ["-url", error.file],
  ["-line", error.line],
  ["-col", error.col],
  ["-block", error.block],
  ["-method", error.method],
  ["-msg", error.message],
  ["-env", settings.env],
  ["-external", error.external],
  ["-externalCustom", error.externalCustom],
  ["-project", settings.project],
  ["-service", error.service || settings.service],
  ["-page", error.page || settings.page],
  ["-platform", settings.platform],
  ["-level", error.level],
  ["-experiments", settings.experiments.join(";")],
  ["-version", settings.version],
  ["-region", settings.region],
  ["-dc", settings.dc],
  ["-host", settings.host],
  ["-tamrixuid", settings.tamrixuid],
  ["-loggedin", settings.loggedin],
  ["-coordinates_gp", error.coordinates_gp || settings.coordinates_gp],
  ["-referrer", getReferrer(settings)],
  ["-source", error.source],
  ["-sourceMethod", error.sourceMethod],
  ["-type", error.type],
  ["-additional", toJson(settings, error.additional)],
  ["-ua", navigator.userAgent],
  ["-silent", isSilent ? "yes" : "no"],
  ["-ts", Date.now()],
  ["-init-ts", settings.initTimestamp],
];

export type EventValueType = "string" | "float" | "integer";

export const getEventVariables = (
  type: EventValueType,
  name: string,
  value: unknown,
  { service, page, additional }: EventOptions,
  settings: ErrorSettings,
): Variable[] => [
  ["-env", settings.env],
  ["-project", settings.project],
  ["-service", service || settings.service],
  ["-page", page || settings.page],
  ["-platform", settings.platform],
  ["-experiments", settings.experiments.join(";")],
  ["-version", settings.version],
  ["-tamrixuid", settings.tamrixuid],
  ["-loggedin", settings.loggedin],
  ["-referrer", getReferrer(settings)],
  ["-additional", toJson(settings, additional)],
  ["-ts", Date.now()],
  ["-type", type],
  ["-name", name],
  ["-value", value],
];
