/*
 * Reads two pieces of state that hang on a message, its thread and its translation. The thread
 * state gets a default for every field, so it is complete even from an empty object, while the
 * translation keeps only what was sent, apart from its status.
 */
import type { WireThreadState } from "#shared/protocol/server-message.ts";
import { TranslationStatus } from "#shared/protocol/wire-enums.ts";
import type { WireTranslation } from "#shared/protocol/wire-translation.ts";
import type { MessageTranslation, ThreadState } from "#www/chats/model/message-record.ts";
import { asWords } from "./as-words.ts";
import { omitAbsent } from "./omit-absent.ts";

/**
 * The newer LastSeenByMeVersion2 wins over LastSeenByMeVersion, even when it is 0.
 */
export const deserializeThreadState = (state: WireThreadState): ThreadState => ({
  lastSeqNo: state.LastSeqNo ?? 0,
  lastTsMcs: state.LastTsMcs ?? 0,
  lastSeenByMeSeqNo: state.LastSeenByMeSeqNo ?? 0,
  lastSeenByMeTsMcs: state.LastSeenByMeTsMcs ?? 0,
  lastSeenByMeVersion: state.LastSeenByMeVersion2 ?? state.LastSeenByMeVersion ?? 0,
  mentionTsMcs: state.MentionTsMcs ?? [],
  historyStartTsMcs: state.HistoryStartTsMcs ?? 0,
});

/** The translation under its language; nothing when it names none. */
export function deserializeTranslation(
  translation: WireTranslation | undefined,
): Record<string, MessageTranslation> | undefined {
  if (!translation?.LanguageCode) return undefined;
  const { LanguageCode, Status, Text, Poll, InlineButtonsText } = translation;
  // The record has a single key: a translation into "en" gives { en: ... }. Without a status it
  // counts as pending.
  return {
    [LanguageCode]: omitAbsent<MessageTranslation>({
      status: Status ?? TranslationStatus.PENDING,
      text: asWords(Text),
      poll: Poll && { title: Poll.Title ?? "", answers: Poll.Answers ?? [] },
      inlineButtonsText: InlineButtonsText,
    }),
  };
}
