import { type CSSProperties, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { ReactionItem } from "#www/chats/model/message-record.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import { ReactionIcon } from "./reaction-icon.tsx";
import { getReactionsLayout } from "./reactions-layout.ts";
import "./reactions.css";

const block = appBlock("reactions-picker");

interface ReactionsPickerProps {
  readonly reactions: readonly ReactionItem[];
  readonly myReaction: number | undefined;
  /** Begins with one row. */
  readonly expandable?: boolean | undefined;
  readonly onSelect: (type: number, event: Parameters<PressHandler>[0]) => void;
  readonly onExpand?: (() => void) | undefined;
}

/** The reactions of a chat to choose one from; choosing one's own takes it back. */
export function ReactionsPicker({ reactions, myReaction, expandable = false, ...handlers }: ReactionsPickerProps) {
  const [isExpanded, setIsExpanded] = useState(false);
  const layout = getReactionsLayout(reactions.length, expandable, isExpanded);
  const style = {
    "--reactions-picker-internal-columns": layout.columns,
    "--reactions-picker-internal-max-rows": layout.maxRows,
  } as CSSProperties;
  const expand = () => {
    setIsExpanded(true);
    handlers.onExpand?.();
  };
  return (
    <div className={block()} style={style}>
      {reactions.slice(0, layout.shown).map(({ type, count }) => (
        <Pressable key={type} onPress={event => handlers.onSelect(type, event)}>
          <button
            type="button"
            className={block("item")}
            aria-pressed={type === myReaction}
            data-test-tag="reactions-picker-item"
          >
            <ReactionIcon type={type} size={24} count={count || undefined} active={type === myReaction} />
          </button>
        </Pressable>
      ))}
      {layout.hasExpandButton && (
        <Pressable onPress={expand}>
          <button
            type="button"
            className={block("item")}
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
