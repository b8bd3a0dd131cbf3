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

const knownTexts = new WeakMap<MessageRecord, { users: RootState["users"]; circumstances: string; text: string }>();

/** The message in words, without markup. What is on the screen asks at each change of the store, mostly for the same. */
export function getMessagePlainText(
  state: RootState,
  message: MessageRecord,
  { withFullMDLink = false, translationLang }: Pick<PreviewOptions, "withFullMDLink" | "translationLang"> = {},
): string {
  const { users, authId } = state;
  const currentUserGuid = getChatProfileGuid(state, message.chatId);
  const withGuestsMarker = !!getExperimentFlag(state, "enableGuestsMarker", false);
  const circumstances = [authId, currentUserGuid, withGuestsMarker, withFullMDLink, translationLang].join();
  const known = knownTexts.get(message);
  if (known?.users === users && known.circumstances === circumstances) return known.text;
  const options = { hidden: true, currentUserGuid, withGuestsMarker, withFullMDLink, translationLang };
  const text = getMessagePreviewText(message, users, authId, options);
  knownTexts.set(message, { users, circumstances, text });
  return text;
}

/** Who wrote the newest message, and what it says: for those who hear the chat. */
export function describeLastMessage(state: RootState, chatId: string): readonly string[] {
  const message = getLastLoadedMessage(state, chatId);
  if (!message) return [];
  const text = getMessagePlainText(state, message);
  // What the system tells names the people itself.
  return isPlainMessage(message) ? [getMessageAuthorDisplayName(state, message), text] : [text];
}
