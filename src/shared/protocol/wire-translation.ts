import type { TranslationStatus } from "./wire-enums.ts";
import type { WireRecord } from "./wire-record.ts";

/** A message in another language. */
export type WireTranslation = WireRecord<{
  LanguageCode: string;
  Status: TranslationStatus;
  /** The text of a text, gallery or voice message. */
  Text: string;
  Poll: WireRecord<{ Title: string; Answers: string[] }>;
  InlineButtonsText: string[];
}>;
