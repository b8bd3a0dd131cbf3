import type { ActionButton, InlineButton, SuggestButtons } from "#www/chats/model/message-buttons.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";

export interface MessageKeyboard {
  readonly inline: readonly InlineButton[];
  /** Buttons with directives, row by row. */
  readonly rows: readonly (readonly ActionButton[])[];
}

const mostActions = 6;

const getSuggestRows = (suggests: SuggestButtons | undefined): readonly (readonly ActionButton[])[] =>
  suggests?.type === "LayoutSuggestButtons" ? suggests.buttons : suggests ? [suggests.buttons] : [];

/** Translations name the buttons in the order of reading. */
function withTitles<Titled extends { title: string }>(buttons: readonly Titled[], titles: string[]): Titled[] {
  return buttons.map(button => ({ ...button, title: titles.shift() || button.title }));
}

/** Buttons that only ask for the next answer go when that has come; `titles` are those of a translation. */
export function getMessageKeyboard(
  message: MessageRecord,
  isLast: boolean,
  titles: readonly string[] = [],
): MessageKeyboard {
  const { inlineButtons = [], persistentInlineButtons = [], suggestButtonsHolder, actionButtonsHolder } = message;
  const suggests = suggestButtonsHolder?.suggests;
  const isOffered = isLast || persistentInlineButtons.length > 0 || !!suggests?.isPersistent;
  const suggestRows = isOffered ? getSuggestRows(suggests) : [];
  const translated = [...titles];
  return {
    inline: isOffered && suggestRows.length === 0 ? withTitles(inlineButtons, translated) : [],
    rows: [
      persistentInlineButtons,
      ...suggestRows.map(row => withTitles(row, translated)),
      actionButtonsHolder?.actionButtons.slice(0, mostActions) ?? [],
    ].filter(row => row.length > 0),
  };
}
