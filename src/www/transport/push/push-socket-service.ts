/*
 * Carries the messenger's requests and pushes over one subscription inside a push socket
 * connection, and turns what fails there into the errors the client handles. Query methods go
 * through get, while push has its own path because its answer carries a commit status. Both log
 * the running call, await it, check the answer and, on failure, dispatch the converted error on
 * onError as well as throwing it. Readiness, subscription and payload handling come from the base
 * channel. The shared config supplies the identity used in logs and client fields, and is changed
 * here when credentials are refused or the subscription ends.
 */
import { PushCloseReason } from "#shared/protocol/push-frame.ts";
import type { ClientTransportId, PushAnswer, PushRequest } from "#shared/protocol/requests.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import type { WireAnswer } from "#shared/protocol/status.ts";
import { TransportMethod } from "#shared/protocol/transport-method.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import type { PellunChannelConfig } from "#www/transport/auth/pellun-channel-config.ts";
import { assertCommitStatus, assertResponseStatus } from "#www/transport/errors/assert-status.ts";
import { AuthExpiredError } from "#www/transport/errors/authentication-errors.ts";
import { createRequestId } from "#www/transport/errors/create-request-id.ts";
import type { TransportInfo } from "#www/transport/errors/status-error.ts";
import { toBackendError } from "#www/transport/errors/to-backend-error.ts";
import type { ChannelService, RequestOptions, TransportRequests } from "#www/transport/proxy/channel-service.ts";
import { MalformedPacketError } from "#www/transport/socket/socket-errors.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import { assertUserFitsConnection } from "./assert-user-fits-connection.ts";
import { logTransportCall } from "./log-transport-call.ts";
import { proxyStatusToCommitStatusError, proxyStatusToResponseError } from "./proxy-status.ts";
import { ProxyStatusError } from "./push-errors.ts";
import { PushJsonMarshaller } from "./push-json-marshaller.ts";
import type { PushSocketConnection } from "./push-socket-connection.ts";
import { PushSubscriptionChannel } from "./push-subscription-channel.ts";
import type { TrafficCounter } from "./ws-traffic-counter.ts";

/** How far a connection came, for the logs. */
export const PushConnectionStatus = {
  INITIAL: "initial",
  WEBSOCKET_OPENED: "websocket_opened",
  PING_RECEIVED: "ping_received",
  IS_SUBSCRIBED: "is_subscribed",
} as const;
export type PushConnectionStatus = (typeof PushConnectionStatus)[keyof typeof PushConnectionStatus];

/**
 * Typed as a set of plain strings so that an arbitrary close reason can be looked up in it.
 */
const refusedCredentials: ReadonlySet<string> = new Set(Object.values(PushCloseReason));

/** The messenger backend behind the push socket. */
export class PushSocketService extends PushSubscriptionChannel<ServerMessage> implements ChannelService {
  readonly transportName = "pellun";
  readonly jsonDataMarshaller = JSON;
  readonly #config: PellunChannelConfig;
  /**
   * Kinds of malformed packet already reported. The set lives as long as the service, so a
   * reconnect does not report a known kind again.
   */
  readonly #knownFaults = new Set<string>();

  constructor(connection: PushSocketConnection, trafficCounter: TrafficCounter, config: PellunChannelConfig) {
    super({ name: config.name, tags: config.tags, marshaller: new PushJsonMarshaller(), trafficCounter, connection });
    this.#config = config;
    // The base class starts with index -1 and rejects requests while it is negative, so the index
    // has to be set before the first request. The name exists only after super has run.
    this.setIndex(config.setServices(this.getName()));
    // Errors of the connection take the same way as those of broken push payloads, so repeated
    // malformed packets are filtered for both.
    connection.onError.addListener(error => this.handleError(error));
  }

  readonly pollInfo: TransportRequests["pollInfo"] = (request, options) =>
    this.get(request, TransportMethod.POLL_INFO, options);
  readonly editHistory: TransportRequests["editHistory"] = (request, options) =>
    this.get(request, TransportMethod.EDIT_HISTORY, options);
  readonly history: TransportRequests["history"] = (request, options) =>
    this.get(request, TransportMethod.HISTORY, options);
  readonly userReactions: TransportRequests["userReactions"] = (request, options) =>
    this.get(request, TransportMethod.LIST_REACTIONS, options);
  readonly whoami: TransportRequests["whoami"] = (request, options) =>
    this.get(request, TransportMethod.WHOAMI, options);
  readonly messageInfo: TransportRequests["messageInfo"] = (request, options) =>
    this.get(request, TransportMethod.MESSAGE_INFO, options);
  /**
   * The client fields are spread first, so a field of the same name in the request wins.
   */
  readonly subscribe: TransportRequests["subscribe"] = (request, options) =>
    this.get({ ...this.#createClientFields(), ...request }, TransportMethod.SUBSCRIBE, options);

  get guid(): string | undefined {
    return this.#config.guid;
  }

  /**
   * Asks from the furthest stage back to the first. With the connection open but this service not
   * yet confirmed, the answer is "ping_received".
   */
  get connectionStatus(): PushConnectionStatus {
    if (this.status === TransportStatus.OPEN) return PushConnectionStatus.IS_SUBSCRIBED;
    if (this.connection.status === TransportStatus.OPEN) return PushConnectionStatus.PING_RECEIVED;
    return this.connection.isTransportOpened ? PushConnectionStatus.WEBSOCKET_OPENED : PushConnectionStatus.INITIAL;
  }

  createTransportInfo(): TransportInfo {
    return {
      transportName: this.#config.id,
      transportId: this.#config.session,
      transportConnectionStatus: this.connectionStatus,
    };
  }

  createClientTransportId(): ClientTransportId {
    return { PellunSubscriptionId: this.subscriptionId };
  }

  /**
   * Only the presence of a kuid counts here, not its value.
   */
  checkUser(user: WhoamiUser): void {
    assertUserFitsConnection(user, Boolean(this.#config.kuid));
  }

  /**
   * Goes by the last close reason, so it has to run before another close replaces that reason. A
   * reason outside the set changes nothing. Credentials are cleared for each reason in the set,
   * and each but BAD_SIGN also asks for the secret sign.
   */
  handleAuthError(): void {
    const reason = this.lastCloseReason;
    if (!refusedCredentials.has(reason)) return;
    this.#config.clearCredentials();
    if (reason !== PushCloseReason.BAD_SIGN) this.#config.secretSignNeeded = true;
  }

  /**
   * A RequestId inside the request replaces the generated one, and errors then report that same
   * id.
   */
  async get<Answer extends WireAnswer>(request: object, method: string, options?: RequestOptions): Promise<Answer> {
    const record = { RequestId: createRequestId(), ...request };
    // Taken before sending, so an error tells the state in which the call began and not the one
    // after the socket dropped. The frame id is added once the connection reports it; a request
    // refused earlier has none.
    const transportInfo: Record<string, unknown> = { ...this.createTransportInfo() };
    const onRequest = ({ reqId }: { reqId: number }) => {
      transportInfo.transportRequestId = String(reqId);
    };
    try {
      // Not awaited yet, because the logger takes the promise while the call is still running.
      const pending = this.request(record, method, onRequest, options);
      logTransportCall(this.transportName, method, record, pending);
      const answer = (await pending) as Answer;
      // Stands inside the try, so a bad status in an answer is converted and dispatched like a
      // failed transfer.
      assertResponseStatus(answer, transportInfo, method);
      return answer;
    } catch (cause) {
      const error = ProxyStatusError.is(cause)
        ? proxyStatusToResponseError(cause, transportInfo, record.RequestId, method)
        : toBackendError(cause, transportInfo, record.RequestId, method);
      // Listeners hear of the failure even when the caller swallows the rejection.
      this.onError.dispatch(error);
      throw error;
    }
  }

  readonly push: TransportRequests["push"] = async (message: PushRequest, options) => {
    // An id given by the caller is kept, so a push that is sent again can carry the same one.
    const requestId = message.RequestId ?? createRequestId();
    const record = { RequestId: requestId, ...this.#createClientFields(), ...message };
    const transportInfo = this.createTransportInfo();
    try {
      const pending = this.request(record, TransportMethod.PUSH, undefined, options);
      logTransportCall(this.transportName, TransportMethod.PUSH, record, pending);
      const answer = (await pending) as PushAnswer;
      assertCommitStatus(answer, transportInfo);
      return answer;
    } catch (cause) {
      // A proxy status becomes a commit status error here, not a response error as in get. No
      // frame id is collected for a push, so the transport info lacks it.
      const error = ProxyStatusError.is(cause)
        ? proxyStatusToCommitStatusError(cause, transportInfo, requestId)
        : toBackendError(cause, transportInfo, requestId);
      this.onError.dispatch(error);
      throw error;
    }
  };

  /**
   * Drops a malformed packet whose kind was reported before; other errors are converted and
   * dispatched each time.
   */
  protected override handleError(error: unknown): void {
    if (MalformedPacketError.is(error) && !this.#isNewFault(error)) return;
    this.onError.dispatch(toBackendError(error, this.createTransportInfo()));
  }

  /** The session ended on the server: whoever holds the page signs the user in again. */
  protected override handleUnsubscribed(message: string | undefined): void {
    // Replaces the base behaviour, which closes the connection. Credentials are cleared before the
    // dispatch, so listeners already find the config without them.
    this.#config.clearCredentials();
    const additional = { ...this.createTransportInfo(), message };
    this.onError.dispatch(new AuthExpiredError({ source: "backend", method: "unsubscribe_operation", additional }));
  }

  /** A server that sends one broken frame sends many: the first of each kind tells enough. */
  #isNewFault({ details }: MalformedPacketError): boolean {
    // Cuts the text from "[First" to the end, across line breaks, and all digits. "Length 12 of
    // 40" and "Length 7 of 9" thus both become "Length  of " and count as one kind.
    const kind = details.replace(/\[First.*|\d+/gs, "");
    if (this.#knownFaults.has(kind)) return false;
    this.#knownFaults.add(kind);
    return true;
  }

  #createClientFields() {
    return { ClientTransportId: this.createClientTransportId(), UserAgent: this.#config.userAgent };
  }
}
