/*
 * Turns what a chat's composer holds into an edit, a message with files or a text message. The
 * thunk reads the compose entry once, puts the mentioned users into the store and collapses the
 * text, then takes one of these three ways. Edits go to submitEdit and attachments to the
 * sendFiles port, each with a callback; a text message is put into the chat as pending before it
 * is sent. Errors that reach finish are shown to the user and handed on to onDone.
 */
import { LoggableError } from "#shared/errors/loggable-error.ts";
import { i18n } from "#shared/i18n/i18n.ts";
import type { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import { uniqueValues } from "#shared/values/collections.ts";
import { makeTextContent } from "#www/chats/model/match-message-content.ts";
import type { Attachment } from "#www/chats/model/shared-media.ts";
import { chatsPorts } from "#www/chats/ports.ts";
import { canMarkImportant } from "#www/chats/selectors/chat-capabilities.ts";
import { collapseMentions, type MentionRecord } from "#www/content/markup/mentions.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { type ComposeEntry, ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { createLocalMessage, type LocalMessageMeta } from "./create-local-message.ts";
import { insertPendingMessage } from "./insert-pending-message.ts";
import { sendChatMessage } from "./send-chat-message.ts";
import { submitEdit } from "./submit-edit.ts";

type Done = (error?: unknown) => void;

/**
 * A mention has a place only if its range holds at least one character: offsets 5 and 9 count, 0
 * and 0 do not.
 */
const isPlaced = ({ startOffset, endOffset }: MentionRecord): boolean => endOffset > startOffset;

/** The text in the form in which it is sent, with the ids of those it mentions. */
function readComposeText({ text = "", mentions = [] }: ComposeEntry): { text: string; mentions: string[] } {
  // Without a place in the text a mention stands there by its id already.
  const [placed, inText] = [mentions.filter(isPlaced), mentions.filter(mention => !isPlaced(mention))];
  const collapsed = collapseMentions(text, placed);
  // A user mentioned in both ways counts once: guid a from the records and a, b from collapsing
  // give a, b.
  return {
    text: collapsed.text,
    mentions: uniqueValues([...inText.map(({ user }) => user.guid), ...collapsed.mentions]),
  };
}

function reportFailure(error: unknown): void {
  toastService.showError(error, i18n("message.failed"));
  // A LoggableError of level info is shown but kept out of the log; any other error is logged as
  // well.
  if (!(LoggableError.is(error) && error.loggerFields?.level === "info")) {
    logAppError(error, { sourceMethod: "submitEditor" });
  }
}

/** Sends what the composer holds. The composer is emptied once the message stands in the chat, so no text is ever lost. */
export const submitCompose =
  (
    chatId: string,
    galleries: readonly (readonly Attachment[])[] = [],
    files: readonly Attachment[] = [],
    onDone: Done = () => {},
    notificationBehaviour?: NotificationBehaviour,
  ): AppThunk =>
  (dispatch, getState) => {
    const finish: Done = error => {
      if (error !== undefined) {
        reportFailure(error);
      }
      onDone(error);
    };
    const compose = getState().compose.get(chatId);
    if (!compose) {
      finish(new Error("Compose was not found"));
      return;
    }
    dispatch(chatsPorts.closePopup("compose-images-picker"));
    const users = compose.mentions?.map(({ user }) => usersActions.addUser(user)) ?? [];
    // All users go into the store with one dispatch, and none is made when nobody is mentioned.
    if (users.length > 0) {
      dispatch(combineActions(push => users.forEach(push)));
    }

    const { text, mentions } = readComposeText(compose);
    // The flag kept in the entry is not enough: it counts as false where the chat does not allow
    // important messages.
    const important = canMarkImportant(getState(), chatId) && !!compose.important;
    // A behaviour given with the call wins over the one kept in the composer.
    const behaviour = notificationBehaviour ?? compose.notificationBehaviour;
    if (compose.mode === ComposeMode.EDIT) {
      dispatch(submitEdit(chatId, compose, { text, mentions, important }, finish));
      return;
    }

    const clear = () => dispatch(composeActions.clear({ chatId, restorePrevState: false }));
    const meta: LocalMessageMeta = {
      mentions,
      forwarded: compose.messagesKeys,
      quoteFragment: compose.selectionForQuote?.md,
      urlPreviewDisabled: compose.urlPreviewDisabled,
      important,
      initTimestamp: Date.now(),
      notificationBehaviour: behaviour,
    };
    const shared = compose.mode === ComposeMode.SHARE ? compose.sharedAsset : undefined;
    // A shared image becomes a gallery of its own: one gallery of two pictures plus the shared
    // image gives two galleries.
    const allGalleries = shared?.image ? [...galleries, [shared]] : galleries;
    const allFiles = shared?.file ? [...files, shared] : files;
    if (allGalleries.length > 0 || allFiles.length > 0) {
      // Clearing waits for a callback without an error, so a failure leaves the compose entry in
      // place.
      const callback: Done = error => {
        if (error === undefined) {
          clear();
        }
        finish(error);
      };
      dispatch(chatsPorts.sendFiles({ chatId, galleries: allGalleries, files: allFiles, text, meta, callback }));
      return;
    }

    try {
      // In quote mode the keys alone make no message: one key without text throws below, while the
      // same key in forward mode goes out with undefined content.
      const isForward = !!compose.messagesKeys?.length && compose.mode !== ComposeMode.QUOTE;
      if (!text && !isForward) {
        throw new Error("Compose is empty");
      }
      const message = createLocalMessage(getState(), chatId, text ? makeTextContent(text) : undefined, meta);
      // Insert, clear, send, in this order: if creating or inserting the message throws, the
      // composer still holds the text.
      dispatch(insertPendingMessage(message));
      clear();
      dispatch(sendChatMessage({ data: message }));
    } catch (error) {
      finish(error);
      return;
    }
    // Runs once sending has been started; the outcome of sendChatMessage is not awaited here.
    onDone();
  };
