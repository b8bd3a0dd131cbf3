import type { MessageKey } from "#www/chats/model/message-record.ts";

export const getSelectedWords = (): string => document.getSelection()?.toString().trim() ?? "";

/** Whether the words that are selected on the page are all those of one message. */
export function isSelectionInsideMessage({ chatId, timestamp }: MessageKey): boolean {
  const selection = document.getSelection();
  const place = `[data-chat-id="${CSS.escape(chatId)}"][data-timestamp="${timestamp}"]`;
  const message = document.querySelector(place);
  if (!message || !selection?.rangeCount || !getSelectedWords()) return false;
  const { startContainer, startOffset, endContainer, endOffset } = selection.getRangeAt(0);
  // A selection of whole lines begins behind the text before and ends in front of the text after.
  const isStartInside =
    message.contains(startContainer) || !(startContainer instanceof Text) || startOffset === startContainer.length;
  return isStartInside && (message.contains(endContainer) || !(endContainer instanceof Text) || endOffset === 0);
}
