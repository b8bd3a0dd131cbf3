import { isPlainMessage } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessagePreviewText } from "#www/content/markup/preview/message-preview.ts";
import { getMessageAuthorName } from "#www/content/markup/preview/plain-message-text.ts";
import type { PreviewOptions } from "#www/content/markup/preview/preview-options.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { getChatProfileGuid, getLastLoadedMessage } from "./message-selectors.ts";

export const getMessageAuthorDisplayName = (state: RootState, message: MessageRecord): string =>
  getMessageAuthorName(message, state.users);

/** The message in words, without markup. */
export function getMessagePlainText(
  state: RootState,
  message: MessageRecord,
  options: Pick<PreviewOptions, "withFullMDLink" | "translationLang"> = {},
): string {
  return getMessagePreviewText(message, state.users, state.authId, {
    hidden: true,
    currentUserGuid: getChatProfileGuid(state, message.chatId),
    withGuestsMarker: !!getExperimentFlag(state, "enableGuestsMarker", false),
    ...options,
  });
}

/** Who wrote the newest message, and what it says: for those who hear the chat. */
export function describeLastMessage(state: RootState, chatId: string): readonly string[] {
  const message = getLastLoadedMessage(state, chatId);
  if (!message) return [];
  const text = getMessagePlainText(state, message);
  // What the system tells names the people itself.
  return isPlainMessage(message) ? [getMessageAuthorDisplayName(state, message), text] : [text];
}
