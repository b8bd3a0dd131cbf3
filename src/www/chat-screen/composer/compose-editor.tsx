import type { ClipboardEvent, KeyboardEvent, Ref } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { AutofocusPriority } from "#www/uikit/services/focus/autofocus.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { namePastedFile } from "./attach-files.ts";
import "./compose-editor.css";

const block = appBlock("compose");

export interface ComposeEditorProps {
  readonly text: string;
  readonly placeholder?: string | undefined;
  readonly disabled?: boolean | undefined;
  /** Enter sends and makes a line with Control or Command; otherwise it is the other way round. */
  readonly submitByEnter: boolean;
  /** Words that are pasted, undone or redone come as a whole. */
  readonly onChange: (text: string, caret: number, isWhole: boolean) => void;
  readonly onSubmit: () => void;
  /** The key is taken when it answers true. */
  readonly onKey?: ((event: KeyboardEvent<HTMLTextAreaElement>) => boolean) | undefined;
  /** The caret moved without a change of the text. */
  readonly onCaretMove?: ((caret: number) => void) | undefined;
  /** The list of suggestions while it is open, and the one that Enter would take. */
  readonly suggestionsId?: string | undefined;
  readonly activeSuggestionId?: string | undefined;
  /** What is wrong with the text. */
  readonly errorId?: string | undefined;
  readonly onPasteFiles?: ((files: File[]) => void) | undefined;
  readonly ref?: Ref<HTMLTextAreaElement>;
}

const wholeInput = /^history|^insertFrom(Paste|Drop)$/;

/** The field where a message is written: markup is typed by hand. */
export function ComposeEditor(props: ComposeEditorProps) {
  const { text, placeholder = i18n("chat.write_msg"), disabled, submitByEnter, ref } = props;
  const getTabIndex = useGetTabIndex();

  const onKeyDown = (event: KeyboardEvent<HTMLTextAreaElement>) => {
    // Enter that ends the choice of an input method belongs to it.
    if (event.nativeEvent.isComposing) return;
    if (props.onKey?.(event)) {
      event.preventDefault();
      event.stopPropagation();
      return;
    }
    if (event.key !== "Enter") return;
    const hasModifier = event.ctrlKey || event.metaKey;
    if (submitByEnter ? event.shiftKey || event.altKey : !hasModifier) return;
    event.preventDefault();
    // The field itself makes no line of it.
    if (submitByEnter && hasModifier) document.execCommand("insertText", false, "\n");
    else props.onSubmit();
  };
  const onPaste = (event: ClipboardEvent<HTMLTextAreaElement>) => {
    const { files: pasted, types } = event.clipboardData;
    const files = [...pasted];
    // Office programs add a picture of the text that they copy.
    const isText = types.includes("text/plain") && types.includes("text/html");
    if (files.length === 0 || isText || !props.onPasteFiles) return;
    event.preventDefault();
    props.onPasteFiles(files.map(namePastedFile));
  };

  return (
    <textarea
      ref={ref}
      className={block("editor")}
      rows={1}
      dir="auto"
      value={text}
      placeholder={placeholder}
      aria-label={i18n("common.message")}
      disabled={disabled}
      aria-autocomplete="list"
      aria-controls={props.suggestionsId}
      aria-activedescendant={props.activeSuggestionId}
      aria-invalid={props.errorId !== undefined}
      aria-describedby={props.errorId}
      tabIndex={getTabIndex(TabIndexSlot.MESSAGE_INPUT)}
      data-autofocus-priority={AutofocusPriority.HIGH}
      onChange={({ target, nativeEvent }) => {
        const isWhole = nativeEvent instanceof InputEvent && wholeInput.test(nativeEvent.inputType);
        props.onChange(target.value, target.selectionStart, isWhole);
      }}
      onSelect={({ currentTarget }) => props.onCaretMove?.(currentTarget.selectionEnd)}
      onKeyDown={onKeyDown}
      onPaste={onPaste}
    />
  );
}
