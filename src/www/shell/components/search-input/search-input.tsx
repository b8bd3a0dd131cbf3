/*
 * Draws a search field with its match count, spinner, clear button and optional addons. The text
 * lives in useSearchTerm, which receives all the props; typing, Escape and the clear button change
 * it through changeTerm, which also reports it and schedules the fetch. The loader flag passes
 * through useSteadyFlag, and the delayed value decides when the clear button gives way to the
 * spinner.
 */
import type { FocusEventHandler, KeyboardEvent, KeyboardEventHandler, ReactNode, RefObject } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { Spinner } from "#www/uikit/kit/loader/spinner.tsx";
import { type SearchTermOptions, useSearchTerm } from "./use-search-term.ts";
import { useSteadyFlag } from "./use-steady-flag.ts";
import "./search-input.css";

const block = appBlock("search-input");

export interface SearchInputProps extends SearchTermOptions {
  onFocus?: FocusEventHandler<HTMLInputElement> | undefined;
  onBlur?: FocusEventHandler<HTMLInputElement> | undefined;
  onClick?: (() => void) | undefined;
  onCancel?: (() => void) | undefined;
  onKeyDown?: KeyboardEventHandler<HTMLInputElement> | undefined;
  /**
   * Shown only while there is a term and all is above zero; a missing current counts as 0.
   */
  count?: { current?: number | undefined; all: number } | undefined;
  placeholder?: string | undefined;
  tabIndex?: number | undefined;
  inputRef?: RefObject<HTMLInputElement | null> | undefined;
  className?: ClassMixin;
  showCancel?: boolean | undefined;
  showLoader?: boolean | undefined;
  clearAsText?: boolean | undefined;
  secondary?: boolean | undefined;
  addonStart?: ReactNode;
  addonEnd?: ReactNode;
  /**
   * The end addon normally gives way to the clear button; this keeps both.
   */
  showAddonEndWithClear?: boolean | undefined;
  testTag?: string | undefined;
}

export function SearchInput(props: SearchInputProps) {
  const { count, placeholder = i18n("common.search"), showLoader = false, clearAsText, secondary } = props;
  const [term, changeTerm] = useSearchTerm(props);
  // A load of 150 ms ends before the 200 ms delay and never hides the clear button; after a longer
  // one the button comes back 500 ms after the flag falls.
  const isBusy = useSteadyFlag(showLoader);
  const hasClear = !isBusy && (props.showCancel || term !== "");

  const handleKeyDown = (event: KeyboardEvent<HTMLInputElement>) => {
    // Escape is taken only when there is text to clear. With an empty field, or while an input
    // method is composing, it goes to the caller's handler like other keys.
    if (event.key !== "Escape" || !term || event.nativeEvent.isComposing) {
      props.onKeyDown?.(event);
      return;
    }
    event.preventDefault();
    // Whoever is above would close something of its own.
    event.stopPropagation();
    changeTerm("");
  };
  // Unlike Escape, the button also calls onCancel, and does so before the text changes. With
  // showCancel it can be pressed on an empty field, and onFetch still gets an empty string then.
  const clear = () => {
    props.onCancel?.();
    changeTerm("");
  };
  return (
    <label className={block({ secondary, "with-divider": secondary && term !== "" }).mix(props.className)}>
      {props.addonStart}
      <input
        ref={props.inputRef}
        className={block("control")}
        type="search"
        autoComplete="off"
        spellCheck={false}
        value={term}
        placeholder={placeholder}
        aria-label={placeholder}
        tabIndex={props.tabIndex ?? 0}
        data-test-tag={props.testTag}
        onChange={event => changeTerm(event.target.value)}
        onKeyDown={handleKeyDown}
        onFocus={props.onFocus}
        onBlur={props.onBlur}
        onClick={props.onClick}
      />
      {term !== "" && count && count.all > 0 && (
        <span className={block("count")}>
          {i18n("common.search_count", { index: count.current ?? 0, total: count.all })}
        </span>
      )}
      {isBusy && showLoader && <Spinner size="xs" />}
      {hasClear && (
        <SpriteIconButton
          iconId={clearAsText ? null : "close-outline"}
          size="sm"
          design="secondary"
          hoverable
          paddingless
          className={block("clear")}
          ARIALabel={i18n("common.clear")}
          uiLoggerScope="btn_clear"
          onClick={clear}
        >
          {clearAsText && i18n("common.clear")}
        </SpriteIconButton>
      )}
      {(!hasClear || props.showAddonEndWithClear) && props.addonEnd}
    </label>
  );
}
