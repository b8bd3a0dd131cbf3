/*
 * Draws a button as a div with an icon, text, a badge and a hot key hint, and wraps it in
 * Pressable when there is an `onClick`. ARIA props are split from plain attributes before both
 * reach the div. Importing the module also registers two custom properties for narrow rows with
 * cssPropsHolder.
 */
import type { HTMLAttributes, ReactNode } from "react";
import { useEffect, useRef } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { type AriaProps, splitAriaProps } from "#www/uikit/kit/aria-props.ts";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import type { Props } from "#www/uikit/props.ts";
import { isKeyboardNavigationMode } from "#www/uikit/services/focus/keyboard-navigation-mode.ts";
import { cssPropsHolder } from "#www/uikit/services/layout/css-props-holder.ts";
import "./icon-button.css";

const block = uiBlock("icon-button");

// In a row that has become too narrow the buttons keep their icons only.
cssPropsHolder.add(
  ["--ui-icon-button-responsive-children-display", "none"],
  ["--ui-icon-button-with-text-border-radius", "var(--ui-icon-button-border-radius)"],
);

type OwnProps = Props<{
  icon?: ReactNode;
  children?: ReactNode;
  childrenClassName?: ClassMixin;
  className?: ClassMixin;
  onClick?: PressHandler;
  onMenu?: PressHandler;
  uiLoggerScope?: string;
  /**
   * Affects the looks only: it keeps a button without `onClick` from being marked inactive, for
   * example when an element around it handles the press.
   */
  clickable?: boolean;
  disabled?: boolean;
  design?: string;
  hoverable?: boolean;
  hidden?: boolean;
  vertical?: boolean;
  fullwidth?: boolean;
  highlighted?: boolean;
  focused?: boolean;
  withNegativeMargin?: boolean;
  badge?: ReactNode;
  badgePosition?: string;
  smallText?: boolean;
  notResponsive?: boolean;
  disableChildrenMargin?: boolean;
  renderSuggestHotKey?: () => ReactNode;
  setFocusOnMount?: boolean;
  /**
   * The default of -1 keeps the button out of the tab order but lets code focus it, which
   * `setFocusOnMount` relies on, since a plain div takes no focus. Pass 0 for a tab stop.
   */
  tabIndex?: number;
  size?: string;
  rtlSupport?: boolean;
}>;

export type IconButtonProps = OwnProps & AriaProps & Omit<HTMLAttributes<HTMLDivElement>, keyof OwnProps>;

export function IconButton({
  icon,
  children,
  childrenClassName,
  className,
  onClick,
  onMenu,
  uiLoggerScope,
  clickable,
  disabled,
  design,
  hoverable,
  hidden,
  vertical,
  fullwidth,
  highlighted,
  focused,
  withNegativeMargin,
  badge,
  badgePosition,
  smallText,
  notResponsive,
  disableChildrenMargin,
  renderSuggestHotKey,
  setFocusOnMount,
  tabIndex = -1,
  size: _size,
  rtlSupport: _rtlSupport,
  ...rest
}: IconButtonProps) {
  const ref = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the wish counts when the button appears, not later
  useEffect(() => {
    // Outside keyboard navigation the focus stays where it is.
    if (setFocusOnMount && isKeyboardNavigationMode()) ref.current?.focus();
  }, []);

  const classText = block({
    disabled,
    design,
    hoverable,
    hidden,
    vertical,
    fullwidth,
    highlighted,
    focused,
    inactive: !clickable && !onClick,
    text: typeof children === "string",
    "with-negative-margin": withNegativeMargin,
  }).mix(className);
  // The margins set the text apart from an icon beside it, so they are dropped without an icon and
  // in a vertical button, where the icon is not at its side.
  const childrenClass = block("children", {
    small: smallText,
    responsive: !notResponsive,
    margins: !!icon && !disableChildrenMargin && !vertical,
  }).mix(childrenClassName);

  // A role from the caller wins over "button", but `ARIADisabled` comes after the spread and so
  // follows `disabled` alone.
  const [aria, attributes] = splitAriaProps({
    ...rest,
    ARIARole: rest.ARIARole ?? "button",
    ARIADisabled: disabled,
  });
  // The children are compared with undefined and null instead of tested for truth, so a count of 0
  // still gets its span. Ref, class and tab index come last, so the plain attributes cannot
  // replace them.
  const button = (
    <div hidden={rest.ARIAHidden} {...aria} {...attributes} ref={ref} className={classText} tabIndex={tabIndex}>
      {icon}
      {children !== undefined && children !== null && <span className={childrenClass}>{children}</span>}
      {badge && <span className={block("badge", { position: badgePosition })}>{badge}</span>}
      {renderSuggestHotKey?.()}
    </div>
  );
  // The wrapper depends on `onClick` and not on `disabled`: a disabled button only loses its press
  // handler. The tree keeps its shape when `disabled` changes, so the div is not mounted anew and
  // does not lose focus that way. `onMenu` needs an `onClick` to be passed on, and is still passed
  // while disabled.
  if (!onClick) return button;
  return (
    <Pressable onPress={disabled ? undefined : onClick} onMenu={onMenu} uiLoggerScope={uiLoggerScope}>
      {button}
    </Pressable>
  );
}
