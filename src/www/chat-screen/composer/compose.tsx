import { type KeyboardEvent, type ReactNode, useEffect, useRef } from "react";
import { collapseMentions, shiftMentions } from "#www/content/markup/mentions.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { ComposeEditor } from "./compose-editor.tsx";
import { type RateLimit, SendButton } from "./send-button.tsx";
import { type ComposerText, type SaveText, type StoredText, useComposerText } from "./use-composer-text.ts";
import "./compose.css";

const block = appBlock("compose");

/** The backend takes no longer text in one message. */
const maxLength = 4096;

export interface ComposeProps {
  readonly chatId: string;
  readonly stored: StoredText;
  readonly recovered?: ComposerText | undefined;
  readonly placeholder?: string | undefined;
  readonly submitByEnter: boolean;
  /** In an edit, which may take all words away, and in a forward, which needs none. */
  readonly allowedEmpty: boolean;
  readonly rateLimit: RateLimit;
  /** Hears of every change at once. */
  readonly onChange: (written: ComposerText | undefined) => void;
  readonly onSave: SaveText;
  readonly onSubmit: () => void;
  /** Asks for what the user still owes before a message may go. */
  readonly ensureCanSendMessage: (onAllowed: () => void, onDenied: () => void) => void;
  readonly onKey?: ((event: KeyboardEvent<HTMLTextAreaElement>) => boolean) | undefined;
  readonly quote?: ReactNode;
}

/** Where a message is written. What was typed leaves it only when the store says so. */
export function Compose(props: ComposeProps) {
  const { chatId, stored, allowedEmpty, onChange } = props;
  const { text, mentions, isDraft, change, save } = useComposerText(props);
  const editor = useRef<HTMLTextAreaElement>(null);
  const isEmpty = !collapseMentions(text, mentions).text;
  const isSubmitDisabled = stored.disabled || text.length > maxLength || (isEmpty && !allowedEmpty);

  useEffect(() => onChange(isDraft && text ? { text, mentions } : undefined), [onChange, isDraft, text, mentions]);

  useEffect(() => {
    const paste = (pasted: { text: string; chatId: string }) => {
      if (pasted.chatId !== chatId) return;
      change(pasted.text, []);
      save("update");
    };
    appEmitter.addListener("pasteForce", paste);
    return () => void appEmitter.removeListener("pasteForce", paste);
  }, [chatId, change, save]);

  const submit = () => {
    if (isSubmitDisabled) return;
    const send = () => {
      save("submit");
      props.onSubmit();
    };
    props.ensureCanSendMessage(send, () => save("draft"));
  };

  return (
    <div className={block()}>
      {props.quote}
      <div className={block("line")}>
        <ComposeEditor
          ref={editor}
          text={text}
          placeholder={props.placeholder}
          disabled={stored.disabled}
          submitByEnter={props.submitByEnter}
          onChange={(next, caret) => change(next, shiftMentions(mentions, next.length - text.length, caret))}
          onSubmit={submit}
          onKey={props.onKey}
        />
        <SendButton disabled={isSubmitDisabled} rateLimit={props.rateLimit} onSubmit={submit} />
      </div>
    </div>
  );
}
