import { submitMessageButton } from "#www/chats/commands/send-content.ts";
import type { ActionButton, InlineButton, SuggestButtons } from "#www/chats/model/message-buttons.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { runDirectives } from "./run-directives.ts";
import { useDisabledButtons } from "./use-disabled-buttons.ts";
import "./message-buttons.css";

const block = appBlock("message-buttons");
const mostActions = 6;

const getSuggestRows = (suggests: SuggestButtons | undefined): readonly (readonly ActionButton[])[] =>
  suggests?.type === "LayoutSuggestButtons" ? suggests.buttons : suggests ? [suggests.buttons] : [];

interface Keyboard {
  readonly inline: readonly InlineButton[];
  /** Buttons with directives, row by row. */
  readonly rows: readonly (readonly ActionButton[])[];
}

/** Buttons that only ask for the next answer go with the next message. */
function getKeyboard(message: MessageRecord, isLast: boolean): Keyboard {
  const { inlineButtons = [], persistentInlineButtons, suggestButtonsHolder, actionButtonsHolder } = message;
  const suggests = suggestButtonsHolder?.suggests;
  const suggestRows = isLast || suggests?.isPersistent ? getSuggestRows(suggests) : [];
  const actions = actionButtonsHolder?.actionButtons.slice(0, mostActions) ?? [];
  return {
    inline: isLast && suggestRows.length === 0 ? inlineButtons : [],
    rows: [persistentInlineButtons ?? [], ...suggestRows, actions].filter(row => row.length > 0),
  };
}

/** What a bot offers to press under its message. */
export function MessageButtons({ message, isLast }: { message: MessageRecord; isLast: boolean }) {
  const dispatch = useAppDispatch();
  const { isDisabled, disable } = useDisabledButtons(message.messageId);
  const { inline, rows } = getKeyboard(message, isLast);
  if (inline.length === 0 && rows.length === 0) return null;
  const { chatId, timestamp, messageId, version = 0 } = message;
  const press = ({ id, directives }: ActionButton) => {
    const element = { ElementId: id, PayloadId: messageId, Version: version, Timestamp: timestamp };
    dispatch(runDirectives(chatId, directives, { element, onDisable: disable }));
  };
  return (
    <div className={block()}>
      {inline.length > 0 && (
        <div className={block("row")}>
          {inline.map(button => (
            <Button
              key={button.title}
              text={button.title || button.text}
              onClick={() => dispatch(submitMessageButton({ chatId, timestamp }, button))}
            />
          ))}
        </div>
      )}
      {rows.map(row => (
        <div key={row[0]?.id} className={block("row")}>
          {row.map(button => (
            <Button
              key={button.id}
              text={button.title}
              disabled={isDisabled(button.id)}
              onClick={() => press(button)}
            />
          ))}
        </div>
      ))}
    </div>
  );
}
