/*
 * Maps the props of a row to an entity block. It chooses what stands at the start and the end,
 * binds the payload to the click and menu handlers and decides whether the row can be pressed. One
 * element ref serves the caller, the entity block and the hook that highlights the row while its
 * context menu is open. The title and description come before the children.
 */
import type { CSSProperties, KeyboardEvent, MouseEvent, ReactNode } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import { EntityBlock, type EntityBlockProps, type PaddingName } from "#www/uikit/kit/entity-block/entity-block.tsx";
import { type IconColor, type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { handleKeyboardPress } from "#www/uikit/kit/pressable/keyboard-press.ts";
import { useBoundHandler } from "#www/uikit/kit/use-bound-handler.ts";
import type { Props } from "#www/uikit/props.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import { useHoverHighlight } from "./use-hover-highlight.ts";
import "./list-item.css";

const block = uiBlock("list-item");

type PayloadHandler = (event: MouseEvent<HTMLElement>, payload: unknown) => void;

export type ListItemProps = Props<{
  text?: ReactNode;
  description?: ReactNode;
  /** The title is the smaller line and the description the main one. */
  secondaryText?: boolean;
  lighterText?: boolean;
  /**
   * Limits the lines of `text`; the description is not clamped.
   */
  textMaxLines?: number;
  /**
   * Shown only when no addon takes the start of the row.
   */
  iconId?: IconId;
  iconColor?: IconColor;
  /** The control stands first. */
  controlFromLeft?: boolean;
  alert?: boolean;
  disabled?: boolean;
  /** Second argument of `onClick` and `onMenu`. */
  payload?: unknown;
  onClick?: PayloadHandler;
  onMenu?: PayloadHandler;
  disableTabIndex?: boolean;
  notHoverable?: boolean;
  focusWithin?: boolean;
  /**
   * The value of a class modifier, not a CSS background.
   */
  backgroundStyle?: string;
  contentPadding?: PaddingName;
}> &
  Pick<
    EntityBlockProps,
    | "children"
    | "leftAddon"
    | "rightAddon"
    | "onKeyDown"
    | "pressable"
    | "labelFor"
    | "tabIndex"
    | "hideOverflow"
    | "height"
    | "detailsDirection"
    | "uiLoggerScope"
    | "dragHandleProps"
    | "draggableProps"
    | "forwardedRef"
    | "style"
    | "className"
    | "testTag"
    | "testData"
    | "ARIAHasPopup"
    | "ARIARole"
    | "ARIAChecked"
    | "ARIALabel"
    | "ARIASelected"
  >;

/**
 * Without text and description nothing is rendered, so a row with only children gets no empty box.
 * The number 0 counts as empty too.
 */
function TextContent({ text, description, secondaryText, lighterText, textMaxLines }: ListItemProps) {
  if (!text && !description) return null;
  // The cast is needed because `CSSProperties` has no custom properties. The style is set only
  // together with the modifier, so an unclamped title carries neither.
  const clamp = { "--ui-list-item-line-clamp": textMaxLines } as CSSProperties;
  return (
    <div className={block("text-content")}>
      <div
        className={block("text", {
          "lighter-text": lighterText,
          secondary: secondaryText,
          "line-clamp": textMaxLines !== undefined,
        })}
        style={textMaxLines === undefined ? undefined : clamp}
      >
        {text}
      </div>
      {description && <div className={block("description", { secondary: !secondaryText })}>{description}</div>}
    </div>
  );
}

const pressByKey = (event: KeyboardEvent<HTMLElement>) => handleKeyboardPress(event);

/** The row of settings, pickers and member lists. */
export function ListItem(props: ListItemProps) {
  const { payload, iconId, disabled, labelFor, contentPadding = "m" } = props;
  const getTabIndex = useGetTabIndex();
  // The highlight hook reads `current`, so it needs an object ref whether or not the caller gave a
  // ref.
  const element = useObjectRef<HTMLElement>(props.forwardedRef);
  const isHighlighted = useHoverHighlight(element);
  const onPress = useBoundHandler(props.onClick, payload);
  const onMenu = useBoundHandler(props.onMenu, payload);
  // A label target or a click handler makes the row pressable by default. An explicit `false`
  // still wins, because `??` passes over only null and undefined.
  const pressable = props.pressable ?? !!(labelFor || onPress);
  // `disableTabIndex` drops the index from the context, but not a `tabIndex` passed by the caller.
  const contextTabIndex = props.disableTabIndex ? undefined : getTabIndex(1);

  const icon = iconId && <SpriteIcon id={iconId} size="md" color={props.iconColor} />;
  // With `controlFromLeft` the addons trade places: a switch given as `rightAddon` moves to the
  // start and an avatar given as `leftAddon` to the end.
  const [left, right] = props.controlFromLeft
    ? [props.rightAddon, props.leftAddon]
    : [props.leftAddon, props.rightAddon];
  // The addon here is the one after the swap, so a control moved to the start also takes the
  // icon's place.
  const start = left ?? icon;
  // `props` is spread first so that the values worked out above replace the raw ones. A side gets
  // content padding only if something stands there. A pressable row without a click handler, such
  // as one with just `labelFor`, gets the default key handler unless the caller brings one.
  return (
    <EntityBlock
      {...props}
      leftAddon={start}
      rightAddon={right}
      contentStartPadding={start ? contentPadding : undefined}
      contentEndPadding={right ? contentPadding : undefined}
      detailsDirection={props.detailsDirection ?? "row"}
      pressable={pressable}
      onPress={onPress}
      onMenu={onMenu}
      onKeyDown={props.onKeyDown ?? (pressable && !onPress ? pressByKey : undefined)}
      tabIndex={props.tabIndex || contextTabIndex}
      ARIADisabled={disabled}
      forwardedRef={element}
      className={block({
        "not-hoverable": props.notHoverable,
        background: props.backgroundStyle,
        pressable,
        disabled,
        alert: props.alert,
        "focus-within": props.focusWithin,
        highlighted: isHighlighted,
      }).mix(props.className)}
    >
      <TextContent {...props} />
      {props.children}
    </EntityBlock>
  );
}
