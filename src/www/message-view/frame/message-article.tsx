import { createContext, type KeyboardEvent, type ReactNode, useState } from "react";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { handleKeyboardPress } from "#www/uikit/kit/pressable/keyboard-press.ts";
import "./message-article.css";

/** Somebody has pointed at the message or gone to it. Buttons wait for that: most messages only fly past. */
export const MessageTouchedContext = createContext(false);

interface MessageArticleProps {
  /** What kind of thing it is, read out before its parts. */
  readonly label: string;
  readonly testTag?: string | undefined;
  readonly children: ReactNode;
}

/** One message as a stop of the keyboard and of a screen reader. */
export function MessageArticle({ label, testTag, children }: MessageArticleProps) {
  const { ally, seqNo, onMenu } = useMessageContext();
  const [isTouched, setIsTouched] = useState(false);
  const touch = () => setIsTouched(true);
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    if (event.target === event.currentTarget) handleKeyboardPress(event, onMenu);
  };
  return (
    <article
      className="message"
      tabIndex={-1}
      aria-atomic="true"
      aria-roledescription={label}
      aria-labelledby={ally.id}
      aria-posinset={seqNo}
      aria-haspopup={onMenu && "menu"}
      data-focusable="true"
      data-open-menu-by-enter="true"
      data-test-tag={testTag}
      onContextMenu={onMenu}
      onKeyDown={onKeyDown}
      // Not on entering: a row that is only scrolled under the pointer is not meant.
      onPointerMove={touch}
      onFocus={touch}
    >
      <MessageTouchedContext value={isTouched}>{children}</MessageTouchedContext>
    </article>
  );
}
