/*
 * Renders a text field with addons, a clear button and an error message, or hands the same native
 * props to the variant with a fixed placeholder. A copy of the text in state, fed by typing,
 * clearing and the `value` prop, decides whether the clear button shows. The widths of the addons
 * are measured after the render and reach the style sheet as custom properties on the input.
 */
import { type InputHTMLAttributes, type ReactNode, type Ref, useId, useLayoutEffect, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import type { Props } from "#www/uikit/props.ts";
import { StaticPlaceholderInput } from "./static-placeholder-input.tsx";
import "./input.css";

const block = uiBlock("input");

export type InputOwnProps = Props<{
  className?: ClassMixin;
  transparent?: boolean;
  secondary?: boolean;
  /** The placeholder stays in front of the text, which grows behind it. */
  staticPlaceholder?: boolean;
  /**
   * Addons and the clear button belong to the ordinary layout; the one with a static placeholder
   * renders neither.
   */
  addonStart?: ReactNode;
  addonEnd?: ReactNode;
  clearable?: boolean;
  /**
   * A falsy value such as an empty string counts as no error.
   */
  error?: ReactNode;
  /** When given, `onChange` is not called. */
  onTextChange?: (text: string) => void;
  onClear?: () => void;
  ref?: Ref<HTMLInputElement>;
}>;

/**
 * The own props replace native attributes of the same name, so `className` takes a mixin here.
 */
export type InputProps = InputOwnProps & Omit<InputHTMLAttributes<HTMLInputElement>, keyof InputOwnProps>;

/**
 * The number 0 becomes "0" and so counts as text; only undefined is empty.
 */
const toText = (value: InputProps["value"]) => (value === undefined ? "" : String(value));

/** The room that the addons take, so that the text never runs under them. */
function useAddonPadding(addonStart: ReactNode, addonEnd: ReactNode) {
  const start = useRef<HTMLDivElement>(null);
  const end = useRef<HTMLDivElement>(null);
  const [padding, setPadding] = useState({ start: 0, end: 0 });
  // biome-ignore lint/correctness/useExhaustiveDependencies: measured again whenever an addon changes
  useLayoutEffect(() => {
    // A missing addon counts as 0 wide.
    const next = { start: start.current?.offsetWidth ?? 0, end: end.current?.offsetWidth ?? 0 };
    // Keeping the last object for equal widths lets React stop here. The end dependency can be a
    // new array on each render, so a new object every time would render and measure without end.
    setPadding(last => (last.start === next.start && last.end === next.end ? last : next));
  }, [addonStart, addonEnd]);
  // A width of 0 becomes undefined, which leaves the custom property off the element.
  const style = {
    "--ui-input-padding-start": padding.start ? `${padding.start}px` : undefined,
    "--ui-input-padding-end": padding.end ? `${padding.end}px` : undefined,
  };
  return { start, end, style };
}

export function Input(props: InputProps) {
  const {
    id,
    className,
    transparent,
    secondary,
    staticPlaceholder,
    addonStart,
    addonEnd,
    clearable,
    error,
    onTextChange,
    onChange,
    onClear,
    ref,
    style,
    ...rest
  } = props;
  const generatedId = useId();
  // The id "alias" gives "alias-error"; without an id, the generated one keeps the messages of
  // several fields apart.
  const errorId = id ? `${id}-error` : `ui-input-error-${generatedId}`;
  const element = useObjectRef(ref);
  const [text, setText] = useState(toText(props.value));
  const [lastValue, setLastValue] = useState(props.value);
  // Compares with the prop last seen and not with the text, so typing is not undone while the prop
  // stays the same. Doing it during the render keeps the clear button from being painted for an
  // old value.
  if (props.value !== lastValue) {
    setLastValue(props.value);
    setText(toText(props.value));
  }

  const clear = () => {
    if (!element.current) return;
    // Writing to the element directly does not call `onChange`, so the empty text is reported by
    // hand, before `onClear`. The parent of a controlled field must take it over from
    // `onTextChange`, or the next render puts the old value back.
    element.current.value = "";
    setText("");
    onTextChange?.("");
    onClear?.();
    // The click can move the focus to the button, which disappears with the text.
    element.current.focus();
  };
  const isClearShown = !!clearable && text !== "";
  const hasEndAddon = !!addonEnd || isClearShown;
  // The clear button is part of the dependency, so the padding is measured again when it comes or
  // goes.
  const addons = useAddonPadding(addonStart, hasEndAddon && [addonEnd, isClearShown]);

  // The order decides who wins: callers can override the two defaults before `rest`, but the
  // error's ARIA state and the change handler come after it. When there is nothing to describe,
  // the empty list becomes undefined and the attribute is left out.
  const inputProps: InputHTMLAttributes<HTMLInputElement> = {
    autoComplete: "false",
    spellCheck: false,
    ...rest,
    "aria-describedby": [rest["aria-describedby"], error && errorId].filter(Boolean).join(" ") || undefined,
    "aria-invalid": error ? true : rest["aria-invalid"],
    onChange: event => {
      setText(event.target.value);
      if (onTextChange) onTextChange(event.target.value);
      else onChange?.(event);
    },
  };
  const modifiers = { transparent, secondary, error: !!error };
  // The alert role has screen readers announce the message when it appears.
  const message = error ? (
    <div id={errorId} className={block("error")} role="alert">
      <SpriteIcon id="warning-outline" size="xs" />
      {error}
    </div>
  ) : null;

  // In this layout the class and the modifiers go to the label around the field, not to the input.
  if (staticPlaceholder) {
    return (
      <>
        <StaticPlaceholderInput
          {...inputProps}
          id={id ?? "static-placeholder-input"}
          ref={element}
          className={block({ ...modifiers, staticPlaceholder: true }).mix(className)}
        />
        {message}
      </>
    );
  }
  return (
    <>
      <div className={block("wrapper", { secondary }).mix(className)}>
        {addonStart && (
          <div ref={addons.start} className={block("addon-start")}>
            {addonStart}
          </div>
        )}
        {hasEndAddon && (
          <div ref={addons.end} className={block("addon-end")}>
            {addonEnd}
            {isClearShown && (
              <SpriteIconButton
                className={block("close")}
                iconId="close-outline"
                size="sm"
                paddingless
                design="secondary"
                hoverable
                tabIndex={-1}
                ARIALabel={i18n("common.clear")}
                data-test-tag="input-clear"
                uiLoggerScope="btn_clear"
                onClick={clear}
              />
            )}
          </div>
        )}
        <input
          {...inputProps}
          id={id}
          ref={element}
          className={block(modifiers)}
          style={{ ...style, ...addons.style } as typeof style}
        />
      </div>
      {message}
    </>
  );
}
