/*
 * Draws a native button with the kit's looks and sends its presses through Pressable. The kit's
 * own props become class modifiers or content, and the remaining native attributes go to the
 * button element.
 */
import type { ButtonHTMLAttributes, ReactNode, Ref } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import type { SpinnerSize } from "#www/uikit/kit/loader/spinner.tsx";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./button.css";

const block = uiBlock("button");

type OwnProps = Props<{
  text?: ReactNode;
  primary?: boolean;
  expanded?: boolean;
  expandedVertically?: boolean;
  withoutBackground?: boolean;
  inverted?: boolean;
  multiline?: boolean;
  view?: "danger" | "secondary" | (string & {});
  width?: string;
  /**
   * Defaults to "button", whereas a native button without a type submits the form around it. A
   * submit button has to say so.
   */
  type?: "button" | "submit" | "reset";
  className?: ClassMixin;
  onClick?: PressHandler;
  uiLoggerScope?: string;
  loading?: boolean;
  spinnerSize?: SpinnerSize;
  dangerouslySetInnerHTML?: { __html: string };
  /**
   * The ref is not picked out below; it reaches the button element with the rest props.
   */
  ref?: Ref<HTMLButtonElement>;
}>;

/**
 * Own props replace native ones of the same name, so `onClick` is a PressHandler here. `children`
 * is excluded because the content comes from `text` or from markup, and markup wins when both are
 * given.
 */
export type ButtonProps = OwnProps & Omit<ButtonHTMLAttributes<HTMLButtonElement>, keyof OwnProps | "children">;

export function Button({
  text,
  primary,
  expanded,
  expandedVertically,
  withoutBackground,
  inverted,
  multiline,
  view,
  width,
  type = "button",
  className,
  onClick,
  uiLoggerScope,
  loading,
  spinnerSize = "xxs",
  dangerouslySetInnerHTML,
  ...rest
}: ButtonProps) {
  const classText = block({
    primary,
    expanded,
    "expanded-vertically": expandedVertically,
    "without-background": withoutBackground,
    inverted,
    multiline,
    view,
    width,
  }).mix(className);
  // The label stays in the tree while loading and the spinner is added after it. `loading` does
  // not set `disabled`; a caller who wants that has to pass it too.
  const label = block("text", { loading });
  return (
    <Pressable onPress={onClick} uiLoggerScope={uiLoggerScope}>
      <button {...rest} type={type} className={classText} aria-busy={loading || undefined}>
        {dangerouslySetInnerHTML ? (
          // biome-ignore lint/security/noDangerouslySetInnerHtml: the caller hands over sanitised markup
          <span className={label} dangerouslySetInnerHTML={dangerouslySetInnerHTML} />
        ) : (
          <span className={label}>{text}</span>
        )}
        {loading && (
          <span className={block("loader-wrapper")}>
            <Loader visible transparent size={spinnerSize} />
          </span>
        )}
      </button>
    </Pressable>
  );
}
