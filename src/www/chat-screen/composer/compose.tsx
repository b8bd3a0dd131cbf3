/*
 * Holds the message being written and brings together the field, suggestions, pasted text, hotkeys
 * and the send button. Typing goes through type, while insertions made by the code go through
 * edit, which also sets the caret; both change the local text, and save hands it to the parent.
 * Sending first asks for permission, then saves, then calls onSubmit, and parents rely on that
 * order. The same component serves a chat and the words that go with files.
 */
import { type KeyboardEvent, type ReactNode, useEffect, useId, useLayoutEffect, useRef } from "react";
import { flushSync } from "react-dom";
import { i18n } from "#shared/i18n/i18n.ts";
import {
  type EditedText,
  insertEmoji,
  insertMention,
  insertText,
} from "#www/chat-screen/suggestions/insert-suggestion.ts";
import { getSuggestionId, SuggestionsPopup } from "#www/chat-screen/suggestions/suggestions-popup.tsx";
import { type FetchSuggestions, useSuggestions } from "#www/chat-screen/suggestions/use-suggestions.ts";
import { collapseMentions } from "#www/content/markup/mentions.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import type { Wait } from "#www/foundations/react/use-remaining-wait.ts";
import type { SuggestItem } from "#www/state/controllers/suggest-helpers.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { AttachButton } from "./attach-button.tsx";
import { ComposeEditor } from "./compose-editor.tsx";
import { SendButton } from "./send-button.tsx";
import { typeInto } from "./type-into.ts";
import { useComposerHotkey } from "./use-composer-hotkey.ts";
import { type ComposerText, type SaveText, type StoredText, useComposerText } from "./use-composer-text.ts";
import { usePastedText } from "./use-pasted-text.ts";
import "./compose.css";

const block = appBlock("compose");

export interface ComposeProps {
  readonly chatId: string;
  /** Takes the words that go with files, in the place of the chat's own composer. */
  readonly uploadMode?: boolean | undefined;
  /**
   * What the store holds, as opposed to what is being typed. Its disabled flag closes the field
   * and stops drafts from being registered for saving.
   */
  readonly stored: StoredText;
  /**
   * Unsaved words from an earlier page, if there are any.
   */
  readonly recovered?: ComposerText | undefined;
  readonly placeholder?: string | undefined;
  readonly submitByEnter: boolean;
  /** In an edit, which may take all words away, and in a forward, which needs none. */
  readonly allowedEmpty: boolean;
  readonly rateLimit: Wait;
  readonly onRateLimiterClockShown?: (() => void) | undefined;
  /** Hears of every change at once. */
  readonly onChange: (written: ComposerText | undefined) => void;
  /**
   * Called with a reason; this component uses "draft", "update" and "submit".
   */
  readonly onSave: SaveText;
  readonly onTyping: (text: string) => void;
  readonly onSubmit: () => void;
  /** Asks for what the user still owes before a message may go. */
  readonly ensureCanSendMessage: (onAllowed: () => void, onDenied: () => void) => void;
  readonly onKey?: ((event: KeyboardEvent<HTMLTextAreaElement>) => boolean) | undefined;
  /** Chooses the message above or below as the one that is answered. */
  readonly onMoveReplyTarget?: ((direction: "up" | "down") => void) | undefined;
  readonly fetchSuggestions: FetchSuggestions;
  readonly onEmojiChoose: (emoji: string) => void;
  /** What a bot offers to say. */
  readonly inlineSuggestions: readonly SuggestItem[];
  readonly onResetInlineSuggestions: () => void;
  readonly onSubmitInlineSuggest: (item: SuggestItem) => void;
  /** Nothing where the chat takes no files. */
  readonly onSelectFiles?: ((files: File[]) => void) | undefined;
  readonly imagesOnly?: boolean | undefined;
  readonly quote?: ReactNode;
  readonly renderControls?: ((isTextEmpty: boolean, disabled: boolean) => ReactNode) | undefined;
}

/** Where a message is written. What was typed leaves it only when the store says so. */
export function Compose(props: ComposeProps) {
  const { chatId, uploadMode = false, stored, allowedEmpty, onChange, onSelectFiles } = props;
  const { text, mentions, isDraft, change, type, save } = useComposerText(props);
  const editor = useRef<HTMLTextAreaElement>(null);
  const suggestionsId = useId();
  const errorId = useId();
  // The limit is for what is sent, and people are sent by their ids.
  const sent = collapseMentions(text, mentions).text;
  // Below zero while there is room: 4099 characters against a limit of 4096 give 3, and 10 give
  // -4086. Just a positive number blocks sending and shows the notice.
  const excess = sent.length - appConfig.get("messageLengthLimit");
  // Emptiness is judged by the text as it would be sent. An edit or a forward may be empty, but
  // none may be too long.
  const isSubmitDisabled = stored.disabled || excess > 0 || (!sent && !allowedEmpty);

  // Reports undefined when nothing is unsaved or the text is empty. Since onChange is a
  // dependency, a parent that passes a new function on each render is called on each render.
  useEffect(() => onChange(isDraft && text ? { text, mentions } : undefined), [onChange, isDraft, text, mentions]);

  // One goes on at the end of a draft.
  useLayoutEffect(() => {
    const end = editor.current?.value.length ?? 0;
    editor.current?.setSelectionRange(end, end);
  }, []);

  useEffect(() => {
    // The returned value is the effect's cleanup, so the controller goes when the chat changes,
    // the field is disabled or the composer unmounts. A disabled field registers none.
    if (!stored.disabled) return draftCommitController.addController(chatId, { saveDraft: () => save("draft") });
  }, [chatId, stored.disabled, save]);

  /** Puts the caret behind what was inserted. */
  const edit = (edited: EditedText) => {
    if (editor.current) typeInto(editor.current, edited.text, edited.caret);
    // Rendered at once, so that the field already has its new value when the caret is set on the
    // next line. A later render could move the caret to the end.
    flushSync(() => change(edited.text, edited.mentions));
    editor.current?.setSelectionRange(edited.caret, edited.caret);
  };

  usePastedText(chatId, uploadMode, {
    // The whole text is replaced, so the old mentions would point at words that are gone; they are
    // dropped, and the result is saved right away.
    onReplace: pasted => {
      change(pasted, []);
      save("update");
    },
    onInsert: pasted => {
      // The selection is read from the field at the moment of pasting, and selected words are
      // replaced. Without a field the text goes to the end.
      const { selectionStart: start = text.length, selectionEnd: end = start } = editor.current ?? {};
      edit(insertText({ text, mentions }, { start, end }, pasted));
    },
  });

  const suggestions = useSuggestions({
    fetch: props.fetchSuggestions,
    offered: props.inlineSuggestions,
    onOfferDeclined: props.onResetInlineSuggestions,
    onChoose: (item, match) => {
      // Without a match the item does not complete typed words: it is a bot's offer and is sent as
      // it is. With a match it replaces the matched part, by a mention if it carries a user and
      // otherwise by its title as an emoji.
      if (!match) {
        props.onSubmitInlineSuggest(item);
      } else if (item.user) {
        edit(insertMention({ text, mentions }, match, item.user));
      } else {
        edit(insertEmoji({ text, mentions }, match, item.title));
        props.onEmojiChoose(item.title);
      }
    },
  });
  // An activeIndex below zero means that no suggestion is active, and then the field names none to
  // screen readers.
  const { items, activeIndex } = suggestions;

  const { onMoveReplyTarget } = props;
  // Gives undefined when the parent handles no reply target, so the hotkey gets no listener.
  // Otherwise the target moves first and the focus then returns to the field.
  const getReplyHotkey = (direction: "up" | "down") =>
    onMoveReplyTarget &&
    (() => {
      onMoveReplyTarget(direction);
      if (editor.current) focusManager.setFocus(editor.current);
    });
  useComposerHotkey({ name: "ReplyToPreviousMessage", own: editor, listener: getReplyHotkey("up") });
  useComposerHotkey({ name: "ReplyToNextMessage", own: editor, listener: getReplyHotkey("down") });

  const lastAttempt = useRef<object>(undefined);
  const submit = useEventCallback(() => {
    // Checked here as well as on the button, because Enter in the field calls submit directly.
    if (isSubmitDisabled) return;
    // The permission may take a while, in which Enter is pressed again: the words go once.
    const attempt = {};
    // The newest attempt replaces the one before. If Enter is pressed twice and both are allowed
    // later, the first send finds another object here and stops, and the second goes through.
    lastAttempt.current = attempt;
    const send = () => {
      if (lastAttempt.current !== attempt) return;
      // Must come before onSubmit: the chat's container reads the text from the store, and without
      // this it would send what was saved earlier.
      save("submit");
      props.onSubmit();
    };
    // A refusal keeps the words as a draft.
    props.ensureCanSendMessage(send, () => save("draft"));
  });

  // Keys go to the suggestions first, and the parent sees just those they leave, so an arrow that
  // walks through the list does not also start an edit of an earlier message.
  return (
    <div className={block()}>
      <SuggestionsPopup
        id={suggestionsId}
        items={items}
        activeIndex={activeIndex}
        small={uploadMode}
        onSelect={suggestions.choose}
        onClose={suggestions.close}
      />
      {props.quote}
      {excess > 0 && (
        <p id={errorId} className={block("error")} role="status">
          {i18n("chat.plural_message_too_long", undefined, excess)}
        </p>
      )}
      <div className={block("line")}>
        {onSelectFiles && <AttachButton onSelectFiles={onSelectFiles} imagesOnly={props.imagesOnly} />}
        <ComposeEditor
          onPasteFiles={onSelectFiles}
          ref={editor}
          text={text}
          placeholder={props.placeholder}
          disabled={stored.disabled}
          submitByEnter={props.submitByEnter}
          suggestionsId={items.length > 0 ? suggestionsId : undefined}
          activeSuggestionId={activeIndex >= 0 ? getSuggestionId(suggestionsId, activeIndex) : undefined}
          errorId={excess > 0 ? errorId : undefined}
          onChange={(next, caret, isWhole) => {
            // The new text is passed on as next, because text still holds the words of the last
            // render. Typing also declines the bot's offers, and the suggestions then follow the
            // word at the caret.
            type(next, caret, isWhole);
            props.onResetInlineSuggestions();
            props.onTyping(next);
            void suggestions.follow(next, caret);
          }}
          onCaretMove={caret => void suggestions.follow(text, caret)}
          onSubmit={submit}
          onKey={event => suggestions.onKey(event) || !!props.onKey?.(event)}
        />
        {props.renderControls?.(!text, stored.disabled)}
        <SendButton
          disabled={isSubmitDisabled}
          rateLimit={props.rateLimit}
          onSubmit={submit}
          onClockShown={props.onRateLimiterClockShown}
        />
      </div>
    </div>
  );
}
