import type { JsonDataMarshaller } from "#www/transport/proxy/channel-service.ts";

let marshaller: JsonDataMarshaller = JSON;

/** Cards, custom payloads and directives are read and written as the plugged-in protocol does it. */
export function setJsonDataMarshaller(newMarshaller: JsonDataMarshaller): void {
  marshaller = newMarshaller;
}

export const parseJsonData = (text: string): unknown => marshaller.parse(text);
export const stringifyJsonData = (value: unknown): string => marshaller.stringify(value);
