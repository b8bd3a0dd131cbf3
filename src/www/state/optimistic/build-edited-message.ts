/*
 * Works out how a message looks with an edit applied, and leaves the store alone: the result is a
 * copy of the given record whose content, mentions and two flags come from the edit.
 */
import { makeGalleryContent, makeTextContent } from "#www/chats/model/match-message-content.ts";
import { isForwardOnly } from "#www/chats/model/message-kinds.ts";
import type { MessageData, MessageRecord } from "#www/chats/model/message-record.ts";
import type { RootState } from "#www/state/types.ts";

export interface EditedFields {
  text?: string | undefined;
  urlPreviewDisabled?: boolean | undefined;
  important?: boolean | undefined;
  /** Guids. */
  mentions: readonly string[];
}

/**
 * A fraction marks an unconfirmed edit, so 2.1 and 2 both give the committed version 2.
 */
export const floorVersion = (version: number): number => Math.floor(version);

/** A gallery keeps its pictures; a text without words leaves only what is forwarded with it. */
function editData(message: MessageRecord, text: string | undefined): MessageData | undefined {
  const { data } = message;
  if (data?.gallery) return makeGalleryContent(data.gallery.items, text);
  // An empty text counts as none: a text message edited to "" ends up with undefined data instead
  // of an empty text.
  if (data?.text || isForwardOnly(message)) return text ? makeTextContent(text) : undefined;
  return data;
}

export function buildEditedMessage(state: RootState, message: MessageRecord, edit: EditedFields): MessageRecord {
  return {
    ...message,
    data: editData(message, edit.text),
    mentions: edit.mentions.map(guid => state.users.get(guid) ?? { guid }),
    urlPreviewDisabled: edit.urlPreviewDisabled,
    important: edit.important,
  };
}
