/*
 * Writes a local message record in the shape the backend takes. serializeOutgoingMessage fills the
 * common fields, writeForwardStyles decides where quotes go, and writeContent adds the one content
 * the message has. The plain message reader takes the same shape back, so the rules for quotes
 * must agree on both sides.
 */
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import type { WireContent, WireFileInfo, WireImage } from "#shared/protocol/wire-content.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { matchMessageContent } from "#www/chats/model/match-message-content.ts";
import type { FileContent, ImageContent } from "#www/chats/model/message-content.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { stringifyJsonData } from "./json-data.ts";

const writeFileInfo = ({ id, name, size, source }: FileInfo): WireFileInfo => ({
  Id: id,
  Name: name,
  Size: size,
  Source: source,
});

const writeImage = ({ width, height, file_info, animated }: ImageContent): WireImage => ({
  FileInfo: writeFileInfo(file_info),
  Width: width,
  Height: height,
  Animated: animated,
});

/**
 * The preview hint is written only when there is a video preview; other files carry their file
 * info alone.
 */
function writeFile({ file_info, previewHint }: FileContent): WireContent["MiscFile"] {
  const preview = previewHint?.videoPreview;
  if (!preview) return { FileInfo: writeFileInfo(file_info) };
  const { width: Width, height: Height, durationMs: DurationMs, blurHash: BlurHash } = preview;
  return { FileInfo: writeFileInfo(file_info), PreviewHint: { VideoPreview: { Width, Height, DurationMs, BlurHash } } };
}

const writeContent = (message: MessageRecord): WireContent =>
  matchMessageContent<WireContent>(message, {
    text: (_, { message_text }) => ({ Text: { MessageText: message_text } }),
    image: (_, image) => ({ Image: writeImage(image) }),
    file: (_, file) => ({ MiscFile: writeFile(file) }),
    sticker: (_, { id, set_id }) => ({ Sticker: { Id: id, SetId: set_id } }),
    // Every gallery item is wrapped as an image, the one kind of item written here.
    gallery: (_, { items, text }) => ({
      Gallery: { Items: items.map(item => ({ Image: writeImage(item) })), Text: text },
    }),
    voice: (_, voice) => ({
      Voice: {
        FileInfo: writeFileInfo(voice.file_info),
        Duration: voice.duration,
        Text: voice.text,
        WasRecognized: voice.was_recognized,
        Waveform: voice.waveform,
        DisableRecognition: voice.disable_recognition,
      },
    }),
    // An absent isAnonymous goes out as an explicit false.
    poll: (_, { answers, isAnonymous, maxChoices, title }) => ({
      Poll: { Answers: answers, IsAnonymous: Boolean(isAnonymous), MaxChoices: maxChoices, Title: title },
    }),
    // An unknown message adds no content; its common fields are still written.
    unknown: () => ({}),
  });

/** A quote belongs to the reply, or with nested forwards to each forwarded message. */
function writeForwardStyles(
  { chatId, forwarded = [], quoteFragment }: MessageRecord,
  isNested: boolean,
): WirePlainMessage["ForwardedMessageStyles"] {
  // A reply is exactly one forwarded message from the chat being written to; two messages from
  // that same chat are forwards.
  const isReply = forwarded.length === 1 && forwarded[0]?.chatId === chatId;
  // The message's own quote becomes a list of one. Without nested forwards this holds for several
  // forwarded messages too.
  if (!isNested || isReply) return quoteFragment === undefined ? undefined : [{ Quote: quoteFragment }];
  // Styles match forwarded messages by position, so a message without a quote keeps an empty
  // place: quotes of none and "b" give two styles, the second with "b". If none has a quote, no
  // list is sent.
  const styles = forwarded.map(message => ({ Quote: message.quoteFragment }));
  return styles.some(({ Quote }) => Quote !== undefined) ? styles : undefined;
}

/** A local message as the backend takes it. With a version it is an edit of the message at its time. */
export function serializeOutgoingMessage(
  message: MessageRecord,
  customPayload?: object,
  hasNestedForwardStyles = false,
): WirePlainMessage {
  const { chatId, messageId, mentions, forwarded, version, timestamp, urlPreviewDisabled, important } = message;
  // Timestamp is set only when version is neither absent nor 0, because it marks the message as an
  // edit. Forwarded messages go out as references of chat and time, without their content.
  const plain: WirePlainMessage = {
    ChatId: chatId,
    CustomPayload: customPayload && stringifyJsonData(customPayload),
    PayloadId: messageId,
    MentionedUserIds: mentions?.map(({ guid }) => guid),
    ForwardedMessageRefs: forwarded?.map(({ chatId: ChatId, timestamp: Timestamp }) => ({ ChatId, Timestamp })),
    ForwardedMessageStyles: writeForwardStyles(message, hasNestedForwardStyles),
    UrlPreviewDisabled: urlPreviewDisabled,
    IsImportant: important,
    Timestamp: version ? timestamp : undefined,
  };
  // The content keys, such as Text or Gallery, sit beside the common fields on the same object.
  return Object.assign(plain, writeContent(message));
}
