import type { MessageKey } from "#www/chats/model/message-record.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { NOT_HIGHLIGHTABLE_ATTRIBUTE } from "#www/content/markup/formatted-text-attributes.ts";
import { htmlToMarkup } from "#www/content/markup/html-to-markup.ts";

export const getSelectedWords = (): string => document.getSelection()?.toString().trim() ?? "";

const getSelectedRange = (): Range | undefined =>
  getSelectedWords() ? document.getSelection()?.getRangeAt(0) : undefined;

function isRangeInside({ startContainer, startOffset, endContainer, endOffset }: Range, message: Element): boolean {
  // A selection of whole lines begins behind the text before and ends in front of the text after.
  const isStartInside =
    message.contains(startContainer) || !(startContainer instanceof Text) || startOffset === startContainer.length;
  return isStartInside && (message.contains(endContainer) || !(endContainer instanceof Text) || endOffset === 0);
}

/** The message that holds all the selected words. A thread beside its chat shows the same message again. */
function findSelectedMessage({ chatId, timestamp }: MessageKey, range: Range): Element | undefined {
  const place = `[data-chat-id="${CSS.escape(chatId)}"][data-timestamp="${timestamp}"]`;
  return [...document.querySelectorAll(place)].find(
    message => range.intersectsNode(message) && isRangeInside(range, message),
  );
}

/** Whether the words that are selected on the page are all those of one message. */
export function isSelectionInsideMessage(key: MessageKey): boolean {
  const range = getSelectedRange();
  return range !== undefined && findSelectedMessage(key, range) !== undefined;
}

function clipRange(range: Range, element: Element): Range {
  const clipped = document.createRange();
  clipped.selectNodeContents(element);
  if (range.compareBoundaryPoints(Range.START_TO_START, clipped) > 0) {
    clipped.setStart(range.startContainer, range.startOffset);
  }
  if (range.compareBoundaryPoints(Range.END_TO_END, clipped) < 0) {
    clipped.setEnd(range.endContainer, range.endOffset);
  }
  return clipped;
}

/** What is selected, inside copies of the elements that give it its look. */
function copyWithFormatting(range: Range, root: Element): HTMLElement {
  const copy = document.createElement("div");
  copy.append(range.cloneContents());
  const { commonAncestorContainer: ancestor } = range;
  let element = ancestor instanceof Element ? ancestor : ancestor.parentElement;
  for (; element && element !== root; element = element.parentElement) {
    const wrapper = element.cloneNode() as Element;
    wrapper.append(...copy.childNodes);
    copy.append(wrapper);
  }
  for (const decoration of copy.querySelectorAll(`[${NOT_HIGHLIGHTABLE_ATTRIBUTE}]`)) decoration.remove();
  return copy;
}

export interface SelectedQuote {
  readonly plain: string;
  readonly md: string;
}

/** The selected words of a message, as text and in the markup that they were written in. */
export function getSelectedQuote(key: MessageKey): SelectedQuote | undefined {
  const range = getSelectedRange();
  const message = range && findSelectedMessage(key, range);
  if (!message) return undefined;
  const text = message.querySelector(".text") ?? message;
  const md = htmlToMarkup(copyWithFormatting(clipRange(range, text), text).innerHTML);
  return md ? { plain: formatMessageText(md, { markup: false }), md } : undefined;
}
