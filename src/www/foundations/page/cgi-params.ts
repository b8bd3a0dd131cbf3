/*
 * Works on the cgi entry of the global parameters, which is replaced by a copy without the taken
 * name, not changed in place. A second call for that name gives undefined until cgi is set anew.
 */
import { getGlobalParam, setGlobalParam } from "./global-params.ts";

export const inviteUtmSource = { utm_source: "invite" } as const;
export const acceptedUtmSources: ReadonlySet<string> = new Set(["invite", "widget"]);

export const resetCgiParams = (): void => setGlobalParam("cgi", {});

/** Each query parameter is acted on once: whoever reads it takes it away. */
export function takeCgiParam(name: string): string | undefined;
export function takeCgiParam<T>(name: string, parse: (value: string) => T): T | undefined;
export function takeCgiParam<T>(name: string, parse?: (value: string) => T): T | string | undefined {
  const cgi = getGlobalParam("cgi");
  if (!cgi) return undefined;
  const { [name]: value, ...rest } = cgi;
  setGlobalParam("cgi", rest);
  return value !== undefined && parse ? parse(value) : value;
}

/**
 * A source outside the accepted set is used up too: "other" gives undefined and is gone
 * afterwards.
 */
export const takeUtmSource = (): string | undefined =>
  takeCgiParam("utm_source", source => (acceptedUtmSources.has(source) ? source : undefined));
