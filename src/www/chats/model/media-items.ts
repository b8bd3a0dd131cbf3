import type { FileContent, ImageContent } from "./message-content.ts";
import { getForwardedMessages, isModerated, isReplyMessage } from "./message-kinds.ts";
import type { MessageKey, MessageRecord } from "./message-record.ts";

/** Names the file that a small picture stands for. */
export const thumbnailAttribute = "data-lightbox-gallery-thumbnail";

/** One picture or file of a chat, as the viewer walks through them. */
export type MediaItem = MessageKey & {
  /** The message that holds it; the key above is that of the message in the chat, which may only pass it on. */
  readonly message: MessageRecord;
} & ({ readonly type: "image"; readonly media: ImageContent } | { readonly type: "file"; readonly media: FileContent });

function getOwnMedia(message: MessageRecord, { chatId, timestamp }: MessageKey): MediaItem[] {
  if (isModerated(message) || message.deleted) return [];
  const { gallery, image, file } = message.data ?? {};
  const place = { chatId, timestamp, message };
  if (file) return [{ ...place, type: "file", media: file }];
  return (gallery?.items ?? (image ? [image] : [])).map(media => ({ ...place, type: "image", media }));
}

/** In the order in which the chat shows them. What a reply answers stands in the chat itself. */
export const collectMessageMedia = (messages: readonly MessageRecord[]): MediaItem[] =>
  messages.flatMap(message => {
    const passedOn = isReplyMessage(message) ? [] : collectMessageMedia(getForwardedMessages(message));
    const { chatId, timestamp } = message;
    return [...passedOn.map(item => ({ ...item, chatId, timestamp })), ...getOwnMedia(message, message)];
  });
