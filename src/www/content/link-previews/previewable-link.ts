import { isModerated } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { firstLinkFinder } from "#www/content/markup/link-finder.ts";
import { ensureUrlScheme } from "#www/content/markup/link-rules.ts";

const findPageLink = firstLinkFinder(url => /^https?:/i.test(url));

/** The first link in a text of which a preview can be shown, or "". */
export const findPreviewableLink = (text: string): string =>
  // Most texts hold no link and need no parser to tell.
  /[^\s.]\.[^\s.]|:\/\//.test(text) ? findPageLink(text) : "";

/** The link that a message shows a preview of, or "". */
export function getPreviewableUrl(message: MessageRecord): string {
  const text = message.data?.text?.message_text;
  return !text || message.urlPreviewDisabled || isModerated(message) ? "" : findPreviewableLink(text);
}

/** The preview of such a message says all that the message does. */
export const isOnlyLink = ({ data }: MessageRecord, url: string): boolean =>
  ensureUrlScheme(data?.text?.message_text.trim()) === url;
