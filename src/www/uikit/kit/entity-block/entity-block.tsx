/*
 * Draws a generic row with optional add-ons around its details, and wraps it in Pressable only
 * when `onPress` is given. The same row can serve as the label of a control or as a drag source,
 * so attributes from several places meet on one element. Key presses go through the UI logger's
 * proxy handler, while pointer events are passed straight on.
 */
import type { CSSProperties, HTMLAttributes, KeyboardEvent, PointerEvent, ReactNode, Ref } from "react";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { type AriaProps, rowAriaAttributes } from "#www/uikit/kit/aria-props.ts";
import { Pressable, type PressableHandlers } from "#www/uikit/kit/pressable/pressable.tsx";
import type { Props } from "#www/uikit/props.ts";
import "./entity-block.css";

const block = uiBlock("entity-block");

export type PaddingName = "xs" | "s" | "m" | "l";
type DragProps = HTMLAttributes<HTMLElement>;

export type EntityBlockProps = Props<{
  children?: ReactNode;
  leftAddon?: ReactNode;
  rightAddon?: ReactNode;
  rightAddonMaxWidthConstraint?: boolean;
  startPadding?: PaddingName;
  endPadding?: PaddingName;
  contentStartPadding?: PaddingName;
  contentEndPadding?: PaddingName;
  detailsDirection?: "row" | "column";
  fullHeight?: boolean;
  contentNotSquash?: boolean;
  hideOverflow?: boolean;
  height?: CSSProperties["height"];
  style?: CSSProperties;
  /**
   * When left out, it follows from `labelFor` or `onPress`. An explicit false removes the modifier
   * but leaves `onPress` working.
   */
  pressable?: boolean;
  /** The row is the label of this control. */
  labelFor?: string;
  onKeyDown?: (event: KeyboardEvent<HTMLElement>) => void;
  onPointerDown?: (event: PointerEvent<HTMLElement>) => void;
  uiLoggerScope?: string;
  draggableProps?: DragProps;
  /**
   * Null is accepted, since spreading null adds no attributes.
   */
  dragHandleProps?: DragProps | null;
  forwardedRef?: Ref<HTMLElement>;
  tabIndex?: number;
  testTag?: string;
  testData?: string;
  className?: ClassMixin;
}> &
  PressableHandlers &
  AriaProps;

/**
 * Numbers count as text too, so 0 gives true, while an array such as ["a", 1] gives false.
 */
const isPlainText = (children: ReactNode) => typeof children === "string" || typeof children === "number";

/** The generic row: an addon, details, an addon. */
export function EntityBlock(props: EntityBlockProps) {
  const { children, leftAddon, rightAddon, labelFor, onPress, uiLoggerScope, draggableProps } = props;
  const { createProxyHandler } = useUiLogger(uiLoggerScope);
  const { fullHeight, contentNotSquash } = props;
  // A label element hands clicks on the row to the control with this id, so such a row works
  // without an `onPress` of its own.
  const Row = labelFor ? "label" : "div";
  const className = block({
    "start-padding": props.startPadding,
    "end-padding": props.endPadding,
    "hide-overflow": props.hideOverflow,
    pressable: props.pressable ?? !!(labelFor || onPress),
  }).mix(props.className);

  // Later attributes win: the handle's props over the draggable ones, ARIA over both, and the
  // named attributes last. Those are written even when undefined, so a `tabIndex` or `onKeyDown`
  // inside the drag props does not get through. The style is merged by hand to keep the one in
  // `draggableProps`; with a height of 40 and a `style` height of 50, the row gets 50.
  const row = (
    <Row
      {...draggableProps}
      {...props.dragHandleProps}
      {...rowAriaAttributes(props)}
      ref={props.forwardedRef as Ref<HTMLDivElement & HTMLLabelElement>}
      htmlFor={labelFor}
      className={className}
      style={{ ...draggableProps?.style, height: props.height, ...props.style }}
      tabIndex={props.tabIndex}
      onKeyDown={createProxyHandler(props.onKeyDown, hit => hit("keydown"))}
      onPointerDown={props.onPointerDown}
    >
      {leftAddon && <div className={block("left-addon")}>{leftAddon}</div>}
      <div
        className={block("details", {
          "start-padding": props.contentStartPadding,
          "end-padding": props.contentEndPadding,
          "full-height": fullHeight,
          "content-not-squash": contentNotSquash,
          direction: props.detailsDirection,
          text: isPlainText(children),
        })}
      >
        {children}
      </div>
      {rightAddon && (
        <div
          className={block("right-addon", {
            "max-width-constraints": props.rightAddonMaxWidthConstraint,
            "content-not-squash": contentNotSquash,
            "full-height": fullHeight,
          })}
        >
          {rightAddon}
        </div>
      )}
    </Row>
  );
  // The menu handlers are passed on only here, so `onMenu` and `onKeyboardMenu` have no effect on
  // a row without `onPress`.
  if (!onPress) return row;
  const { onMenu, onKeyboardMenu, shouldStopEvent } = props;
  return <Pressable {...{ onPress, onMenu, onKeyboardMenu, shouldStopEvent, uiLoggerScope }}>{row}</Pressable>;
}
