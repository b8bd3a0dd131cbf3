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
  readonly kind?: "important" | undefined;
  readonly onClick?: (() => void) | undefined;
  readonly uiLoggerScope?: string | undefined;
  readonly children?: ReactNode;
}

export function MessageBadge({ icon, text, kind, onClick, uiLoggerScope, children }: MessageBadgeProps) {
  const badge = (
    <span className={badgeBlock({ [kind ?? ""]: !!kind, active: !!onClick })} role={onClick && "button"} tabIndex={-1}>
      <SpriteIcon id={icon} size="sm" />
      {text}
      {children}
    </span>
  );
  return onClick ? (
    <Pressable onPress={onClick} uiLoggerScope={uiLoggerScope}>
      {badge}
    </Pressable>
  ) : (
    badge
  );
}

interface ThreadBadgeProps {
  readonly count: number;
  readonly hasUnreadMessages: boolean;
  readonly hasUnreadMentions: boolean;
  readonly onClick?: (() => void) | undefined;
}

export const ThreadBadge = ({ count, hasUnreadMessages, hasUnreadMentions, onClick }: ThreadBadgeProps) => (
  <MessageBadge
    icon="chat-thread-solid"
    text={i18n("common.plural_replies_to_thread_count", { count }, count)}
    onClick={onClick}
    uiLoggerScope="btn_go_to_thread"
  >
    {hasUnreadMentions && <SpriteIcon id="mention-outline" size="xs" className={badgeBlock("mention")} />}
    {hasUnreadMessages && !hasUnreadMentions && (
      <span className={badgeBlock("dot")} role="img" aria-label={i18n("chat.unread_messages")} />
    )}
  </MessageBadge>
);

/** Badges under the words; nothing when there are none. */
export function MessageFooter({ children }: { children: ReactNode[] }) {
  const { ally } = useMessageContext();
  if (!children.some(Boolean)) return null;
  return (
    <footer id={ally.footer} className={block()}>
      {children}
    </footer>
  );
}
