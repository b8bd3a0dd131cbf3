import { copyWithNotice } from "#www/chats/commands/copy-text.ts";
import { codeBlocksToPre } from "#www/content/markup/code-blocks-to-pre.ts";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { htmlToMarkup } from "#www/content/markup/html-to-markup.ts";
import { getSelectionFragment } from "#www/foundations/dom/selection-fragment.ts";
import type { ComposeFields } from "#www/state/slices/compose.ts";

/** The selected words of messages with their formatting, without what stands between and beside them. */
function getSelectedHtml(): string {
  const fragment = getSelectionFragment(undefined, "[data-copyable]");
  const holder = document.createElement("div");
  if (fragment) holder.append(fragment);
  codeBlocksToPre(holder);
  return holder.innerHTML;
}

export const copySelectedWords = (): Promise<boolean> =>
  copyWithNotice(document.getSelection()?.toString() ?? "", getSelectedHtml());

/** What is selected as a message takes it along: as text, and in the markup that it was written in. */
export function getSelectedQuote(): ComposeFields["selectionForQuote"] {
  const md = htmlToMarkup(getSelectedHtml());
  return md ? { plain: formatMessageText(md, { markup: false }), md } : undefined;
}
