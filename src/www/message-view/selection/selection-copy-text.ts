/*
 * Turns selected messages into one string, plain or HTML, for pasting. A writer holds what differs
 * between the formats; with it each key becomes an entry of finished strings, and the entries are
 * then joined under headings for day and author. Since the entries are already in the target
 * format, the joining adds only separators and punctuation.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { escapeHtmlChars } from "#shared/text/html-escaping.ts";
import { getForwardedMessages } from "#www/chats/model/message-kinds.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { formatMessageDate, formatMessageTime } from "#www/chats/model/message-time.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { getMessageAuthorDisplayName, getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { getMessagePreviewHtml } from "#www/content/markup/preview/message-preview.ts";
import type { RootState } from "#www/state/types.ts";

export type CopyFormat = "text" | "html";

interface CopyEntry {
  date: string;
  time: string;
  author: string;
  text: string;
  forwarded: { author: string; text: string }[] | undefined;
}

interface Writer {
  /**
   * One line break in the format; two in a row make the blank line between blocks.
   */
  separator: string;
  /** Names and dates are text: in HTML a name must not become markup. */
  toFormat: (text: string) => string;
  getText: (message: MessageRecord) => string;
}

const makeWriter = (state: RootState, format: CopyFormat, translationLang?: string): Writer =>
  format === "text"
    ? {
        separator: "\n",
        toFormat: text => text,
        getText: message => getMessagePlainText(state, message, { translationLang }),
      }
    : {
        separator: "<br>",
        toFormat: escapeHtmlChars,
        // This is HTML already and must not go through toFormat, which would show its tags as
        // text.
        getText: message =>
          getMessagePreviewHtml(message, state.users, state.authId, { hidden: true, translationLang }),
      };

function makeEntry(state: RootState, key: MessageKey, { toFormat, getText }: Writer): CopyEntry {
  // A key whose message is not in the state yields no text and no forwarded list, and such an
  // entry is filtered out later.
  const message = getMessage(state, key);
  const getAuthor = (written: MessageRecord) => toFormat(getMessageAuthorDisplayName(state, written));
  return {
    date: toFormat(formatMessageDate(key.timestamp, { full: true })),
    time: toFormat(formatMessageTime(key.timestamp)),
    author: message ? getAuthor(message) : toFormat(i18n("common.someone")),
    text: message?.data ? getText(message) : "",
    forwarded:
      message && getForwardedMessages(message).map(inner => ({ author: getAuthor(inner), text: getText(inner) })),
  };
}

/** The messages as they are pasted elsewhere: each day once, each author once for what they wrote in a row. */
export function getMessagesCopyText(
  state: RootState,
  keys: readonly MessageKey[],
  format: CopyFormat,
  translationLang?: string,
): string {
  const writer = makeWriter(state, format, translationLang);
  const { separator } = writer;
  // Sorting makes a copy, so the list held by the state keeps its order, and the result does not
  // depend on the order of selecting.
  const entries = keys
    .toSorted((a, b) => a.timestamp - b.timestamp)
    .map(key => makeEntry(state, key, writer))
    .filter(({ text, forwarded }) => text || forwarded);
  let date = "";
  let author = "";
  const blocks = entries.map(entry => {
    const isNewDay = entry.date !== date;
    // A new day repeats the author even if the same person goes on writing, so that no date stands
    // without a name below it.
    const isNewAuthor = isNewDay || entry.author !== author;
    // Must follow both comparisons, which need the values of the entry before. The parentheses
    // keep the line from being read as a block.
    ({ date, author } = entry);
    return [
      isNewDay ? date + separator + separator : "",
      isNewAuthor ? `${author}, ${entry.time}:${separator}` : "",
      ...(entry.forwarded ?? []).map(inner => `→ ${inner.author}: ${inner.text}${separator}`),
      entry.text,
    ].join("");
  });
  // A forwarded line ends with a separator, so a last entry without text of its own leaves one
  // over: "→ Carl: old news\n" loses its line break here. Breaks inside the result stay.
  return blocks.join(separator + separator).replace(format === "text" ? /\n+$/ : /(<br>)+$/, "");
}
