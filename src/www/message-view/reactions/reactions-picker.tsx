import { type CSSProperties, type KeyboardEvent, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { ReactionItem } from "#www/chats/model/message-record.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { focusManager } from "#www/uikit/services/focus/manager.ts";
import { ReactionIcon } from "./reaction-icon.tsx";
import { getReactionsLayout } from "./reactions-layout.ts";
import "./reactions.css";

const block = appBlock("reactions-picker");

interface ReactionsPickerProps {
  readonly reactions: readonly ReactionItem[];
  readonly myReaction: number | undefined;
  /** Begins with one row. */
  readonly expandable?: boolean | undefined;
  readonly onSelect: (type: number) => void;
  readonly onExpand?: (() => void) | undefined;
}

/** The arrow keys walk over the reactions; Tab passes them as one. */
function moveFocus(event: KeyboardEvent<HTMLElement>, columns: number): void {
  const steps: Record<string, number> = { ArrowLeft: -1, ArrowRight: 1, ArrowUp: -columns, ArrowDown: columns };
  const step = steps[event.key];
  if (!step) return;
  const items = [...event.currentTarget.querySelectorAll("button")];
  const next = items[items.findIndex(item => item.contains(document.activeElement)) + step];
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
  const expand = () => {
    setIsExpanded(true);
    handlers.onExpand?.();
  };
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms
    <div
      className={block({ expanded: isExpanded, empty: reactions.length === 0 })}
      style={style}
      role="group"
      aria-label={i18n("settings.reactions.title")}
      onKeyDown={event => moveFocus(event, columns)}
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
  );
}
