/*
 * Builds the preview line of a chat row from optional parts in a fixed order: icon, prefix, draft
 * mark or author, then the text. The caller may wrap the finished content through
 * renderDescription, while the outer element keeps the "text" id that the row's frame refers to.
 */
import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { useAriaIds } from "#www/shell/interaction/aria-ids.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";

const block = appBlock("chat-list-item");

export interface ChatListItemTextProps {
  text?: string | undefined;
  author?: string | undefined;
  isDraft?: boolean | undefined;
  prefix?: string | undefined;
  icon?: IconId | undefined;
  hasUnreadIconStatus?: boolean | undefined;
  singleLine?: boolean | undefined;
  /**
   * Gets the whole content, icon and author included, and what it returns is shown instead.
   */
  renderDescription?: ((content: ReactNode) => ReactNode) | undefined;
}

export function ChatListItemText(props: ChatListItemTextProps) {
  const { text, author, isDraft, prefix, icon, hasUnreadIconStatus, singleLine, renderDescription } = props;
  const ids = useAriaIds();
  // A draft hides the author: with isDraft and author "Ann" only the draft label shows. The break
  // opportunity after the label or author is left out in single-line rows, and the prefix ends in
  // a no-break space so that it stays with what follows.
  const content = (
    <>
      {icon && <SpriteIcon id={icon} size="sm" color={hasUnreadIconStatus ? "destructive" : "secondary"} />}
      {icon && " "}
      {prefix && `${prefix}\u00a0`}
      {isDraft && <span className={block("author", { draft: true })}>{`${i18n("common.draft")}:`}</span>}
      {!isDraft && author && <span className={block("author")}>{author}</span>}
      {(isDraft || author) && !singleLine && <wbr />}
      {(isDraft || author) && " "}
      {text}
    </>
  );
  return (
    <div className={block("text")} id={ids.id("text")} dir="auto">
      {renderDescription ? renderDescription(content) : content}
    </div>
  );
}
