import { i18n } from "#shared/i18n/i18n.ts";
import { TranslationStatus } from "#shared/protocol/wire-enums.ts";
import type { MessageRecord } from "./message-record.ts";

/** Only once it has come. */
export const getTranslation = ({ translations }: MessageRecord, lang: string | undefined) => {
  const translation = lang ? translations?.[lang] : undefined;
  return translation?.status === TranslationStatus.DONE ? translation : undefined;
};

/** What the writer typed, with its markup. */
export const getWrittenText = ({ data }: MessageRecord): string =>
  data?.text?.message_text ?? data?.gallery?.text ?? "";

/** The text as it is written, or in `lang` where that translation has come. */
export const getTextWithTranslation = (message: MessageRecord, lang?: string): string =>
  getTranslation(message, lang)?.text ?? message.data?.text?.message_text ?? "";

export const getGalleryTextWithTranslation = (message: MessageRecord, lang?: string): string =>
  getTranslation(message, lang)?.text ?? message.data?.gallery?.text ?? "";

/** What was recognised of a voice message, or that it is one. */
export const getVoicePreviewText = (message: MessageRecord, lang?: string): string =>
  getTranslation(message, lang)?.text || message.data?.voice?.text || i18n("common.voice");

export function getPollPreviewText(message: MessageRecord, withEmoji = false, lang?: string): string {
  const title = getTranslation(message, lang)?.poll?.title ?? message.data?.poll?.title ?? "";
  return withEmoji ? `📊 ${title}` : title;
}

export function getMeetingStartedText(author: string, withEmoji = false): string {
  const text = i18n("meetings.system_message_started", { author });
  return withEmoji ? `📞 ${text}` : text;
}
