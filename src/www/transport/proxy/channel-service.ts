/*
 * Declares the contracts between the messenger's requests, the service that carries them over a
 * socket, and the config that keeps the credentials for it. Everything here is a type, so nothing
 * remains at run time. A service adds its own state and signals to the requests, and those signals
 * are how its owner learns what became of an open or a close.
 */
import type { HistoryAnswer, HistoryRequest } from "#shared/protocol/history.ts";
import type {
  EditHistoryAnswer,
  EditHistoryRequest,
  ListReactionsAnswer,
  ListReactionsRequest,
  MessageInfoAnswer,
  MessageInfoRequest,
  PollInfoAnswer,
  PollInfoRequest,
  PushAnswer,
  PushRequest,
  SubscribeAnswer,
  SubscribeRequest,
} from "#shared/protocol/requests.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import type { WhoamiAnswer } from "#shared/protocol/wire-user.ts";
import type { Signal } from "#shared/signal/signal.ts";
import type { UserRecord, WhoamiUser } from "#www/chats/model/user-record.ts";
import type { TransportInfo } from "#www/transport/errors/status-error.ts";
import type { TransportStatus } from "#www/transport/socket/transport-status.ts";

export interface ChannelOpenOptions {
  transportOpenTimeoutMS?: number;
}

export interface RequestOptions {
  /** Milliseconds, 10000 when absent, 0 for none. */
  timeout?: number | undefined;
}

/**
 * The options stay optional in each request, so a caller that passes none gets the default time
 * limit.
 */
type Request<Params, Answer> = (request: Params, options?: RequestOptions) => Promise<Answer>;

/** What the messenger backend answers, whichever protocol carries it. */
export interface TransportRequests {
  pollInfo: Request<PollInfoRequest, PollInfoAnswer>;
  editHistory: Request<EditHistoryRequest, EditHistoryAnswer>;
  history: Request<HistoryRequest, HistoryAnswer>;
  userReactions: Request<ListReactionsRequest, ListReactionsAnswer>;
  whoami: Request<object, WhoamiAnswer>;
  messageInfo: Request<MessageInfoRequest, MessageInfoAnswer>;
  subscribe: Request<SubscribeRequest, SubscribeAnswer>;
  push: Request<PushRequest, PushAnswer>;
}

/** Reads and writes the JSON texts inside records: cards, custom payloads, directives. */
export interface JsonDataMarshaller {
  /**
   * The result is unknown on purpose of the type: a caller has to check its shape before use.
   */
  parse(text: string): unknown;
  stringify(value: unknown): string;
}

/** One protocol over one socket. */
export interface ChannelService extends TransportRequests {
  readonly onMessage: Signal<ServerMessage>;
  readonly onStatusChanged: Signal<TransportStatus>;
  readonly onError: Signal<unknown>;
  readonly status: TransportStatus;
  readonly isReady: boolean;
  /**
   * This and the subscription id may be undefined, so a reader has to allow for a service that has
   * none yet.
   */
  readonly guid: string | undefined;
  readonly subscriptionId: string | undefined;
  readonly lastCloseCode: number;
  readonly lastCloseReason: string;
  readonly jsonDataMarshaller: JsonDataMarshaller;
  /**
   * Returns nothing to wait for: success or failure shows in the status and its signal.
   */
  open(options?: ChannelOpenOptions): void;
  close(code?: number, reason?: string): void;
  /** Throws when the user may not use this connection. */
  checkUser(user: WhoamiUser): void;
  /** Reacts to a close as unauthorised. */
  handleAuthError(): void;
  createTransportInfo(): TransportInfo;
}

export interface Credentials {
  user: UserRecord;
  /** Query fields that the push service checks. */
  secretSign?: Record<string, string | number> | undefined;
}

/**
 * SessionSignIn stores the credentials here before it reports success, and clears them when the
 * sign-in is refused with an HTTP error status.
 */
export interface ChannelConfig {
  readonly id: string;
  readonly hasCredentials: boolean;
  readonly fakeUser: boolean;
  readonly secretSignNeeded: boolean;
  setCredentials(credentials: Credentials): void;
  /**
   * Undefined when no credentials are held.
   */
  getCredentials(): Credentials | undefined;
  clearCredentials(): void;
  getUrl(): string;
}
