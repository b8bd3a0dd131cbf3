/*
 * Draws one tab of a bar and binds its payload to its handlers. Its look, tabIndex and focus ref
 * come from TabContext, and Pressable adds click, menu and key handling; arrow keys pass through
 * it to the bar.
 */
import type { HTMLAttributes, MouseEvent, ReactNode, Ref } from "react";
import { uiBlock } from "#www/uikit/class-names/blocks.ts";
import { useObjectRef } from "#www/uikit/design/hooks/use-object-ref.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { useBoundHandler } from "#www/uikit/kit/use-bound-handler.ts";
import type { Props } from "#www/uikit/props.ts";
import { useTab } from "./tab-context.ts";
import "./tabs.css";

const block = uiBlock("tab");

type TabHandler<Payload> = (event: MouseEvent<HTMLElement>, payload: Payload) => void;

export type TabProps<Payload = unknown> = { onClick: TabHandler<Payload> } & Props<{
  children?: ReactNode;
  onMenu?: TabHandler<Payload>;
  payload?: Payload;
  noTabMinWidth?: boolean;
  testTag?: string;
  uiLoggerScope?: string;
  draggableProps?: HTMLAttributes<HTMLElement>;
  /**
   * May be null, which spreads to nothing.
   */
  dragHandleProps?: HTMLAttributes<HTMLElement> | null;
  droppableRef?: Ref<HTMLElement>;
}>;

export function Tab<Payload = unknown>(props: TabProps<Payload>) {
  const { active, vertical, highlighted, tabIndex, focusRef } = useTab();
  // One element serves two refs: the bar's focusRef, undefined except on the focused tab, and
  // droppableRef.
  const element = useObjectRef<HTMLElement>(focusRef, props.droppableRef);
  const payload = props.payload as Payload;
  const onPress = useBoundHandler(props.onClick, payload);
  const onMenu = useBoundHandler(props.onMenu, payload);
  // aria-haspopup is set only with onMenu, and it is what makes Space open the menu instead of
  // pressing. The attributes after the drag props win, so those can't change the role or tabIndex.
  return (
    <Pressable onPress={onPress} onMenu={onMenu} onKeyboardMenu={onMenu} uiLoggerScope={props.uiLoggerScope}>
      <div
        {...props.draggableProps}
        {...props.dragHandleProps}
        ref={element as Ref<HTMLDivElement>}
        className={block({ active, vertical, highlighted, "no-tab-min-width": props.noTabMinWidth })}
        role="tab"
        aria-selected={active}
        aria-haspopup={props.onMenu ? true : undefined}
        tabIndex={tabIndex}
        data-test-tag={props.testTag}
      >
        {props.children}
      </div>
    </Pressable>
  );
}
