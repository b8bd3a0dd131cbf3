/*
 * Builds the pushes that tell a bot about button presses, directive errors and opened chats. The
 * methods differ only in the fields they fill; all go through `sendRequest`, which adds the chat
 * id and wraps them as a `BotRequest`.
 */
import type { ClientMessage } from "#shared/protocol/client-message.ts";
import type { DirectiveError } from "#www/chats/model/message-buttons.ts";
import type { TransportRequests } from "#www/transport/proxy/channel-service.ts";
import { stringifyJsonData } from "#www/transport/wire/json-data.ts";

export interface ChatOpenRequest {
  chatId: string;
  chatOpenType: number;
  clientInfo: { Locale: string; ServiceName: "WEB"; Target: string; UserAgent: string };
  context?: unknown;
}

type BotRequest = NonNullable<ClientMessage["BotRequest"]>;

/** What bots are told of the user and of the buttons pressed. */
export function createBotRequests(transport: TransportRequests) {
  // Waits for the push but drops its answer, so callers learn only that it succeeded; a rejected
  // push rejects here too.
  const sendRequest = async (chatId: string, request: BotRequest): Promise<void> => {
    await transport.push({ BotRequest: { ChatId: chatId, ...request } });
  };

  return {
    /** `element` is the button that the request comes from. */
    sendBotRequest: (chatId: string, payload: unknown, element?: object) =>
      sendRequest(chatId, { CustomPayload: stringifyJsonData(payload), Element: element }),

    // `payload` is sent as the string it already is, unlike the payload of `sendBotRequest`, which
    // is turned into JSON text first.
    sendServerAction: (
      chatId: string,
      name: string,
      payload: string,
      element?: object,
      errors?: readonly DirectiveError[],
    ) => sendRequest(chatId, { ServerAction: { Name: name, Payload: payload }, Element: element, Errors: errors }),

    sendBotRequestErrorsNotify: (chatId: string, errors: readonly DirectiveError[], element?: object) =>
      sendRequest(chatId, { Errors: errors, Element: element }),

    // Only an undefined `context` is left out. Other values, null included, go through
    // `stringifyJsonData`.
    sendChatOpen: ({ chatId, chatOpenType, clientInfo, context }: ChatOpenRequest) =>
      sendRequest(chatId, {
        ChatOpen: {
          Type: chatOpenType,
          ClientInfo: clientInfo,
          Context: context === undefined ? undefined : stringifyJsonData(context),
        },
      }),
  };
}
