/*
 * Turns a sent message into parameters for analytics. matchMessageContent picks the handler for
 * the message's kind, and the handlers return a type with a few measures. Text and file lengths
 * pass through helpers that replace the exact number with a class.
 */
import { matchMessageContent } from "#www/chats/model/match-message-content.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";

const textSizes = [128, 256, 512, 1024, 2048] as const;

/** Lengths are reported in classes, "[0, 128]", "(128, 256]" and so on. */
function getTextSize(length: number): string {
  // The limits are inclusive: 128 gives "[0, 128]" and 300 gives "(256, 512]". For 3000 no limit
  // fits, the index is -1 and the lookup yields undefined, hence ">2048".
  const index = textSizes.findIndex(limit => length <= limit);
  const limit = textSizes[index];
  if (limit === undefined) {
    return `>${textSizes.at(-1)}`;
  }
  return index === 0 ? `[0, ${limit}]` : `(${textSizes[index - 1]}, ${limit}]`;
}

const megabyte = 1024 * 1024;
const fileSizes = [1, 5, 20, 50] as const;

function getFileSize(bytes: number): string {
  // Exactly 5 MB gives "<=5MB", one byte more gives "<=20MB", and 60 MB gives ">50MB".
  const limit = fileSizes.find(each => bytes <= each * megabyte);
  return limit === undefined ? `>${fileSizes.at(-1)}MB` : `<=${limit}MB`;
}

/** What analytics learn of a sent message: its kind and size, never its content. */
export const getSentMessageParams = (message: MessageRecord): Record<string, unknown> =>
  matchMessageContent<Record<string, unknown>>(message, {
    card: () => ({ type: "card" }),
    file: (_, { file_info }) => ({ type: "file", size: getFileSize(file_info.size) }),
    // The common size is the plain sum of the items' sizes, not a class as for a single file or
    // image. Of the text only its presence is reported.
    gallery: (_, { items, text }) => ({
      type: "gallery",
      count: items.length,
      animated_count: items.filter(item => item.animated).length,
      has_text: !!text,
      common_size: items.reduce((total, item) => total + item.file_info.size, 0),
    }),
    image: (_, { animated, file_info }) => ({ type: "image", animated: !!animated, size: getFileSize(file_info.size) }),
    sticker: (_, { set_id }) => ({ type: "sticker", packId: set_id }),
    text: (_, { message_text }) => ({ type: "text", size: getTextSize(message_text.length) }),
    voice: (_, { duration, was_recognized }) => ({ type: "voice", duration, was_recognized }),
    poll: (_, { answers, isAnonymous, maxChoices }) => ({
      type: "poll",
      answersCount: answers.length,
      isAnonymous,
      maxChoices,
    }),
    unknown: () => ({ type: "unknown" }),
  });
