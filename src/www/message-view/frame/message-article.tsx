import type { KeyboardEvent, MouseEvent, ReactNode } from "react";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { handleKeyboardPress } from "#www/uikit/kit/pressable/keyboard-press.ts";

interface MessageArticleProps {
  /** What kind of thing it is, read out before its parts. */
  readonly label: string;
  readonly testTag?: string | undefined;
  readonly children: ReactNode;
}

/** One message as a stop of the keyboard and of a screen reader. */
export function MessageArticle({ label, testTag, children }: MessageArticleProps) {
  const { ally, onMenu } = useMessageContext();
  const openMenu = (event: MouseEvent<HTMLElement>) => {
    onMenu(event);
  };
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.target === event.currentTarget) handleKeyboardPress(event, openMenu);
  };
  return (
    <article
      className="message"
      tabIndex={-1}
      aria-roledescription={label}
      aria-labelledby={ally.id}
      aria-haspopup="menu"
      data-focusable="true"
      data-open-menu-by-enter="true"
      data-test-tag={testTag}
      onContextMenu={openMenu}
      onKeyDown={onKeyDown}
    >
      {children}
    </article>
  );
}
