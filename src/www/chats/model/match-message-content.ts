/*
 * Finds out what a message holds and hands it to the matching handler, and builds text and gallery
 * contents for messages. `MessageContentKind` drives the lookup, and its order decides when a
 * message carries several contents.
 */
import {
  type GalleryContent,
  type ImageContent,
  type MessageContent,
  MessageContentKind,
  type TextContent,
} from "./message-content.ts";
import type { MessageRecord } from "./message-record.ts";

type ContentOf<Kind extends MessageContentKind> = NonNullable<MessageContent[Kind]>;

/**
 * Every kind may be left out, but `unknown` is required, so a result is always produced.
 */
export type ContentHandlers<Result> = {
  [Kind in MessageContentKind]?: (message: MessageRecord, content: ContentOf<Kind>) => Result;
} & { unknown: (message: MessageRecord) => Result };

export function getContentKind(message: MessageRecord | undefined): MessageContentKind | undefined {
  const data = message?.data;
  // Only undefined counts as absent; an empty content still selects its kind.
  return data && Object.values(MessageContentKind).find(kind => data[kind] !== undefined);
}

/** Calls the handler of the message's content; kinds without a handler go to `unknown`. */
export function matchMessageContent<Result>(message: MessageRecord, handlers: ContentHandlers<Result>): Result {
  const kind = getContentKind(message);
  const handler = kind && (handlers[kind] as ((message: MessageRecord, content: unknown) => Result) | undefined);
  return handler ? handler(message, message.data?.[kind]) : handlers.unknown(message);
}

/** More than these are read as text, not looked at as pictures. */
const maxLargeEmojis = 5;
const onlyEmojis = /^(?:\p{RGI_Emoji}|\s)+$/v;
const emoji = /\p{RGI_Emoji}/gv;

/** The emojis of a text that holds nothing else. */
export function getOnlyEmojis(text: string): string[] | undefined {
  // The length limit of 75 UTF-16 units comes first and spares long texts the pattern.
  if (text.length > maxLargeEmojis * 15 || !onlyEmojis.test(text)) {
    return undefined;
  }
  const emojis = text.match(emoji) ?? [];
  // Text of nothing but spaces passes the pattern yet holds no emoji, so it ends here.
  return emojis.length > 0 && emojis.length <= maxLargeEmojis ? emojis : undefined;
}

export function makeTextContent(text: string): { text: TextContent } {
  const emojies = getOnlyEmojis(text);
  return { text: emojies ? { message_text: text, emojies } : { message_text: text } };
}

export function makeGalleryContent(items: ImageContent[], text?: string): { gallery: GalleryContent } {
  return { gallery: text ? { items, text } : { items } };
}
