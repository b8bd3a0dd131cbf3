/*
 * Joins both directions of the messenger in one object. Incoming messages are identified, decoded,
 * dispatched as typed events and then passed to `reportDelivery`; outgoing requests come from the
 * separate groups, which share the same transport.
 */
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { Signal } from "#shared/signal/signal.ts";
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import { transportPorts } from "#www/transport/ports.ts";
import type { TransportRequests } from "#www/transport/proxy/channel-service.ts";
import { reportMalformed } from "#www/transport/wire/report-malformed.ts";
import { createBotRequests } from "./bot-requests.ts";
import { createCallingRequests } from "./calling-requests.ts";
import { decodeServerMessage, getMessageKind } from "./decode-server-message.ts";
import { createHistoryRequests } from "./history-requests.ts";
import { createMessageDetailsRequests } from "./message-details-requests.ts";
import { createMessageRequests } from "./message-requests.ts";
import { reportDelivery } from "./report-delivery.ts";
import { createSubscriptionRequests } from "./subscription-requests.ts";

/** The messenger over a connection: what the backend tells, and everything that it can be asked or told. */
export function createMessengerApi(transport: TransportRequests & { onMessage: Signal<ServerMessage> }) {
  const onMessage = new Signal<ServerEvent>();

  const handleTransportMessage = (message: ServerMessage): void => {
    const kind = getMessageKind(message);
    // A message of unknown kind stops here and never reaches `reportDelivery`. With `{ Foo: {} }`
    // the report names `message Foo`; with no fields at all it says `message without kind`.
    if (!kind) {
      const name = Object.keys(message.ClientMessage ?? {})[0] ?? "without kind";
      reportMalformed(`message ${name}`, new Error("Unknown kind of message"));
      return;
    }
    // Stays undefined both when decoding throws and when the decoder ignores the message. Nothing
    // is dispatched then, yet `reportDelivery` still runs, because the kind was recognized.
    let event: ServerEvent | undefined;
    try {
      event = decodeServerMessage(message, transportPorts.isNestedForwardsEnabled());
    } catch (error) {
      reportMalformed(`message ${kind}`, error);
    }
    // Outside the `try`, so an exception that escapes a listener is not reported as a malformed
    // message.
    if (event) onMessage.dispatch(event);
    reportDelivery(kind, message.ServerMessageInfo);
  };
  // Subscribes as soon as the API is created, so each further call with the same transport adds
  // another listener, with its own `onMessage`.
  transport.onMessage.addListener(handleTransportMessage);

  return {
    /** Every accepted message as one typed event. */
    onMessage,
    handleTransportMessage,
    ...createHistoryRequests(transport),
    ...createMessageRequests(transport),
    ...createMessageDetailsRequests(transport),
    ...createSubscriptionRequests(transport),
    ...createBotRequests(transport),
    ...createCallingRequests(transport),
  };
}

export type MessengerApi = ReturnType<typeof createMessengerApi>;
