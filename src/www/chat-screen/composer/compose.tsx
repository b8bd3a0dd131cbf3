import { type KeyboardEvent, type ReactNode, useEffect, useLayoutEffect, useRef } from "react";
import { flushSync } from "react-dom";
import {
  type EditedText,
  insertEmoji,
  insertMention,
  insertText,
} from "#www/chat-screen/suggestions/insert-suggestion.ts";
import { getItemId, SuggestionsPopup } from "#www/chat-screen/suggestions/suggestions-popup.tsx";
import { type FetchSuggestions, useSuggestions } from "#www/chat-screen/suggestions/use-suggestions.ts";
import { collapseMentions, shiftMentions } from "#www/content/markup/mentions.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { AttachButton } from "./attach-button.tsx";
import { ComposeEditor } from "./compose-editor.tsx";
import { type RateLimit, SendButton } from "./send-button.tsx";
import { typeInto } from "./type-into.ts";
import { type ComposerText, type SaveText, type StoredText, useComposerText } from "./use-composer-text.ts";
import { usePastedText } from "./use-pasted-text.ts";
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
  readonly onTyping: (text: string) => void;
  readonly onSubmit: () => void;
  /** Asks for what the user still owes before a message may go. */
  readonly ensureCanSendMessage: (onAllowed: () => void, onDenied: () => void) => void;
  readonly onKey?: ((event: KeyboardEvent<HTMLTextAreaElement>) => boolean) | undefined;
  readonly fetchSuggestions: FetchSuggestions;
  readonly onEmojiChoose: (emoji: string) => void;
  /** Nothing where the chat takes no files. */
  readonly onSelectFiles?: ((files: File[]) => void) | undefined;
  readonly quote?: ReactNode;
  readonly renderControls?: ((isTextEmpty: boolean) => ReactNode) | undefined;
}

/** Where a message is written. What was typed leaves it only when the store says so. */
export function Compose(props: ComposeProps) {
  const { chatId, stored, allowedEmpty, onChange } = props;
  const { text, mentions, isDraft, change, save } = useComposerText(props);
  const editor = useRef<HTMLTextAreaElement>(null);
  const isEmpty = !collapseMentions(text, mentions).text;
  const isSubmitDisabled = stored.disabled || text.length > maxLength || (isEmpty && !allowedEmpty);

  useEffect(() => onChange(isDraft && text ? { text, mentions } : undefined), [onChange, isDraft, text, mentions]);

  // One goes on at the end of a draft.
  useLayoutEffect(() => editor.current?.setSelectionRange(maxLength, maxLength), []);

  useEffect(() => {
    draftCommitController.addController(chatId, { saveDraft: () => save("draft") });
    return () => draftCommitController.addController(chatId);
  }, [chatId, save]);

  /** Puts the caret behind what was inserted. */
  const edit = (edited: EditedText) => {
    if (editor.current) typeInto(editor.current, edited.text, edited.caret);
    flushSync(() => change(edited.text, edited.mentions));
    editor.current?.setSelectionRange(edited.caret, edited.caret);
  };

  usePastedText(chatId, {
    onReplace: pasted => {
      change(pasted, []);
      save("update");
    },
    onInsert: pasted => {
      const { selectionStart: start = text.length, selectionEnd: end = start } = editor.current ?? {};
      edit(insertText({ text, mentions }, { start, end }, pasted));
    },
  });

  const suggestions = useSuggestions({
    fetch: props.fetchSuggestions,
    onChoose: (match, { user, emoji }) => {
      if (user) edit(insertMention({ text, mentions }, match, user));
      if (!emoji) return;
      edit(insertEmoji({ text, mentions }, match, emoji));
      props.onEmojiChoose(emoji);
    },
  });

  const lastAttempt = useRef<object>(undefined);
  const submit = useEventCallback(() => {
    if (isSubmitDisabled) return;
    // The permission may take a while, in which Enter is pressed again: the words go once.
    const attempt = {};
    lastAttempt.current = attempt;
    const send = () => {
      if (lastAttempt.current !== attempt) return;
      save("submit");
      props.onSubmit();
    };
    props.ensureCanSendMessage(send, () => save("draft"));
  });

  return (
    <div className={block()}>
      <SuggestionsPopup items={suggestions.items} activeIndex={suggestions.activeIndex} onSelect={suggestions.choose} />
      {props.quote}
      <div className={block("line")}>
        {props.onSelectFiles && <AttachButton onSelectFiles={props.onSelectFiles} />}
        <ComposeEditor
          onPasteFiles={props.onSelectFiles}
          ref={editor}
          text={text}
          placeholder={props.placeholder}
          disabled={stored.disabled}
          submitByEnter={props.submitByEnter}
          activeSuggestionId={suggestions.items.length > 0 ? getItemId(suggestions.activeIndex) : undefined}
          onChange={(next, caret) => {
            change(next, shiftMentions(mentions, next.length - text.length, caret));
            props.onTyping(next);
            void suggestions.follow(next, caret);
          }}
          onCaretMove={caret => void suggestions.follow(text, caret)}
          onSubmit={submit}
          onKey={event => suggestions.onKey(event) || !!props.onKey?.(event)}
        />
        {props.renderControls?.(!text)}
        <SendButton disabled={isSubmitDisabled} rateLimit={props.rateLimit} onSubmit={submit} />
      </div>
    </div>
  );
}
