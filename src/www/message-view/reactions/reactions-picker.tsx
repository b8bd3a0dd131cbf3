/*
 * Draws a grid of reaction buttons and reports the pressed type through onSelect. The number of
 * reactions and the expanded flag go into getReactionsLayout, whose column and row limits reach
 * the stylesheet as custom properties and whose shown count cuts the list. The same column count
 * sets the length of a vertical arrow step, so keys and picture agree. Expansion is local state
 * and goes one way: nothing here folds the picker again.
 */
import { type CSSProperties, type KeyboardEvent, useState } from "react";
import { flushSync } from "react-dom";
import { i18n } from "#shared/i18n/i18n.ts";
import type { ReactionItem } from "#www/chats/model/message-record.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import { ListKeyboardNavigation } from "#www/uikit/services/focus/list-keyboard-navigation.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { ReactionIcon } from "./reaction-icon.tsx";
import { getReactionsLayout } from "./reactions-layout.ts";
import "./reactions.css";

const block = appBlock("reactions-picker");

interface ReactionsPickerProps {
  /**
   * Types have to be unique, since they serve as React keys.
   */
  readonly reactions: readonly ReactionItem[];
  readonly myReaction: number | undefined;
  /** Begins with one row. */
  readonly expandable?: boolean | undefined;
  /**
   * Called for the user's own reaction too; the picker marks that one as pressed but does not tell
   * the cases apart here.
   */
  readonly onSelect: (type: number) => void;
  readonly onExpand?: (() => void) | undefined;
}

/** Between the rows, and from the last one into the menu below; Tab leads there at once. */
function moveAcrossRows(event: KeyboardEvent<HTMLElement>, columns: number): void {
  const picker = event.currentTarget;
  // Document order, with the expand button last while it is there, so an index stands for a row
  // and a column.
  const items = [...picker.querySelectorAll("button")];
  // With 20 reactions folded to 9 buttons, ArrowDown from index 3 gives 12, which is past the end
  // and leads to the menu.
  const steps: Record<string, number> = { ArrowUp: -columns, ArrowDown: columns, Tab: items.length };
  // Shift+Tab and shifted arrows are left to whoever else handles them.
  const step = event.shiftKey ? undefined : steps[event.key];
  if (!step) return;
  const place = items.findIndex(item => item.contains(document.activeElement)) + step;
  const menuItem = picker.closest("[data-menu-depth]")?.querySelector<HTMLElement>("[role=menuitem]");
  const next = place >= items.length ? menuItem : items[place];
  // ArrowUp in the first row gives a negative index, and a picker outside a menu has no menu item:
  // the key then passes on untouched.
  if (!next) return;
  focusManager.setFocus(next);
  event.preventDefault();
  event.stopPropagation();
}

/** The reactions of a chat to choose one from; choosing one's own takes it back. */
export function ReactionsPicker({ reactions, myReaction, expandable = false, ...handlers }: ReactionsPickerProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  const { columns, maxRows, shown, hasExpandButton } = getReactionsLayout(reactions.length, expandable, isExpanded);
  const style = {
    "--reactions-picker-internal-columns": columns,
    "--reactions-picker-internal-max-rows": maxRows,
  } as CSSProperties;
  // The parent is read before the state changes, because a button taken out of the document has no
  // parent.
  const expand: PressHandler = ({ currentTarget: { parentElement } }) => {
    // Without a synchronous render the query below would still find the folded row. The shown it
    // uses is the old value: of 20 reactions 8 were in view, so index 8 is the ninth one.
    flushSync(() => setIsExpanded(true));
    // The button is gone: whoever came by key goes on with the reaction in its place.
    const next = parentElement?.querySelectorAll("button")[shown];
    if (next && focusManager.keyboardNavigationEnabled) focusManager.setFocus(next);
    handlers.onExpand?.();
  };
  return (
    <ListKeyboardNavigation forceAutofocusOnRelease>
      {zone => (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
        <div
          ref={zone}
          className={block({ expanded: isExpanded, empty: reactions.length === 0 })}
          style={style}
          role="group"
          aria-label={i18n("settings.reactions.title")}
          onKeyDown={event => moveAcrossRows(event, columns)}
        >
          {reactions.slice(0, shown).map(({ type, count }, index) => (
            <Pressable key={type} onPress={() => handlers.onSelect(type)}>
              <button
                type="button"
                className={block("item")}
                tabIndex={index === 0 ? 0 : -1}
                aria-pressed={type === myReaction}
                data-test-tag="reactions-picker-item"
              >
                <ReactionIcon type={type} size={24} count={count || undefined} active={type === myReaction} />
              </button>
            </Pressable>
          ))}
          {hasExpandButton && (
            <Pressable onPress={expand}>
              <button
                type="button"
                className={block("item")}
                tabIndex={-1}
                aria-label={i18n("common.more")}
                data-test-tag="reactions-picker-expand"
              >
                <SpriteIcon id="chevron-bottom-outline" size="xs" />
              </button>
            </Pressable>
          )}
        </div>
      )}
    </ListKeyboardNavigation>
  );
}
