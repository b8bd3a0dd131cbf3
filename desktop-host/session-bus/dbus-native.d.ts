/**
 * Declares types for the D-Bus client library: connecting, calling methods, receiving signals and
 * exporting objects.
 */
declare module "@homebridge/dbus-native" {
  import type { EventEmitter } from "node:events";

  export interface Message {
    destination: string;
    path: string;
    interface: string;
    member: string;
    signature?: string;
    body?: unknown[];
  }
  export interface InterfaceDescription {
    name: string;
    /**
     * The input signature comes first, then the output: `["i", "b"]` takes an integer and returns
     * a boolean.
     */
    methods: Record<string, [string, string]>;
    signals?: Record<string, [string]>;
    properties?: Record<string, string>;
  }
  export interface Bus {
    name?: string;
    connection: EventEmitter & { stream: import("node:net").Socket };
    signals: EventEmitter;
    mangle(path: string, iface: string, member: string): string;
    /**
     * On success `error` is null, and the reply's values follow as separate arguments.
     */
    invoke(message: Message, callback: (error: { message: string } | null, ...values: unknown[]) => void): void;
    addMatch(rule: string, callback: (error: unknown) => void): void;
    requestName(name: string, flags: number, callback: (error: unknown) => void): void;
    exportInterface(implementation: object, path: string, description: InterfaceDescription): void;
  }
  const dbus: { sessionBus(): Bus; systemBus(): Bus };
  export default dbus;
}
