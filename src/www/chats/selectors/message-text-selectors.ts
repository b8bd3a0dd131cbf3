import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessagePreviewText } from "#www/content/markup/preview/message-preview.ts";
import { getMessageAuthorName } from "#www/content/markup/preview/plain-message-text.ts";
import type { PreviewOptions } from "#www/content/markup/preview/preview-options.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { getChatProfileGuid } from "./message-selectors.ts";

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
