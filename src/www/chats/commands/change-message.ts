import { makeGalleryContent, makeTextContent } from "#www/chats/model/match-message-content.ts";
import type { MessageData, MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";

export interface MessageEdit extends MessageKey {
  version: number;
  text: string;
  /** Guids. */
  mentions: readonly string[];
  urlPreviewDisabled: boolean;
  important: boolean;
}

function editContent({ data }: MessageRecord, text: string): MessageData | undefined {
  if (data?.gallery) {
    return makeGalleryContent(data.gallery.items, text);
  }
  return text ? makeTextContent(text) : undefined;
}

/** Shows the edited message at once; the fraction of its version tells that the backend has not confirmed it. */
export const editMessage =
  (edit: MessageEdit, done: (error?: unknown) => void): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { authId, users } = getState();
    const message = getMessage(getState(), edit);
    if (!message) {
      done(new Error("No message"));
      return;
    }
    const { text, mentions, urlPreviewDisabled, important, version } = edit;
    const edited: MessageRecord = {
      ...message,
      data: editContent(message, text),
      mentions: mentions.map(guid => users.get(guid) ?? { guid }),
      urlPreviewDisabled,
      important,
    };
    const show = (shown: MessageRecord) => dispatch(sharedActions.replaceMessages([shown], authId, { force: true }));
    show({ ...edited, version: version + 0.1 });
    try {
      await retry(() => messengerApi.editMessage({ ...edited, version: Math.floor(version) }), {
        retryCount: Number.POSITIVE_INFINITY,
      });
      done();
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "editMessage" });
      show(message);
      done(error);
    }
  };

/** The message is gone from the list at once, and comes back when the backend refuses. */
export const deleteMessage =
  (key: MessageKey): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const message = getMessage(getState(), key);
    dispatch(messagesActions.remove([key]));
    try {
      await retry(() => messengerApi.deleteMessage(key.chatId, key.timestamp), {
        retryCount: Number.POSITIVE_INFINITY,
      });
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "removeMessages" });
      if (message) {
        dispatch(sharedActions.replaceMessages([message], getState().authId, { force: true }));
      }
    }
  };
