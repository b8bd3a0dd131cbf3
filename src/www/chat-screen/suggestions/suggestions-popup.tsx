import { useEffect, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { isEmojiOrStickerSuggest, SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import { HotkeyBadge } from "#www/shell/components/hotkey-hint/hotkey-badge.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import type { AvatarProps } from "#www/uikit/kit/avatar/avatar-props.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { HotkeyScope } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import "./suggestions-popup.css";

const listBlock = appBlock("suggests-list");
const block = appBlock("suggest-item");

/** The first nine can be chosen by their number. */
export const mostNumberedItems = 9;

export interface SuggestionItem {
  readonly key: string;
  readonly type: SuggestType;
  readonly title?: string | undefined;
  readonly description?: string | undefined;
  readonly avatar?: AvatarProps | undefined;
}

interface ListItemProps<Item> {
  readonly item: Item;
  readonly index: number;
  readonly focused: boolean;
  readonly onSelect: (item: Item) => void;
}

function SuggestListItem<Item extends SuggestionItem>({ item, index, focused, onSelect }: ListItemProps<Item>) {
  const element = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (focused) element.current?.scrollIntoView({ block: "nearest" });
  }, [focused]);
  const isShort = isEmojiOrStickerSuggest(item);
  return (
    <Pressable onPress={() => onSelect(item)}>
      <div
        ref={element}
        id={getItemId(index)}
        className={block({ focused, short: isShort })}
        role="option"
        tabIndex={-1}
        aria-selected={focused}
        // The field keeps the focus and the caret.
        onMouseDown={event => event.preventDefault()}
      >
        {item.avatar && <Avatar {...item.avatar} size="s" />}
        <span className={block("title")} title={item.title} dir="auto">
          {item.title}
        </span>
        {!isShort && <span className={block("description")}>{item.description}</span>}
        {!isShort && index < mostNumberedItems && (
          <HotkeyBadge text={`Ctrl ${index + 1}`} visible modifiers={{ static: true }} />
        )}
      </div>
    </Pressable>
  );
}

export const suggestionsListId = "compose-suggestions";
export const getItemId = (index: number) => `${suggestionsListId}-${index}`;

interface SuggestionsPopupProps<Item> {
  readonly items: readonly Item[];
  readonly activeIndex: number;
  readonly onSelect: (item: Item) => void;
}

/** What may take the place of the word under the caret, above the composer. Its digits are not those of the chats. */
export function SuggestionsPopup<Item extends SuggestionItem>({
  items,
  activeIndex,
  onSelect,
}: SuggestionsPopupProps<Item>) {
  const [first] = items;
  if (!first) return null;
  const label = first.type === SuggestType.MENTION ? i18n("common.members") : i18n("emotions.title_emoji");
  return (
    <HotkeyScope isolated>
      <div className="vesk-suggests-list-wrapper">
        <div
          id={suggestionsListId}
          className={listBlock({ horizontal: isEmojiOrStickerSuggest(first) })}
          role="listbox"
          aria-label={label}
          tabIndex={-1}
        >
          {items.map((item, index) => (
            <SuggestListItem
              key={item.key}
              item={item}
              index={index}
              focused={index === activeIndex}
              onSelect={onSelect}
            />
          ))}
        </div>
      </div>
    </HotkeyScope>
  );
}
