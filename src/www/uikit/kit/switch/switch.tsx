/*
 * Renders an on/off control in one of two forms, chosen by a flag on each render. Both take the
 * same props, are controlled through checked, with undefined read as off, and are disabled while
 * loading.
 */
import type { InputHTMLAttributes, MouseEvent, Ref } from "react";
import { isPavonaTumblerEnabled } from "#www/foundations/flags/static-flags.ts";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { Tumbler } from "#www/uikit/design/tumbler/tumbler.tsx";
import { Spinner } from "#www/uikit/kit/loader/spinner.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./switch.css";

const block = uiBlock("switch");

type OwnProps = Props<{
  checked?: boolean;
  disabled?: boolean;
  /** When given at all, there is room for a spinner. */
  loading?: boolean;
  mainSize?: "s" | "m";
  className?: ClassMixin;
  ref?: Ref<HTMLInputElement>;
}>;

/**
 * Own props win over the input's attributes of the same name; type is fixed and size gives way to
 * mainSize.
 */
export type SwitchProps = OwnProps & Omit<InputHTMLAttributes<HTMLInputElement>, keyof OwnProps | "type" | "size">;

/**
 * Hands over only the props listed, so another input attribute has to be added here to reach
 * Tumbler. Any mainSize but "s" becomes md.
 */
const TumblerSwitch = ({ loading, mainSize, disabled, checked, className, ref, ...rest }: SwitchProps) => (
  <Tumbler
    size={mainSize === "s" ? "sm" : "md"}
    disabled={loading || disabled}
    checked={!!checked}
    id={rest.id}
    name={rest.name}
    tabIndex={rest.tabIndex}
    className={String(className || "")}
    controlRef={ref}
    onChange={rest.onChange}
    onClick={rest.onClick as (event: MouseEvent<HTMLElement>) => void}
    aria-label={rest["aria-label"]}
    aria-labelledby={rest["aria-labelledby"]}
    aria-describedby={rest["aria-describedby"]}
  />
);

/**
 * Spreads the rest, ref included, onto the input first, so the fixed attributes after it can't be
 * overridden. With checked but no onChange the input is readOnly, which is what React asks of a
 * controlled input without a handler.
 */
const OwnSwitch = ({ checked, disabled, loading, mainSize = "m", className, ...rest }: SwitchProps) => (
  <label className={block({ size: mainSize }).mix(className)}>
    <input
      {...rest}
      type="checkbox"
      role="switch"
      aria-checked={!!checked}
      className={block("control")}
      autoComplete="off"
      checked={!!checked}
      disabled={disabled || loading}
      readOnly={checked !== undefined && !rest.onChange}
    />
    <span className={block("viewbox", { loading })}>
      {loading !== undefined && (
        <span className={block("spinner-wrapper")}>
          <Spinner className={block("spinner")} visible={loading} size="xxs" />
        </span>
      )}
    </span>
  </label>
);

/** The on/off control. */
export const Switch = (props: SwitchProps) =>
  isPavonaTumblerEnabled() ? <TumblerSwitch {...props} /> : <OwnSwitch {...props} />;
