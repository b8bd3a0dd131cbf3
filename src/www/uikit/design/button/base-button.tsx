/*
 * Renders one element of a chosen tag with the press, focus and hover behaviour of react-aria.
 * Props are first merged with the surrounding ButtonContext, then stripped of their actions if the
 * button is pending, and only then given to the hooks. The handlers that come back are merged, the
 * key handlers are filtered by pressKeys, and the resulting state is written to data attributes
 * for styling.
 */
import {
  type AriaAttributes,
  createElement,
  type HTMLAttributes,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  type RefObject,
} from "react";
import { type AriaButtonProps, useButton } from "react-aria/useButton";
import { useFocusRing } from "react-aria/useFocusRing";
import { useHover } from "react-aria/useHover";
import { ButtonContext, useContextProps } from "react-aria-components";
import { DesignKeys } from "#www/uikit/design/props/design-keys.ts";
import { mergeProps } from "#www/uikit/design/props/merge-props.ts";
import type { Props } from "#www/uikit/props.ts";

type PressProps = Props<
  Pick<
    AriaButtonProps,
    | "onPress"
    | "onPressStart"
    | "onPressEnd"
    | "onPressChange"
    | "onPressUp"
    | "type"
    | "form"
    | "href"
    | "target"
    | "rel"
  >
>;
type ElementHandlers = Omit<HTMLAttributes<HTMLElement>, "form">;

export type BaseButtonProps = Props<{
  elementType?: "button" | "a" | "div" | "span" | "li";
  isDisabled?: boolean;
  /** Inert, and shown as busy. */
  isPending?: boolean;
  /** A toggle button that is on. */
  isChecked?: boolean;
  /**
   * Shows the pressed look from outside, in addition to a real press; a pending button ignores it.
   */
  isPressed?: boolean;
  /** Keys that press the button; no other key reaches its handlers. */
  pressKeys?: readonly string[];
  /**
   * Reaches the element only when elementType is "a".
   */
  download?: string | boolean;
  testId?: string;
  children?: ReactNode;
  ref?: Ref<HTMLElement>;
}> &
  PressProps &
  ElementHandlers;

/**
 * Serves two purposes: the default for pressKeys, and the list of keys whose native click must be
 * suppressed when pressKeys leaves them out.
 */
const defaultPressKeys: readonly string[] = [DesignKeys.Space, DesignKeys.Enter];

const pressHandlerNames = ["onPress", "onPressStart", "onPressEnd", "onPressChange", "onPressUp"] as const;
/**
 * The href is listed with the handlers so that a pending link has nowhere to navigate.
 */
const inertNames = [...pressHandlerNames, "onKeyDown", "onKeyUp", "onClick", "href"] as const;

/**
 * Works on a copy, because BaseButton still reads the unstripped props for isPressed and its other
 * settings.
 */
function withoutActions(props: BaseButtonProps): BaseButtonProps {
  const inert = { ...props };
  for (const name of inertNames) delete inert[name];
  return inert;
}

const downHandlerNames = [
  ...["onPointerDown", "onPointerUp", "onMouseDown", "onMouseUp"],
  ...["onTouchStart", "onTouchMove", "onTouchEnd", "onTouchCancel"],
] as (keyof ElementHandlers)[];
const enterHandlerNames = ["onPointerEnter", "onPointerLeave", "onMouseEnter", "onMouseLeave"] as const;

/**
 * Names missing from the props come back as undefined entries: picking onMouseDown and onMouseUp
 * from { onMouseUp: f } gives { onMouseDown: undefined, onMouseUp: f }.
 */
const pick = (props: ElementHandlers, names: readonly (keyof ElementHandlers)[]) =>
  Object.fromEntries(names.map(name => [name, props[name]]));

type KeyHandler = ((event: KeyboardEvent<HTMLElement>) => void) | undefined;

/** Every pressable control of the design system: one element whose state shows in its data attributes. */
export function BaseButton(ownProps: BaseButtonProps) {
  const { ref: ownRef = null, ...own } = ownProps;
  const [merged, ref] = useContextProps(own as object, ownRef as Ref<HTMLButtonElement>, ButtonContext);
  const given = merged as BaseButtonProps;
  const { elementType = "button", isDisabled = false, isPending = false, isChecked = false } = given;
  const { pressKeys = defaultPressKeys, testId = "pav-button", tabIndex, download, title } = given;
  const props = isPending ? withoutActions(given) : given;

  const { buttonProps, isPressed } = useButton(
    { ...(props as AriaButtonProps), elementType, isDisabled },
    ref as RefObject<HTMLButtonElement | null>,
  );
  const { focusProps, isFocused, isFocusVisible } = useFocusRing();
  const { hoverProps, isHovered } = useHover({ isDisabled: isDisabled || isPending });
  const behaviour = mergeProps(
    focusProps,
    buttonProps,
    pick(props, downHandlerNames),
    pick(props, enterHandlerNames),
    hoverProps,
  ) as HTMLAttributes<HTMLElement> & { type?: string };

  // Accepts either spelling of a key: the space bar reports key " " and code "Space", so a caller
  // may list whichever it prefers.
  const isPressKey = (event: KeyboardEvent) => pressKeys.includes(event.key) || pressKeys.includes(event.code);
  // With pressKeys ["Enter"], Enter reaches the handler, Space is swallowed, and a key in neither
  // list, such as Tab, keeps its browser default. Without a handler the result is undefined.
  const onlyPressKeys = (handler: KeyHandler): KeyHandler =>
    handler &&
    (event => {
      if (isPressKey(event)) handler(event);
      // Left to itself, a native button would still be clicked by it.
      else if (defaultPressKeys.includes(event.key)) event.preventDefault();
    });

  const role = props.role ?? (elementType === "a" ? "link" : "button");
  // A native button given another role is forced to type "button": with role "tab" and type
  // "submit" it will not submit its form.
  const nativeType = role === "button" || elementType !== "button" ? behaviour.type : "button";
  const ariaDisabled: AriaAttributes["aria-disabled"] = isPending
    ? true
    : (props["aria-disabled"] ?? behaviour["aria-disabled"]);
  // Whatever follows the spread overrides the hooks' values. A pending submit button becomes type
  // "button", so a click cannot send the form. The "|| undefined" matters because React would
  // write data-pressed="false" for false, and a selector on the attribute's presence would still
  // match.
  return createElement(
    elementType,
    {
      ...behaviour,
      ref,
      title,
      role,
      type: isPending && nativeType === "submit" ? "button" : nativeType,
      download: elementType === "a" ? download : undefined,
      className: props.className,
      style: props.style,
      tabIndex: tabIndex ?? behaviour.tabIndex,
      onKeyDown: onlyPressKeys(behaviour.onKeyDown),
      onKeyUp: onlyPressKeys(behaviour.onKeyUp),
      "aria-pressed": role === "button" && isChecked ? true : undefined,
      "aria-checked": props["aria-checked"],
      "aria-disabled": ariaDisabled,
      "data-disabled": isDisabled || undefined,
      "data-pressed": ((given.isPressed || isPressed) && !isPending) || undefined,
      "data-hovered": isHovered || undefined,
      "data-focused": isFocused || undefined,
      "data-focus-visible": isFocusVisible || undefined,
      "data-checked": isChecked || undefined,
      "data-pending": isPending || undefined,
      "data-testid": testId,
    },
    props.children,
  );
}
BaseButton.displayName = "BaseButton";
