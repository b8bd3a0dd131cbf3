/*
 * Keeps a service, its config and its socket transport as one unit and reads the state of the
 * connection through it. Requests, close details and the service's identifiers need a plugged unit
 * and throw without one, while id and isReady can be read at any time. Subclasses fill the
 * protected field.
 */
import type { WebSocketTransport } from "#www/transport/socket/web-socket-transport.ts";
import type { ChannelConfig, ChannelService, TransportRequests } from "./channel-service.ts";

/** The service that carries the connection at the moment. Every request goes to it as it is. */
export abstract class PluggedChannel implements TransportRequests {
  /**
   * One object for all three, so that they are exchanged together and a service is not paired with
   * the config of another.
   */
  protected plugged:
    | { service: ChannelService; config: ChannelConfig; networkTransport: WebSocketTransport }
    | undefined;

  /**
   * Arrow fields keep their this, so a request can be handed around as a plain function and still
   * finds the current service.
   */
  readonly pollInfo: TransportRequests["pollInfo"] = (...args) => this.service.pollInfo(...args);
  readonly editHistory: TransportRequests["editHistory"] = (...args) => this.service.editHistory(...args);
  readonly history: TransportRequests["history"] = (...args) => this.service.history(...args);
  readonly userReactions: TransportRequests["userReactions"] = (...args) => this.service.userReactions(...args);
  readonly whoami: TransportRequests["whoami"] = (...args) => this.service.whoami(...args);
  readonly messageInfo: TransportRequests["messageInfo"] = (...args) => this.service.messageInfo(...args);
  readonly subscribe: TransportRequests["subscribe"] = (...args) => this.service.subscribe(...args);
  readonly push: TransportRequests["push"] = (...args) => this.service.push(...args);

  /** Nothing before a service is plugged in. */
  get id(): string | undefined {
    return this.plugged?.config.id;
  }

  get isReady(): boolean {
    // Nothing plugged in counts as not ready, so this can be asked before the setup.
    return this.plugged?.service.isReady ?? false;
  }

  get lastCloseCode(): number {
    return this.service.lastCloseCode;
  }

  get lastCloseReason(): string {
    return this.service.lastCloseReason;
  }

  get guid(): string | undefined {
    return this.service.guid;
  }

  get subscriptionId(): string | undefined {
    return this.service.subscriptionId;
  }

  protected get service(): ChannelService {
    return this.assertPlugged().service;
  }

  protected get config(): ChannelConfig {
    return this.assertPlugged().config;
  }

  private assertPlugged(): NonNullable<typeof this.plugged> {
    // Thrown at once, also out of a request, which then returns no promise.
    if (!this.plugged) throw new Error("No transport service was set");
    return this.plugged;
  }
}
