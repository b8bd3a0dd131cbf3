/*
 * Draws the buttons under a message and carries out a press. The keyboard is worked out from the
 * message, its place as the last one and the current translation, and nothing is drawn when it
 * comes out empty. Inline buttons are submitted as an answer to the chat, while those in rows run
 * their directives, which can in turn change the state of the buttons drawn here.
 */
import { focusComposer } from "#www/chats/commands/focus-composer.ts";
import { submitMessageButton } from "#www/chats/commands/send-content.ts";
import type { ActionButton, InlineButton } from "#www/chats/model/message-buttons.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getTranslation } from "#www/chats/model/message-texts.ts";
import { isChatReadonly } from "#www/chats/selectors/readonly-chats.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { getMessageKeyboard, type MessageKeyboard } from "./message-keyboard.ts";
import { runDirectives } from "./run-directives.ts";
import { useElementStates } from "./use-element-states.ts";
import "./message-buttons.css";

const block = appBlock("message-buttons");

/** What a bot offers to press under its message. */
export function MessageButtons({ message, isLast }: { message: MessageRecord; isLast: boolean }) {
  const { translationLang } = useMessageContext();
  // Without a translation the titles are undefined, and the buttons keep their own.
  const keyboard = getMessageKeyboard(message, isLast, getTranslation(message, translationLang)?.inlineButtonsText);
  const isEmpty = keyboard.inline.length === 0 && keyboard.rows.length === 0;
  return isEmpty ? null : <Keyboard message={message} {...keyboard} />;
}

function Keyboard({ message, inline, rows }: MessageKeyboard & { message: MessageRecord }) {
  const dispatch = useAppDispatch();
  const { chatId, timestamp, messageId, version = 0 } = message;
  const isReadonly = useAppSelector(state => isChatReadonly(state, chatId));
  const { getState, setStates } = useElementStates(messageId);
  // Stands after the hooks, because React needs the same hooks to run on each render, also when
  // the chat becomes readonly.
  if (isReadonly) return null;
  // The focus goes to the composer first, so the user can type on after a press instead of staying
  // on a button that may vanish.
  const answer = (button: InlineButton) => {
    focusComposer(chatId);
    dispatch(submitMessageButton({ chatId, timestamp }, button));
  };
  const press = ({ id, directives }: ActionButton) => {
    focusComposer(chatId);
    // Tells the bot which button of which version of the message was pressed; a message without a
    // version counts as version 0.
    const element = { ElementId: id, PayloadId: messageId, Version: version, Timestamp: timestamp };
    // The setter goes along so that a directive can change these buttons. Any state but idle
    // disables a button, and loading also shows as such.
    dispatch(runDirectives(chatId, directives, { element, onElementsState: setStates }));
  };
  return (
    <div className={block()}>
      {inline.length > 0 && (
        <div className={block("row")}>
          {inline.map(button => (
            <Button key={button.title} text={button.title || button.text} onClick={() => answer(button)} />
          ))}
        </div>
      )}
      {rows.map(row => (
        <div key={row[0]?.id} className={block("row")}>
          {row.map(button => (
            <Button
              key={button.id}
              text={button.title}
              loading={getState(button.id) === "loading"}
              disabled={getState(button.id) !== "idle"}
              onClick={() => press(button)}
            />
          ))}
        </div>
      ))}
    </div>
  );
}
