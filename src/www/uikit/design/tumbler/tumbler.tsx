/*
 * Draws an on/off switch around a visually hidden check box with the role of a switch. Keys, side
 * texts and the control all lead to a click on that input, so its change event is the one way out,
 * and the place where a disabled switch stops. The state belongs to the owner: checked comes in,
 * onChange proposes the new value, and nothing changes until the owner passes it back. Properties
 * may also come from TumblerContext, merged before anything is read.
 */
import type { ChangeEvent, HTMLAttributes, KeyboardEvent, MouseEvent, ReactNode, Ref } from "react";
import { useContext, useId } from "react";
import { useFocusRing } from "react-aria/useFocusRing";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import { DesignKeys } from "#www/uikit/design/props/design-keys.ts";
import { mergeProps } from "#www/uikit/design/props/merge-props.ts";
import { createNamedContext } from "#www/uikit/design/props/named-context.ts";
import { srOnlyBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import "./tumbler.css";

const block = cn("Tumbler");

/**
 * The root span, the control and the input share this one list: innerRef, id and className go to
 * the span, onClick and onKeyDown to the control's label, and controlRef, name and the ARIA names
 * to the input.
 */
type OwnProps = Props<{
  checked?: boolean;
  /** The target's `checked` is the new state. */
  onChange?: (event: ChangeEvent<HTMLInputElement>) => void;
  disabled?: boolean;
  labelBefore?: ReactNode;
  labelAfter?: ReactNode;
  size?: "sm" | "md" | "lg";
  id?: string;
  name?: string;
  required?: boolean;
  tabIndex?: number;
  autoFocus?: boolean;
  onClick?: (event: MouseEvent<HTMLElement>) => void;
  onKeyDown?: (event: KeyboardEvent<HTMLElement>) => void;
  innerRef?: Ref<HTMLSpanElement>;
  controlRef?: Ref<HTMLInputElement>;
  className?: string;
  testId?: string;
  "aria-label"?: string;
  "aria-labelledby"?: string;
  "aria-describedby"?: string;
}>;

/**
 * Own names replace the span's attributes, since onChange, for one, speaks of the input here.
 */
export type TumblerProps = OwnProps & Omit<HTMLAttributes<HTMLSpanElement>, keyof OwnProps>;

/** Gives a switch inside it its properties; the switch's own win. */
export const TumblerContext = createNamedContext<TumblerProps>("TumblerContext");

/**
 * Arrows name a state and not a change: these ask for on, the next list for off, and only the
 * toggle keys turn either into the other.
 */
const onKeys: readonly string[] = [DesignKeys.ArrowUp, DesignKeys.ArrowRight];
const offKeys: readonly string[] = [DesignKeys.ArrowDown, DesignKeys.ArrowLeft];
const toggleKeys: readonly string[] = [DesignKeys.Space, DesignKeys.Enter];

/** The on/off switch: a check box that its label draws. */
export function Tumbler(ownProps: TumblerProps) {
  const {
    checked = false,
    onChange,
    disabled = false,
    labelBefore,
    labelAfter,
    size = "lg",
    id,
    name,
    required,
    tabIndex,
    autoFocus,
    onClick,
    onKeyDown,
    innerRef,
    controlRef,
    className,
    testId = "pav-tumbler",
    "aria-label": label,
    "aria-labelledby": labelledBy,
    "aria-describedby": describedBy,
    ...root
  }: TumblerProps = mergeProps(useContext(TumblerContext), ownProps);
  const generatedId = useId();
  // Ids of the parts derive from this one, so it must be unique in the page. With id "s1" the
  // input is "control-s1" and the text before it "before-label-s1".
  const ownId = id ?? generatedId;
  const controlId = `control-${ownId}`;
  // The key handler needs the input at hand whether or not the owner passes a controlRef.
  const input = useObjectRef(controlRef);
  // The input is hidden from sight, so its focus ring has to be drawn on the control; the flag is
  // handed to the label for that.
  const { focusProps, isFocusVisible } = useFocusRing({ autoFocus: !!autoFocus });

  const handleKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const { key } = event;
    const isToggle = toggleKeys.includes(key);
    if (isToggle || onKeys.includes(key) || offKeys.includes(key)) {
      // Keeps the browser from adding its own answer to a key handled here, such as scrolling on
      // an arrow. It also runs for an arrow that asks for the present state.
      event.preventDefault();
      // Going through a real click makes the browser flip the input and fire the same change event
      // as a pointer does. When checked is true only Down and Left pass, when false only Up and
      // Right; Space and Enter pass in both cases.
      if (isToggle || (checked ? offKeys : onKeys).includes(key)) input.current?.click();
    }
    // The owner's handler comes last, so its preventDefault cannot stop the switch, and for
    // handled keys it finds the default prevented already.
    onKeyDown?.(event);
  };
  const sideLabel = (side: "before" | "after", text: ReactNode) => {
    // With both texts, the one that tells the present state does nothing.
    const isCurrent = !!labelBefore && !!labelAfter && checked === (side === "after");
    // The text reaches the input through htmlFor, so without that attribute a click on it has no
    // effect. When off, checked === (side === "after") is true for "before" and false for "after".
    // A lone text is never current and switches both ways.
    return (
      <label
        id={`${side}-label-${ownId}`}
        htmlFor={isCurrent ? undefined : controlId}
        className={block("Label")}
        aria-hidden="true"
        aria-disabled={isCurrent || undefined}
      >
        {text}
      </label>
    );
  };

  return (
    <span
      {...root}
      ref={innerRef}
      id={ownId}
      className={block({ size }, className)}
      data-testid={testId}
      data-disabled={disabled || undefined}
    >
      {labelBefore && sideLabel("before", labelBefore)}
      <label
        id={`${controlId}-label`}
        className={block("Control", { selected: checked })}
        data-focus-visible={isFocusVisible || undefined}
        onKeyDown={handleKeyDown}
        onClick={onClick}
      >
        <input
          {...focusProps}
          ref={input}
          id={controlId}
          type="checkbox"
          role="switch"
          aria-checked={checked}
          className={srOnlyBlock()}
          name={name}
          checked={checked}
          value={String(checked)}
          autoComplete="off"
          // biome-ignore lint/a11y/noAutofocus: the owner asks for it
          autoFocus={autoFocus}
          required={required}
          tabIndex={disabled ? -1 : tabIndex}
          aria-label={label}
          aria-labelledby={labelledBy}
          aria-describedby={describedBy}
          aria-disabled={disabled || undefined}
          onChange={event => {
            // The input is not natively disabled, so clicks still arrive. Dropping the event
            // leaves checked as it was, and React sets the box back to it.
            if (!disabled) onChange?.(event);
          }}
        />
      </label>
      {labelAfter && sideLabel("after", labelAfter)}
    </span>
  );
}
Tumbler.displayName = "Tumbler";
