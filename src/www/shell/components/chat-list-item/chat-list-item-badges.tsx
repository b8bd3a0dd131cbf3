/*
 * Draws the marks at the end of a chat row in a fixed order: unread mention, failed send, then
 * either the unread counter or the muted icon. The props alone decide which marks appear. The
 * counter carries the "unread" id, which the row's frame lists in its accessible label.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { useAriaIds } from "#www/shell/interaction/aria-ids.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { CounterBadge, MentionBadge } from "#www/uikit/kit/badge/badge.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";

const block = appBlock("chat-list-item");

export interface ChatListItemBadgesProps {
  badge?: number | undefined;
  muted?: boolean | undefined;
  hasFailed?: boolean | undefined;
  hasUnreadMentions?: boolean | undefined;
  hideMutedIcon?: boolean | undefined;
}

export function ChatListItemBadges(props: ChatListItemBadgesProps) {
  const { badge = 0, muted = false, hasFailed, hasUnreadMentions, hideMutedIcon } = props;
  const ids = useAriaIds();
  // The counter and the muted icon exclude each other. A muted chat with badge 3 shows a
  // non-primary counter of 3; the icon comes only when badge is 0.
  const showsMuted = badge === 0 && muted && !hideMutedIcon;
  // With no mark due, the wrapper is left out too.
  if (!hasUnreadMentions && !hasFailed && badge === 0 && !showsMuted) return null;
  return (
    <div className={block("badges")}>
      {hasUnreadMentions && <MentionBadge />}
      {hasFailed && (
        <span className={appBlock("alert-badge")()}>
          <SpriteIcon id="warning-outline" size="md" ARIALabel={i18n("a11y.message_sent_error")} />
        </span>
      )}
      {badge > 0 && (
        <CounterBadge
          count={badge}
          primary={!muted}
          nodeId={ids.id("unread")}
          ARIALabel={i18n("chat.plural_new_message", null, badge)}
        />
      )}
      {showsMuted && (
        <span className={appBlock("muted-badge")()}>
          <SpriteIcon id="notification-off-outline" size="sm" ARIALabel={i18n("folders.chat_type.muted")} />
        </span>
      )}
    </div>
  );
}
