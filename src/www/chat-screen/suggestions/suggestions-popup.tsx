/*
 * Draws the suggestions as a listbox, in a row for emojis and stickers and in a column otherwise.
 * The parent owns the items and the active index; the popup reports a choice through onSelect and
 * Escape through onClose. A press and a numbered hotkey run the same select function, so both are
 * logged alike before the choice is passed on. The first item stands for the whole list when
 * layout, label and timing are decided.
 */
import { useEffect, useRef, useSyncExternalStore, type WheelEvent } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { isEmojiOrStickerSuggest, isInlineSuggest, isMentionSuggest } from "#www/foundations/suggest/suggest-type.ts";
import { inlineSuggestTiming, mentionSuggestTiming } from "#www/foundations/telemetry/suggest-timings.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { HotkeyBadge } from "#www/shell/components/hotkey-hint/hotkey-badge.tsx";
import { createHotkeyHint } from "#www/shell/components/hotkey-hint/hotkey-hint.ts";
import type { SuggestItem } from "#www/state/controllers/suggest-helpers.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { AppHotkey } from "#www/uikit/services/hotkeys/app-hotkey.ts";
import { HotkeyScope } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { Hotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";
import { SuggestionContent } from "./suggestion-content.tsx";
import "./suggestions-popup.css";

const listBlock = appBlock("suggests-list");
const itemBlock = appBlock("suggests-list-item");

/** The first nine can be chosen by their number. */
const mostNumberedItems = 9;
const hint = createHotkeyHint("ChooseSuggestedItemByIndex");

/**
 * Builds the DOM id of an option from the id of its list: list "people" and index 2 give
 * "people-2". It is exported so that other code can name an option by the same rule.
 */
export const getSuggestionId = (listId: string, index: number) => `${listId}-${index}`;

/** Lines have room for the whole key; over an emoji its number shows while the other key is held. */
function NumberBadge({ number, isRow }: { number: number; isRow: boolean }) {
  // The hook runs before the branch on isRow, since hooks have to be called in the same order on
  // each render, although only the row uses its value.
  const isHeld = useSyncExternalStore(hint.subscribe, hint.isVisible);
  if (isRow) return <HotkeyBadge text={String(number)} visible={isHeld} index={number} />;
  return <HotkeyBadge text={`Ctrl ${number}`} visible modifiers={{ static: true }} />;
}

interface ListItemProps {
  readonly id: string;
  readonly item: SuggestItem;
  readonly index: number;
  /**
   * True for at most one item; an activeIndex of -1 leaves the whole list without focus.
   */
  readonly focused: boolean;
  readonly small: boolean;
  readonly onSelect: (item: SuggestItem) => void;
}

function SuggestListItem({ id, item, index, focused, small, onSelect }: ListItemProps) {
  const element = useRef<HTMLDivElement>(null);
  const { hit } = useUiLogger();
  useEffect(() => {
    // With "nearest" the list scrolls just far enough to show the item and stays still when it is
    // already in view.
    if (focused) element.current?.scrollIntoView({ block: "nearest", inline: "nearest" });
  }, [focused]);
  const select = () => {
    // For inline answers only the length of the title is logged, not its words.
    const textLength = isInlineSuggest(item) ? { text_length: item.title.length } : {};
    // The logged ordinal is the index and starts at 0, while the number on the badge starts at 1:
    // the item with badge 3 is logged as 2.
    hit("suggest_click", { type: item.type, ordinal_number: index, ...textLength });
    onSelect(item);
  };
  // In a row the description is not drawn, so it serves as the tooltip and the accessible name
  // instead.
  const isRow = isEmojiOrStickerSuggest(item);
  // Index 8 becomes number 9, the last to get a badge and a hotkey; from index 9 on an item can
  // still be pressed or reached with the arrows.
  const number = index + 1;
  return (
    <Pressable onPress={select}>
      <div
        ref={element}
        id={id}
        className={itemBlock({ focused, small, short: isRow })}
        role="option"
        tabIndex={-1}
        title={isRow ? item.description : undefined}
        aria-label={isRow ? item.description : undefined}
        aria-selected={focused}
        // The field keeps the focus and the caret.
        onMouseDown={event => event.preventDefault()}
      >
        <SuggestionContent item={item} small={small} />
        {number <= mostNumberedItems && (
          <>
            <NumberBadge number={number} isRow={isRow} />
            <AppHotkey
              name="ChooseSuggestedItemByIndex"
              hotKeySuggest={number}
              eventName="keydown"
              preventDefault
              noRepeats
              listener={select}
            />
          </>
        )}
      </div>
    </Pressable>
  );
}

/**
 * A plain mouse wheel moves vertically, so its delta is added to the horizontal offset. The popup
 * attaches this to rows only; a column keeps its normal scrolling.
 */
const scrollSideways = ({ currentTarget, deltaY }: WheelEvent) => {
  currentTarget.scrollLeft += deltaY;
};

/**
 * Emojis are the fallback: any first item that is neither inline nor a mention gets their label.
 */
function getLabel(first: SuggestItem): string {
  if (isInlineSuggest(first)) return i18n("message.suggest");
  return isMentionSuggest(first) ? i18n("common.members") : i18n("emotions.title_emoji");
}

interface SuggestionsPopupProps {
  readonly id: string;
  readonly items: readonly SuggestItem[];
  readonly activeIndex: number;
  readonly small?: boolean | undefined;
  readonly onSelect: (item: SuggestItem) => void;
  readonly onClose: () => void;
}

/** What may be said, above the composer. Its digits are not those of the chats. */
export function SuggestionsPopup({ id, items, activeIndex, small = false, onSelect, onClose }: SuggestionsPopupProps) {
  const [first] = items;
  // Runs again for each new items array, so a fresh answer reports "show" anew, while moving the
  // active index does not. It stands before the early return because hooks may not be skipped, and
  // therefore has to cope with an empty list itself.
  useEffect(() => {
    const [shown] = items;
    if (shown && isMentionSuggest(shown)) mentionSuggestTiming.send("show");
    if (shown && isInlineSuggest(shown)) inlineSuggestTiming.send("show");
  }, [items]);
  // With nothing to show, the hotkey scope and the Escape listener are not mounted either, so they
  // take no keys.
  if (!first) return null;
  const isRow = isEmojiOrStickerSuggest(first);
  return (
    <HotkeyScope isolated>
      <Hotkey keyCode="Escape" eventName="keydown" preventDefault listener={onClose} />
      <div className="vesk-suggests-list-wrapper">
        <div
          id={id}
          className={listBlock({ horizontal: isRow })}
          role="listbox"
          aria-label={getLabel(first)}
          aria-orientation={isRow ? "horizontal" : "vertical"}
          tabIndex={-1}
          onWheel={isRow ? scrollSideways : undefined}
        >
          {items.map((item, index) => (
            <SuggestListItem
              key={item.key}
              id={getSuggestionId(id, index)}
              item={item}
              index={index}
              focused={index === activeIndex}
              small={small}
              onSelect={onSelect}
            />
          ))}
        </div>
      </div>
    </HotkeyScope>
  );
}
