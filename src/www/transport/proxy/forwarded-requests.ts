/*
 * Implements the requests by passing their arguments on unchanged to a service that the subclass
 * supplies. The getter is read on each call and not at construction, so a replaced service gets
 * the next request, while requests already running stay with the old one.
 */
import type { ChannelService, TransportRequests } from "./channel-service.ts";

/** Hands every request to the service that is plugged in at that moment. */
export abstract class ForwardedRequests implements TransportRequests {
  /**
   * The arrows below are not async: if this getter throws, the caller gets the exception directly
   * and no rejected promise.
   */
  protected abstract get service(): ChannelService;

  readonly pollInfo: TransportRequests["pollInfo"] = (...args) => this.service.pollInfo(...args);
  readonly editHistory: TransportRequests["editHistory"] = (...args) => this.service.editHistory(...args);
  readonly history: TransportRequests["history"] = (...args) => this.service.history(...args);
  readonly userReactions: TransportRequests["userReactions"] = (...args) => this.service.userReactions(...args);
  readonly whoami: TransportRequests["whoami"] = (...args) => this.service.whoami(...args);
  readonly messageInfo: TransportRequests["messageInfo"] = (...args) => this.service.messageInfo(...args);
  readonly subscribe: TransportRequests["subscribe"] = (...args) => this.service.subscribe(...args);
  readonly push: TransportRequests["push"] = (...args) => this.service.push(...args);
}
