/*
 * Renders a list of options as tiles of which one at most is selected, in the look and roles of a
 * radio group or as plain buttons. The selection lives in the component's state: the value
 * property only seeds it, and later choices go out through onSelect. Presses and arrow keys both
 * end in select, which updates the state and tells the owner. A single tile is in the tab order at
 * a time, and arrows move focus and selection together among the enabled tiles.
 */
import { type HTMLAttributes, type KeyboardEvent, type ReactNode, type Ref, useRef, useState } from "react";
import { cn } from "#www/uikit/class-names/make-class-name-builder.ts";
import { BaseButton } from "#www/uikit/design/button/base-button.tsx";
import { DesignKeys } from "#www/uikit/design/props/design-keys.ts";
import type { Props } from "#www/uikit/props.ts";
import { logicalArrowKey } from "#www/uikit/services/focus/logical-arrow-key.ts";
import "./tile-group.css";

const block = cn("TileGroup");

export type Tile = Props<{
  label?: ReactNode;
  /** A picture. */
  icon?: ReactNode;
  /** The position in the list when absent. */
  value?: string;
  isDisabled?: boolean;
  labelLineLimit?: number;
  /** Takes the place of icon and label. */
  children?: ReactNode;
}>;

export type TileGroupProps = { items: readonly Tile[] } & Props<{
  /** Selected at first; from then on the group keeps its own choice. */
  value?: string;
  onSelect?: (value: string) => void;
  mode?: "radio" | "button";
  isStretch?: boolean;
  isOneLine?: boolean;
  isHorizontal?: boolean;
  className?: string;
  testId?: string;
  ref?: Ref<HTMLDivElement>;
}> &
  Omit<HTMLAttributes<HTMLDivElement>, "onSelect" | "className">;

/**
 * Both axes move the choice, whatever the orientation. A key that is not listed gives undefined,
 * which makes the key handler leave the event alone.
 */
const steps: Record<string, number> = {
  [DesignKeys.ArrowRight]: 1,
  [DesignKeys.ArrowDown]: 1,
  [DesignKeys.ArrowLeft]: -1,
  [DesignKeys.ArrowUp]: -1,
};

/**
 * A label limit of 1 leaves the clamp style out; from 2 on the number goes into WebkitLineClamp
 * and the class switches to several lines.
 */
const TileContent = ({ icon, label, labelLineLimit = 1, children }: Tile) =>
  children ?? (
    <>
      {icon}
      <span
        className={block("Label", { isMultipleLines: labelLineLimit > 1 })}
        style={labelLineLimit > 1 ? { WebkitLineClamp: labelLineLimit } : undefined}
      >
        {label}
      </span>
    </>
  );

/** A choice among a few options, each a large tile. */
export function TileGroup({
  items,
  value,
  onSelect,
  mode = "radio",
  isStretch = false,
  isOneLine = false,
  isHorizontal = false,
  onKeyDown,
  className,
  testId = "pav-tile-group",
  ...rest
}: TileGroupProps) {
  const [selected, setSelected] = useState(value);
  const [focusIndex, setFocusIndex] = useState(0);
  const tiles = useRef<(HTMLElement | null)[]>([]);
  // Stands after the hooks because React needs the same hooks on each render, even when the list
  // shrinks below two tiles and nothing is drawn.
  if (items.length < 2) return null;

  // A tile without a value goes by its index as text, so the second one is "1", both for onSelect
  // and as the React key. Values must therefore differ within a group, and an explicit "1" must
  // not meet an unnamed second tile.
  const tileValue = (index: number) => items[index]?.value ?? String(index);
  // Holds positions in items, not tiles: with the second of four disabled it is [0, 2, 3].
  const enabled = items.flatMap((item, index) => (item.isDisabled ? [] : [index]));
  // The tab stop is the selected tile if it is enabled, else the tile chosen last if it still is,
  // else the first enabled one. With no enabled tile it is -1, which matches no index, so Tab
  // skips the group.
  const tabStop =
    enabled.find(index => tileValue(index) === selected) ??
    (enabled.includes(focusIndex) ? focusIndex : (enabled[0] ?? -1));

  const select = (index: number) => {
    setFocusIndex(index);
    setSelected(tileValue(index));
    onSelect?.(tileValue(index));
  };
  const handleKeyDown = (event: KeyboardEvent<HTMLDivElement>) => {
    // The owner's handler runs first, so that its preventDefault can keep the arrow from moving
    // the choice.
    onKeyDown?.(event);
    const step = steps[logicalArrowKey(event)];
    if (!step || event.defaultPrevented || enabled.length < 2) return;
    // Wraps at both ends. With enabled [0, 2, 3], stepping back from 0 gives -1 % 3 = -1, and
    // at(-1) is tile 3; stepping on from 3 gives 3 % 3 = 0, which is tile 0.
    const next = enabled.at((enabled.indexOf(tabStop) + step) % enabled.length);
    if (next === undefined) return;
    // Keeps the page from scrolling on an arrow that has moved the choice.
    event.preventDefault();
    tiles.current[next]?.focus();
    select(next);
  };
  const isRadio = mode === "radio";
  const orientation = isHorizontal || isOneLine ? ("horizontal" as const) : ("vertical" as const);
  const group = {
    ...(isRadio && { role: "radiogroup", "aria-orientation": orientation }),
    ...rest,
    onKeyDown: handleKeyDown,
  };
  return (
    <div {...group} className={block({ isStretch, isOneLine, isHorizontal }, className)} data-testid={testId}>
      {items.map((item, index) => {
        const isSelected = tileValue(index) === selected;
        return (
          <BaseButton
            key={tileValue(index)}
            ref={node => {
              // React passes null when a tile goes away, hence the optional call where the focus
              // is moved.
              tiles.current[index] = node;
            }}
            className={block("Item", { isDisabled: item.isDisabled })}
            isDisabled={item.isDisabled ?? false}
            tabIndex={index === tabStop ? 0 : -1}
            onPress={() => {
              // Pressing the selected tile again neither clears the choice nor calls onSelect.
              if (!isSelected) select(index);
            }}
            data-selected={isSelected || undefined}
            {...(isRadio && { role: "radio", "aria-checked": isSelected })}
          >
            <TileContent {...item} />
          </BaseButton>
        );
      })}
    </div>
  );
}
TileGroup.displayName = "TileGroup";
