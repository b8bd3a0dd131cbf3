/*
 * Adds press, menu, touch and key handling to a single child element by cloning it. Pressable
 * wraps the handlers for logging and hands them to PressableCore, which routes click, context
 * menu, touch and keydown to them. A key press comes back as a click on the element, so it takes
 * the click path, while a menu opened by key has its handler called directly. The nearest
 * PressableContextProvider is told of a click before the control's own handler runs.
 */
import {
  cloneElement,
  createContext,
  type HTMLAttributes,
  type KeyboardEvent,
  type MouseEvent,
  type ReactElement,
  type ReactNode,
  type SyntheticEvent,
  useContext,
} from "react";
import { hitClick, type UiHit, type UiLoggerName, useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { Props } from "#www/uikit/props.ts";
import { isKeyboardNavigationMode } from "#www/uikit/services/focus/keyboard-navigation-mode.ts";
import { handleKeyboardPress } from "./keyboard-press.ts";
import { useTouchPress } from "./use-touch-press.ts";
import "./pressable.css";

const block = uiBlock("pressable");

export type PressHandler = (event: MouseEvent<HTMLElement>) => void;

interface PressableContextValue {
  onPress?: (() => void) | undefined;
}

const PressableContext = createContext<PressableContextValue>({});

/** Hears of every press inside it, before the pressed control does. */
export const PressableContextProvider = ({ onPress, children }: PressableContextValue & { children: ReactNode }) => (
  <PressableContext value={{ onPress }}>{children}</PressableContext>
);

type Pressed = ReactElement<HTMLAttributes<HTMLElement>>;

export type PressableHandlers = Props<{
  onPress?: PressHandler;
  onMenu?: PressHandler;
  onKeyboardMenu?: PressHandler;
  /** False leaves the event to go on as it came. */
  shouldStopEvent?: (event: SyntheticEvent) => boolean;
}>;

export function PressableCore({ children, ...props }: PressableHandlers & { children: Pressed }) {
  const { onPress: onAnyPress } = useContext(PressableContext);

  // Without a handler the event is left untouched, so an outer element can still act on it.
  // Otherwise it is consumed before the handler runs, unless shouldStopEvent returns exactly
  // false; undefined counts as consent.
  const handleAction = (handler: PressHandler | undefined, event: SyntheticEvent | Event) => {
    if (!handler) return;
    if (props.shouldStopEvent?.(event as SyntheticEvent) !== false) {
      // Touch events that belong to a scroll already under way can't be cancelled.
      if (event.cancelable) event.preventDefault();
      event.stopPropagation();
    }
    handler(event as MouseEvent<HTMLElement>);
  };
  const touchHandlers = useTouchPress({
    onPress: event => handleAction(props.onPress, event),
    onMenu: event => handleAction(props.onMenu, event),
  });

  const handleClick = (event: MouseEvent) => {
    onAnyPress?.();
    handleAction(props.onPress, event);
  };
  const handleContextMenu = (event: MouseEvent) => {
    const { target } = event;
    const opensPopup = target instanceof Element && !!target.getAttribute("aria-haspopup");
    // With no menu handler, a context menu event on a popup opener counts as a press, but only in
    // keyboard navigation mode.
    if (props.onMenu) handleAction(props.onMenu, event);
    else if (isKeyboardNavigationMode() && opensPopup) handleAction(props.onPress, event);
  };

  // The cloned props replace the child's own handlers of the same names; only className is merged.
  return cloneElement(children, {
    ...touchHandlers,
    onClick: handleClick,
    onContextMenu: handleContextMenu,
    onKeyDown: (event: KeyboardEvent) =>
      handleKeyboardPress(event, props.onMenu, props.onKeyboardMenu ?? props.onPress),
    className: block.mix(children.props.className),
  });
}

export type PressableProps = PressableHandlers & Props<{ uiLoggerScope?: UiLoggerName; children?: Pressed }>;

/**
 * A control without a name reports no menu opening.
 */
const hitMenu = (hit: UiHit, _event: object, name: unknown) => {
  if (name) hit("menu");
};

/** Makes its only child a control: click, tap, right click and keys reach the same handlers. */
export function Pressable({ uiLoggerScope, onPress, onMenu, onKeyboardMenu, children, ...rest }: PressableProps) {
  // The hook has to run before the early return, so that the order of hooks stays the same.
  const { createProxyHandler } = useUiLogger(uiLoggerScope);
  if (!children) return null;
  return (
    <PressableCore
      onPress={createProxyHandler(onPress, hitClick)}
      onMenu={createProxyHandler(onMenu, hitMenu)}
      onKeyboardMenu={createProxyHandler(onKeyboardMenu, hitMenu)}
      {...rest}
    >
      {children}
    </PressableCore>
  );
}

/** Avatars and the like are controls only when they can be pressed, named and reported. */
export const isLoggableClickProps = (props: object) =>
  "onClick" in props && "uiLoggerScope" in props && "ARIALabel" in props;
