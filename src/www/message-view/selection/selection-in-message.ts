import type { MessageKey } from "#www/chats/model/message-record.ts";

export const getSelectedWords = (): string => document.getSelection()?.toString().trim() ?? "";

function isRangeInside({ startContainer, startOffset, endContainer, endOffset }: Range, message: Element): boolean {
  // A selection of whole lines begins behind the text before and ends in front of the text after.
  const isStartInside =
    message.contains(startContainer) || !(startContainer instanceof Text) || startOffset === startContainer.length;
  return isStartInside && (message.contains(endContainer) || !(endContainer instanceof Text) || endOffset === 0);
}

/** Whether the words that are selected on the page are all those of one message. */
export function isSelectionInsideMessage({ chatId, timestamp }: MessageKey): boolean {
  if (!getSelectedWords()) return false;
  const range = document.getSelection()?.getRangeAt(0);
  // A thread beside its chat shows the message that it hangs on once more.
  const places = document.querySelectorAll(`[data-chat-id="${CSS.escape(chatId)}"][data-timestamp="${timestamp}"]`);
  return !!range && [...places].some(message => range.intersectsNode(message) && isRangeInside(range, message));
}
