import { i18n } from "#shared/i18n/i18n.ts";
import { MessageStatus } from "#www/chats/model/message-record.ts";
import { formatMessageTime } from "#www/chats/model/message-time.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import "./message-info.css";

const block = appBlock("message-info");
const statusBlock = appBlock("message-status");

const statusIcons: Record<MessageStatus, IconId> = {
  [MessageStatus.PENDING]: "time-outline",
  [MessageStatus.SENT]: "tick-outline",
  [MessageStatus.SEEN]: "read-outline",
  [MessageStatus.FAILED]: "time-outline",
};

const getStatusText = (status: MessageStatus) =>
  status === MessageStatus.SEEN ? i18n("menu.seen_time", { time: "" }).trim() : i18n(`message.${status}`);

const Counter = ({ icon, count, testTag }: { icon: IconId; count: number | undefined; testTag: string }) =>
  count ? (
    <span className={block("counter")} data-test-tag={testTag}>
      <SpriteIcon id={icon} size="xs" />
      {count}
    </span>
  ) : null;

/** Time and delivery at the end of a message's last line, or over a picture. */
export function MessageInfo({ overlay }: { overlay?: boolean }) {
  const { showInfo, isForwarded, status, edited, timestamp, views, forwardCount, ally } = useMessageContext();
  if (!showInfo) return null;
  return (
    <span id={ally.info} className={block({ overlay })}>
      <Counter icon="forward-outline" count={forwardCount} testTag="message-info-forward-counter" />
      <Counter icon="visibility-outline" count={views} testTag="message-info-views-counter" />
      {!isForwarded && (
        <>
          {edited && (
            <SpriteIcon
              id="edit-outline"
              size="xs"
              ARIALabel={i18n("chat.a11y.editted_message")}
              testTag="message-info-icon-edited"
            />
          )}
          {status && (
            <SpriteIcon
              id={statusIcons[status]}
              size="xs"
              className={statusBlock({ [status]: true })}
              ARIALabel={getStatusText(status)}
            />
          )}
          <time dateTime={new Date(timestamp / 1000).toISOString()}>{formatMessageTime(timestamp)}</time>
        </>
      )}
    </span>
  );
}
