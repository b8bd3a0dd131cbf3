/*
 * Builds the one messenger API that importers share, on the common transport.
 */
import { transport } from "#www/transport/proxy/transport.ts";
import { createMessengerApi } from "./create-messenger-api.ts";

export const messengerApi = createMessengerApi(transport);
