/*
 * Draws the row of badges under a message and the badges themselves. MessageBadge is the general
 * form, a button or plain text depending on its handler, and ThreadBadge fills it with the reply
 * count and one unread mark. MessageFooter wraps whatever badges it is given and carries the
 * footer id by which the article's label refers to it.
 */
import type { ReactNode } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./message-footer.css";

const block = appBlock("message-footer");
const badgeBlock = appBlock("message-badge");

interface MessageBadgeProps {
  readonly icon: IconId;
  readonly text: string;
  /** What is left of the text where there is little room. */
  readonly shortText?: string;
  readonly kind?: "important" | "thread";
  /**
   * Decides the element: with a handler the badge is a button, without one a plain span. The
   * logger scope and the test tag are used only for the button.
   */
  readonly onClick?: (() => void) | undefined;
  readonly uiLoggerScope?: string | undefined;
  readonly testTag?: string | undefined;
  readonly children?: ReactNode;
}

/** Something to know about a message, often with a way to more of it. */
export function MessageBadge({ icon, text, shortText, kind, onClick, children, ...props }: MessageBadgeProps) {
  // Without a kind the computed key is an empty string with the value false, so no kind modifier
  // is switched on.
  const className = badgeBlock({ [kind ?? ""]: !!kind, active: !!onClick });
  const content = (
    <>
      <SpriteIcon id={icon} size="sm" />
      <span className={badgeBlock("text")}>{text}</span>
      {shortText && (
        <span className={badgeBlock("short-text")} aria-hidden="true">
          {shortText}
        </span>
      )}
      {children}
    </>
  );
  // The span gets no press handling and no test tag, because there is nothing to activate.
  if (!onClick) return <span className={className}>{content}</span>;
  return (
    <Pressable onPress={onClick} uiLoggerScope={props.uiLoggerScope}>
      <button type="button" className={className} tabIndex={-1} data-test-tag={props.testTag}>
        {content}
      </button>
    </Pressable>
  );
}

interface ThreadBadgeProps {
  readonly count: number;
  readonly hasUnreadMessages: boolean;
  readonly hasUnreadMentions: boolean;
  readonly onClick?: (() => void) | undefined;
}

/**
 * At most one unread mark is shown: a mention takes the place of the dot, even when there are
 * unread messages as well. The full text gives the plural phrase, while the short one is the bare
 * number and is hidden from screen readers.
 */
export const ThreadBadge = ({ count, hasUnreadMessages, hasUnreadMentions, onClick }: ThreadBadgeProps) => (
  <MessageBadge
    icon="chat-thread-solid"
    text={i18n("common.plural_replies_to_thread_count", { count }, count)}
    shortText={String(count)}
    kind="thread"
    onClick={onClick}
    uiLoggerScope="btn_go_to_thread"
    testTag="thread-data-badge"
  >
    {hasUnreadMentions && <SpriteIcon id="mention-outline" size="xs" className={badgeBlock("mention")} />}
    {hasUnreadMessages && !hasUnreadMentions && (
      <span
        className={badgeBlock("dot")}
        role="img"
        aria-label={i18n("chat.unread_messages")}
        data-test-tag="thread-data-dot"
      />
    )}
  </MessageBadge>
);

/** Badges under the words; nothing when there are none. */
export function MessageFooter({ children }: { children: ReactNode[] }) {
  const { ally } = useMessageContext();
  // Conditions that came out as false, null or undefined do not count as badges. An element does
  // count, even if its component later renders nothing, so callers should decide before they
  // create it. With no badge the footer id is absent too.
  if (!children.some(Boolean)) return null;
  return (
    <footer id={ally.footer} className={block()}>
      {children}
    </footer>
  );
}
