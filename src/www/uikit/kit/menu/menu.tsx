/*
 * Draws the container of a menu and gives it keyboard behaviour. The popup context supplies
 * visibility, depth and the ways to close, while the list navigation moves the focus and reports
 * when it leaves. Items do not register: they are looked up in the DOM by role each time they are
 * needed. Nested menus are told apart by the depth written on their elements, which decides
 * whether a focus move stays inside.
 */
import { type CSSProperties, type PointerEvent, type ReactNode, type Ref, useMemo } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { ScrollArea } from "#www/uikit/kit/scroll/scroll-area.tsx";
import type { Props } from "#www/uikit/props.ts";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import "./menu.css";

const block = uiBlock("menu");
const scrollerBlock = uiBlock("menu-scroller");
/**
 * The prefix match also takes in roles such as menuitemcheckbox and menuitemradio. Disabled items
 * are left out here, so both the arrows and the letter search pass over them.
 */
const itemSelector = "[role^=menuitem]:not([aria-disabled=true])";

/** Room that popups leave beside a menu, and between its items. */
export const menuHorizontalPadding = 6;
export const menuItemsGap = 0;
const menuTabIndexBase = 5000;

export const MenuScroller = ({
  maxHeight,
  children,
}: Props<{ maxHeight?: CSSProperties["maxHeight"]; children?: ReactNode }>) => (
  <div className={scrollerBlock()} style={{ maxHeight }}>
    <ScrollArea className={scrollerBlock("scroller")}>
      <div className={scrollerBlock("content")}>{children}</div>
    </ScrollArea>
  </div>
);

type Length = number | string;
/**
 * A number means pixels, so 200 becomes "200px"; a string such as "50%" passes unchanged, and
 * undefined leaves the width unset.
 */
const toLength = (length: Length | undefined) => (typeof length === "number" ? `${length}px` : length);

export type MenuProps = Props<{
  children?: ReactNode;
  size?: string;
  noScroll?: boolean;
  maxHeight?: CSSProperties["maxHeight"];
  minWidth?: Length;
  width?: Length;
  maxWidth?: Length;
  /** Leaving the menu closes the whole chain of popups. */
  closeAllOnFocusLeave?: boolean;
  /** Given to a submenu that follows the pointer: it takes no focus from its parent. */
  onMouseEnter?: (event: PointerEvent<HTMLDivElement>) => void;
  onMouseLeave?: (event: PointerEvent<HTMLDivElement>) => void;
  ARIALabel?: string;
  testTag?: string;
  className?: ClassMixin;
  ref?: Ref<HTMLDivElement>;
}>;

/** On to the next item that begins with the letter. */
function focusByLetter(items: readonly HTMLElement[], letter: string) {
  // When no item has the focus `indexOf` gives -1, so the search starts at 0, the first item.
  const start = items.indexOf(document.activeElement as HTMLElement) + 1;
  const isWanted = (item: HTMLElement) => item.textContent.trim().toLowerCase().startsWith(letter.toLowerCase());
  // The list is rotated to begin after the current item. With Reply, Delete, Report and the focus
  // on Reply, "r" looks at Delete, Report, Reply and picks Report. The current item comes last, so
  // a lone match keeps the focus.
  const next = [...items.slice(start), ...items.slice(0, start)].find(isWanted);
  if (next) focusManager.setFocus(next);
}

/** The content of a menu popup. */
export function Menu(props: MenuProps) {
  const { children, minWidth, width, maxWidth, onMouseEnter } = props;
  const { visible, depth, close, closeAll } = usePopup();
  const element = useObjectRef(props.ref);

  const leave = useEventCallback((target: Element) => {
    // A submenu is drawn elsewhere and still part of this menu, and so is what stands beside it in the same popup.
    const isPart = Number(target.closest<HTMLElement>("[data-menu-depth]")?.dataset.menuDepth ?? -1) >= depth;
    // For a menu of depth 1, a target in a menu of depth 2 gives 2 >= 1 and nothing closes, while
    // its parent gives 0 >= 1 and this menu closes. A target outside all menus counts as -1, below
    // any real depth.
    if (isPart) return;
    if (props.closeAllOnFocusLeave) closeAll();
    else close();
  });
  // A hand-made ref, kept by `useMemo` so that the navigation sees the same object between
  // renders. The nodes are queried at call time, so items added or disabled later are taken into
  // account; before mounting the list is empty.
  const controllerRef = useMemo(
    () => ({
      current: {
        getFocusableNodes: () => [...(element.current?.querySelectorAll<HTMLElement>(itemSelector) ?? [])],
        onFocusLeave: leave,
      },
    }),
    [element, leave],
  );
  // The widths go to the stylesheet as custom properties, which `CSSProperties` does not know,
  // hence the cast.
  const style = {
    "--ui-menu-min-width": toLength(minWidth),
    "--ui-menu-width": toLength(width),
    "--ui-menu-max-width": toLength(maxWidth),
  } as CSSProperties;
  // A menu with `onMouseEnter` takes the focus only in keyboard mode: a hovered submenu must leave
  // it in the parent, but one opened by a key has to receive it.
  return (
    <ListKeyboardNavigation
      enabled={visible}
      baseTabIndex={menuTabIndexBase}
      controllerRef={controllerRef}
      wraps
      takesFocus={!onMouseEnter || focusManager.keyboardNavigationEnabled}
      forceAutofocusOnRelease
    >
      {zone => (
        <div
          ref={node => {
            // Two parties need the node: the item lookup, along with the caller's ref, and the
            // navigation zone. Both must also get the null that React passes on unmount.
            element.current = node;
            zone(node);
          }}
          role="menu"
          aria-label={props.ARIALabel}
          tabIndex={-1}
          className={block({ size: props.size }).mix(props.className)}
          style={style}
          data-menu-depth={depth}
          data-test-tag={props.testTag}
          onPointerEnter={onMouseEnter}
          onPointerLeave={props.onMouseLeave}
          onKeyDown={event => {
            // Named keys such as "Enter" or "ArrowDown" are longer than one character. Space is
            // left to other handlers, and combinations with Ctrl or Meta to shortcuts.
            const isLetter = event.key.length === 1 && event.key !== " " && !event.ctrlKey && !event.metaKey;
            if (isLetter) focusByLetter(controllerRef.current.getFocusableNodes(), event.key);
            else if (logicalArrowKey(event) === "ArrowLeft" && depth > 0) close();
            else return;
            // Only handled keys get here. React events bubble along the component tree, even out
            // of portals, so without this a letter typed in a submenu could also move the focus in
            // a menu above it. The left arrow counts as handled only above depth 0, where there is
            // a parent to go back to.
            event.stopPropagation();
          }}
        >
          {props.noScroll ? children : <MenuScroller maxHeight={props.maxHeight}>{children}</MenuScroller>}
        </div>
      )}
    </ListKeyboardNavigation>
  );
}
