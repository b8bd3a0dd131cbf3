/*
 * Draws the divider with a chevron and a text: a count above zero is put into a plural phrase,
 * while zero gives the general wording without a number.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import "./unread-divider.css";

const block = appBlock("unread-divider");

/** The line between what was read and what is new. */
export const UnreadDivider = ({ count }: { count: number }) => (
  <div className={block()}>
    <span className={block("text")}>
      <SpriteIcon id="chevron-bottom-outline" size="xs" />
      {count > 0 ? i18n("chat.plural_new_message", undefined, count) : i18n("chat.unread_messages")}
    </span>
  </div>
);
