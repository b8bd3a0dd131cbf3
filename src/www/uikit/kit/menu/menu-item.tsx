/*
 * Draws one menu row, as a div or as a link. Both forms share a hook that builds the roles,
 * classes and event handlers, and a component that lays out the label and addons. Pointer and
 * keyboard lead to the same callbacks: a click goes through the shared click hook, and a submenu
 * is opened through `onMouseEnter`, also when a key asks for it. The surrounding menu finds the
 * rows by the role and the disabled mark set here.
 */
import type { AriaAttributes, HTMLAttributes, KeyboardEvent, MouseEvent, PointerEvent, ReactNode } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { LoggedLink } from "#www/uikit/kit/link/logged-link.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { createKeyboardMenuEvent, handleKeyboardPress } from "#www/uikit/kit/pressable/keyboard-press.ts";
import type { Props } from "#www/uikit/props.ts";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";
import { type MenuItemHandler, useMenuItemClick } from "./use-menu-item-click.ts";
import "./menu-item.css";

const baseBlock = uiBlock("menu-item-base");
const block = uiBlock("menu-item");

type HoverHandler<Payload> = (event: PointerEvent<HTMLElement> | MouseEvent<HTMLElement>, payload: Payload) => void;

export type MenuItemProps<Payload = unknown> = Props<{
  text?: ReactNode;
  /** The label where the popup has little room. */
  compactViewText?: string;
  description?: ReactNode;
  children?: ReactNode;
  leftAddon?: ReactNode;
  midAddon?: ReactNode;
  rightAddon?: ReactNode;
  /** Shown while the pointer is on the item. */
  hoverContent?: ReactNode;
  withSubmenu?: boolean;
  isSubmenuOpen?: boolean;
  highlighted?: boolean;
  selected?: boolean;
  disabled?: boolean;
  destructive?: boolean;
  bold?: boolean;
  paddingless?: boolean;
  payload?: Payload;
  onClick?: MenuItemHandler<Payload>;
  onMouseEnter?: HoverHandler<Payload>;
  onMouseLeave?: HoverHandler<Payload>;
  closePopupOnClick?: boolean;
  uiLoggerScope?: string;
  tabIndex?: number;
  ARIALabel?: string;
  ARIAHasPopup?: AriaAttributes["aria-haspopup"];
  testTag?: string;
}>;

/**
 * Lays out the inside of a row. A text wins over `children`, which are drawn only when there is no
 * text.
 */
function MenuItemContent<Payload>(props: MenuItemProps<Payload>) {
  const { leftAddon, midAddon, rightAddon, withSubmenu, hoverContent, description, compactViewText } = props;
  // The compact label needs both a popup that asks for it and an item that has one; otherwise the
  // full text stays.
  const text = usePopup().shouldShowCompact && compactViewText ? compactViewText : props.text;
  const chevron = withSubmenu && <SpriteIcon id="chevron-right-outline" size="xs" color="secondary" rtlSupport />;
  // A right addon takes the place of the submenu chevron. With `??` only null or undefined falls
  // back to it, so passing false leaves the end of the row empty.
  const end = rightAddon ?? chevron;
  return (
    <>
      {leftAddon && <div className={baseBlock("left-addon")}>{leftAddon}</div>}
      <div className={baseBlock("content-container")}>
        <div className={baseBlock("content")}>
          {text ? <div className={baseBlock("text")}>{text}</div> : props.children}
        </div>
        {description && <div className={baseBlock("description")}>{description}</div>}
      </div>
      {midAddon && <div className={baseBlock("mid-addon")}>{midAddon}</div>}
      {end && <div className={baseBlock("right-addon")}>{end}</div>}
      {hoverContent && (
        <div className={baseBlock("hover-content")} aria-hidden="true">
          {hoverContent}
        </div>
      )}
    </>
  );
}

/**
 * Builds what the div and the link have in common. It calls other hooks, so it must run once on
 * every render of the item.
 */
function useItemAttributes<Payload>(props: MenuItemProps<Payload>): HTMLAttributes<HTMLElement> {
  // An item with an open submenu is highlighted unless the caller says otherwise; an explicit
  // false wins over the open state.
  const { withSubmenu = false, isSubmenuOpen = false, highlighted = isSubmenuOpen, disabled, payload } = props;
  const { onMouseEnter, onMouseLeave } = props;
  // An item with a submenu keeps the popups open by default, since closing them would take the
  // submenu away too. The props are spread last, so the caller's own `closePopupOnClick` replaces
  // this default.
  const click = useMenuItemClick({ closePopupOnClick: !withSubmenu, ...props });
  // Opening by keyboard reuses the hover callback, so a submenu item without `onMouseEnter` has
  // nothing to open with a key.
  const openSubmenu = withSubmenu && onMouseEnter;
  const hasAddon = !!(props.leftAddon || props.midAddon || props.rightAddon || withSubmenu);

  const handleKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const enter = openSubmenu
      ? (menuEvent: MouseEvent<HTMLElement>) => openSubmenu(menuEvent, payload as Payload)
      : undefined;
    // The right arrow opens the submenu of an enabled item and goes no further up. Other keys go
    // to the common press handling, which receives the opener when there is one.
    if (enter && logicalArrowKey(event) === "ArrowRight" && !disabled) {
      event.stopPropagation();
      // The callback expects a pointer or mouse event, so the key press is turned into one first.
      enter(createKeyboardMenuEvent(event));
    } else handleKeyboardPress(event, enter);
  };
  // `|| undefined` drops an ARIA attribute instead of writing it as "false". The index of -1 keeps
  // items out of the Tab order while script can still focus them.
  return {
    role: "menuitem",
    tabIndex: props.tabIndex ?? -1,
    "aria-disabled": disabled,
    "aria-current": props.selected || undefined,
    "aria-haspopup": (props.ARIAHasPopup ?? withSubmenu) || undefined,
    "aria-expanded": withSubmenu ? isSubmenuOpen : undefined,
    "aria-label": props.ARIALabel,
    className: baseBlock({ "with-addon": hasAddon, paddingless: props.paddingless }).mix(
      block({
        "with-hover-content": !!props.hoverContent,
        highlighted,
        selected: props.selected,
        destructive: props.destructive,
        bold: props.bold,
      }),
    ),
    onPointerEnter: event => {
      // A finger raises pointerenter as well, so touch is left out and a tap acts as a click only.
      // An open submenu is not asked to open again.
      if (event.pointerType !== "touch" && !isSubmenuOpen) onMouseEnter?.(event, payload as Payload);
    },
    onPointerLeave: event => onMouseLeave?.(event, payload as Payload),
    onKeyDown: handleKeyDown,
    // Pressing an item must not move the focus out of the menu.
    onMouseDown: event => {
      event.preventDefault();
      event.stopPropagation();
    },
    onClick: disabled ? undefined : click,
  };
}

export function MenuItem<Payload = unknown>(props: MenuItemProps<Payload>) {
  return (
    <div {...useItemAttributes(props)} data-test-tag={props.testTag}>
      <MenuItemContent {...props} />
    </div>
  );
}

type MenuItemLinkProps<Payload> = MenuItemProps<Payload> & Props<{ url?: string; target?: string }>;

/**
 * `url` and `target` are split off here and go straight to the link; the rest is treated just as
 * in the plain item.
 */
export function MenuItemLink<Payload = unknown>({ url, target, ...props }: MenuItemLinkProps<Payload>) {
  return (
    <LoggedLink {...useItemAttributes(props)} href={url} target={target} noLinkClass data-test-tag={props.testTag}>
      <MenuItemContent {...props} />
    </LoggedLink>
  );
}
