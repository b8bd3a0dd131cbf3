/*
 * Tells whether a message can be translated for the current user, whether a finished translation
 * is at hand and whether one must be requested. Everything is derived from the record on each call
 * and nothing is requested here.
 */
import { TranslationStatus } from "#shared/protocol/wire-enums.ts";
import { isDeletedMessage, isPlainMessage, isPollMessage, isTextMessage } from "./message-kinds.ts";
import type { MessageRecord, MessageTranslation } from "./message-record.ts";

export interface TranslationState {
  isSupported: boolean;
  isReady: boolean;
  translation?: MessageTranslation | undefined;
  buttonsTranslation?: string[] | undefined;
  /** The backend has to be asked. */
  needsTranslation: boolean;
}

const noTranslation: TranslationState = { isSupported: false, isReady: false, needsTranslation: false };

/** Words of others; one's own need no translation. */
export const isTranslatable = (message: MessageRecord, currentUserGuid: string): boolean =>
  isPlainMessage(message) &&
  !isDeletedMessage(message) &&
  message.from.guid !== currentUserGuid &&
  (isTextMessage(message) || isPollMessage(message) || !!message.data?.gallery?.text);

export function getTranslationState(
  message: MessageRecord,
  lang: string | undefined,
  currentUserGuid: string,
): TranslationState {
  // Without a target language nothing is supported, whatever the message holds.
  if (!lang) {
    return noTranslation;
  }
  const isSupported = isTranslatable(message, currentUserGuid);
  // An entry that is not DONE is still handed out as `translation`; `isReady` tells whether it is
  // finished.
  const translation = message.translations?.[lang];
  const isReady = translation?.status === TranslationStatus.DONE;
  // A supported message with no entry for the language gives `isReady` false and
  // `needsTranslation` true; once its status is DONE the two swap.
  return {
    isSupported,
    isReady,
    translation,
    buttonsTranslation: translation?.inlineButtonsText,
    needsTranslation: isSupported && !isReady,
  };
}
