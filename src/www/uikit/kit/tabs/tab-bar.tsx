/*
 * Lays out tabs with one active and one focusable, which may differ while the user moves with the
 * arrow keys. TabBar gives each child its state through TabContext: the tab at focus.index gets
 * focusRef and the bar's tabIndex, the others -1. An arrow key changes only that index, and the
 * layout effect then focuses the tab and brings it into view; choosing is left to the tab's own
 * onClick. A new active tab, or focus leaving the bar, takes the index back to the active one.
 */
import {
  Children,
  type HTMLAttributes,
  type KeyboardEvent,
  type ReactNode,
  type Ref,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { Scroller, ScrollerContent } from "#www/uikit/kit/scroll/scroller.tsx";
import type { Props } from "#www/uikit/props.ts";
import { nextIndexByArrowKey } from "#www/uikit/services/focus/focus-candidates.ts";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { Tab, type TabProps } from "./tab.tsx";
import { TabContext } from "./tab-context.ts";
import "./tabs.css";

const block = uiBlock("tabs");

export type TabBarProps = Props<{
  children?: ReactNode;
  activeIndex?: number;
  vertical?: boolean;
  stretch?: boolean;
  fullHeight?: boolean;
  withGutter?: boolean;
  highlighted?: boolean;
  /** Given to the focused tab only. */
  tabIndex?: number;
  ARIALabel?: string;
  droppableRef?: Ref<HTMLDivElement>;
  droppableProps?: HTMLAttributes<HTMLDivElement>;
}>;

function keepInView(scroller: HTMLElement, tab: HTMLElement) {
  const view = scroller.getBoundingClientRect();
  const { top, bottom, left, right } = tab.getBoundingClientRect();
  // A tab wholly in view is left alone, as scrollIntoView could also move outer scroll boxes.
  if (top < view.top || bottom > view.bottom || left < view.left || right > view.right) {
    tab.scrollIntoView({ block: "nearest", inline: "nearest" });
  }
}

/** A row or column of tabs, of which one is active; the arrow keys move the focus. */
export function TabBar(props: TabBarProps) {
  const { activeIndex = 0, vertical = false, stretch = false, highlighted = false, tabIndex = 0 } = props;
  // Drops null, undefined and booleans, so conditional children take up no index.
  const tabs = Children.toArray(props.children);
  // With 12 tabs, 99 becomes 11 and -1 becomes 0; with no tabs the result is 0.
  const active = Math.min(Math.max(activeIndex, 0), Math.max(tabs.length - 1, 0));
  // Remembers active beside the index, so a change of the prop shows up in the next line.
  const [focus, setFocus] = useState({ index: active, active });
  // Set during render, so React starts over before the tabs are drawn with the old index.
  if (focus.active !== active) setFocus({ index: active, active });
  const focusRef = useRef<HTMLElement>(null);
  const scroller = useRef<HTMLDivElement>(null);
  const isMovedByKey = useRef(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the focused tab changes with its index, or appears
  useLayoutEffect(() => {
    if (!focusRef.current) return;
    // Only a key press moves the DOM focus; a new activeIndex must not take it from elsewhere.
    // preventScroll leaves the scrolling to keepInView.
    if (isMovedByKey.current) focusManager.setFocus(focusRef.current, { preventScroll: true });
    isMovedByKey.current = false;
    if (scroller.current) keepInView(scroller.current, focusRef.current);
  }, [focus.index, tabs.length > 0]);

  const handleKeyDown = (event: KeyboardEvent) => {
    const index = nextIndexByArrowKey({ key: logicalArrowKey(event) }, focus.index, tabs.length, vertical);
    if (index === focus.index) return;
    if (!event.repeat) event.preventDefault();
    isMovedByKey.current = true;
    setFocus({ index, active });
  };
  const content = tabs.map((tab, index) => (
    <TabContext
      // biome-ignore lint/suspicious/noArrayIndexKey: the keys of the tabs themselves tell them apart
      key={index}
      value={{
        active: index === active,
        focusRef: index === focus.index ? focusRef : undefined,
        tabIndex: index === focus.index ? tabIndex : -1,
        vertical,
        highlighted,
      }}
    >
      {tab}
    </TabContext>
  ));
  // A stretched row has no Scroller, so the scroller ref stays empty and keepInView is skipped.
  return (
    <div
      className={block({
        "full-height": vertical || props.fullHeight,
        stretch,
        vertical,
        "with-gutter": props.withGutter,
      })}
      role="tablist"
      aria-label={props.ARIALabel}
      aria-orientation={vertical ? "vertical" : undefined}
      onKeyDown={handleKeyDown}
      onBlur={event => {
        // relatedTarget is null when the focus goes to no other element, which counts as leaving
        // too.
        if (!event.currentTarget.contains(event.relatedTarget)) setFocus({ index: active, active });
      }}
    >
      {stretch && !vertical ? (
        content
      ) : (
        <Scroller
          {...props.droppableProps}
          ref={node => {
            // The node serves both keepInView and the caller's droppableRef, which may be a
            // function or an object.
            scroller.current = node;
            if (typeof props.droppableRef === "function") props.droppableRef(node);
            else if (props.droppableRef) props.droppableRef.current = node;
          }}
          className={block("container", { vertical })}
          verticalScrollToHorizontal={!vertical}
          role="presentation"
        >
          <ScrollerContent className={block("content", { vertical })} role="presentation">
            {content}
          </ScrollerContent>
        </Scroller>
      )}
    </div>
  );
}

type SimpleTabBarProps = Omit<TabBarProps, "children"> &
  Pick<TabProps<number>, "onClick" | "onMenu" | "noTabMinWidth"> & { items: readonly ReactNode[] };

/**
 * The position is the payload, so onClick and onMenu learn which item was meant.
 */
export const SimpleTabBar = ({ items, onClick, onMenu, noTabMinWidth, ...rest }: SimpleTabBarProps) => (
  <TabBar {...rest}>
    {items.map((label, position) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a label has no other identity than its position
      <Tab key={`tab${position}`} payload={position} {...{ onClick, onMenu, noTabMinWidth }}>
        {label}
      </Tab>
    ))}
  </TabBar>
);
