/*
 * Wraps the D-Bus library so that calls are promises with a time limit and a missing bus is an
 * ordinary state. `open` has to finish first: it connects and collects the service names that
 * `has` later looks up without asking the bus. Without a connection, calls are rejected, while
 * registering a signal or serving an object does nothing.
 */
import { existsSync } from "node:fs";
import dbus, { type Bus, type InterfaceDescription } from "@homebridge/dbus-native";

const patience = 2000;
const systemSocket = "/var/run/dbus/system_bus_socket";

/** One of the desktop's message buses. A machine may well have none of them. */
class MessageBus {
  readonly #connect: () => Bus | undefined;
  #bus: Bus | undefined;
  /**
   * Filled by `open` alone, so a service that turns up later is not found by `has`.
   */
  readonly #names = new Set<string>();

  constructor(connect: () => Bus | undefined) {
    this.#connect = connect;
  }

  async open(): Promise<void> {
    const bus = this.#connect();
    if (!bus) return;
    bus.connection.on("error", () => {
      this.#bus = undefined;
    });
    // The open socket alone must not keep the process running.
    bus.connection.stream.unref();
    // Set before the names are asked for, because `call` goes through this field.
    this.#bus = bus;
    try {
      const dbusName = "org.freedesktop.DBus";
      const ask = (member: string) => this.call<string[]>(dbusName, "/org/freedesktop/DBus", dbusName, member);
      // Activatable services may not be running yet, but the bus starts them on demand, so they
      // count as present.
      for (const names of [await ask("ListNames"), await ask("ListActivatableNames")]) {
        for (const name of names) this.#names.add(name);
      }
    } catch {
      this.#bus = undefined;
    }
  }

  has(service: string): boolean {
    return this.#bus !== undefined && this.#names.has(service);
  }

  get ownName(): string {
    return this.#bus?.name ?? "";
  }

  call<T>(
    destination: string,
    path: string,
    iface: string,
    member: string,
    signature?: string,
    body?: unknown[],
    wait = patience,
  ): Promise<T> {
    return new Promise((resolve, reject) => {
      if (!this.#bus) return reject(new Error("There is no such bus"));
      // An answer after the time limit changes nothing, since the promise is settled by then.
      const timer = setTimeout(() => reject(new Error(`${destination} does not answer ${member}`)), wait);
      const message = {
        destination,
        path,
        interface: iface,
        member,
        ...(signature && { signature, body: body ?? [] }),
      };
      // A single value arrives as itself, several as an array, and an empty reply as `undefined`.
      this.#bus.invoke(message, (error, ...values) => {
        clearTimeout(timer);
        if (error) reject(new Error(`${destination} refuses ${member}: ${error.message}`));
        else resolve((values.length > 1 ? values : values[0]) as T);
      });
    });
  }

  onSignal(path: string, iface: string, member: string, listener: (values: unknown[]) => void): () => void {
    const bus = this.#bus;
    if (!bus) return () => {};
    // The rule makes the bus deliver the signal to this connection; the mangled key is the event
    // name under which the library then emits it.
    bus.addMatch(`type='signal',path='${path}',interface='${iface}',member='${member}'`, () => {});
    const key = bus.mangle(path, iface, member);
    bus.signals.on(key, listener);
    // Takes away this listener only; the match rule stays, and other listeners for the same signal
    // go on.
    return () => bus.signals.off(key, listener);
  }

  serve(implementation: object, path: string, description: InterfaceDescription): void {
    this.#bus?.exportInterface(implementation, path, description);
  }
}

/** Notifications, tray, key ring and theme. */
export const sessionBus = new MessageBus(() =>
  /^unix:/.test(process.env.DBUS_SESSION_BUS_ADDRESS ?? "") ? dbus.sessionBus() : undefined,
);
/** Sleep and waking. */
export const systemBus = new MessageBus(() => (existsSync(systemSocket) ? dbus.systemBus() : undefined));
