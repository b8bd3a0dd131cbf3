import { noop } from "#shared/values/values.ts";

export type DebugLogger = (format: unknown, ...values: unknown[]) => void;

interface DebugGlobals {
  /** Put on the page by the bridge, in debug mode only. */
  debugPackage?: (namespace: string) => DebugLogger;
  __DEBUG__?: Record<string, unknown>;
}

const page = globalThis as typeof globalThis & DebugGlobals;
const channels = new Map<string, DebugLogger>();

/** A named channel; outside debug mode it does nothing. */
export function createDebugLogger(namespace: string): DebugLogger {
  if (!page.debugPackage) return noop;
  const channel = channels.get(namespace) ?? page.debugPackage(namespace);
  channels.set(namespace, channel);
  return channel;
}

/** Lets a developer reach a value from the console as `__DEBUG__.name`. */
export function exposeDebugValue(name: string, value: unknown): void {
  if (!page.debugPackage) return;
  page.__DEBUG__ ??= {};
  page.__DEBUG__[name] = value;
}
