/*
 * Draws the small line with a message's counters, edit mark, delivery status and time, all read
 * from the message context. A forwarded message shows only its counters, since the edit mark,
 * status and time are left to messages that are not forwarded. The wrapper carries the info id
 * that is part of the article's label, so what stands here is also read out.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { MessageStatus } from "#www/chats/model/message-record.ts";
import { formatMessageTime } from "#www/chats/model/message-time.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import "./message-info.css";

const block = appBlock("message-info");
const statusBlock = appBlock("message-status");

/**
 * The Record type demands an icon for each status, so a new status does not compile until it has
 * one. Pending and failed share the clock; the class modifier and the label tell them apart.
 */
const statusIcons: Record<MessageStatus, IconId> = {
  [MessageStatus.PENDING]: "time-outline",
  [MessageStatus.SENT]: "tick-outline",
  [MessageStatus.SEEN]: "read-outline",
  [MessageStatus.FAILED]: "time-outline",
};

/**
 * The text for a seen message has a slot for the time. It is filled with nothing and the space
 * left at the ends is trimmed. Other statuses build their key from the status value, so a new one
 * needs a matching translation.
 */
const getStatusText = (status: MessageStatus) =>
  status === MessageStatus.SEEN ? i18n("menu.seen_time", { time: "" }).trim() : i18n(`message.${status}`);

interface CounterProps {
  readonly icon: IconId;
  readonly count: number;
  readonly label: string;
  readonly testTag: string;
}

const Counter = ({ icon, count, label, testTag }: CounterProps) => (
  <span className={block("counter")} role="img" aria-label={label} data-test-tag={testTag}>
    <SpriteIcon id={icon} size="xs" />
    {count}
  </span>
);

/** Time and delivery at the end of a message's last line, or over a picture. */
export function MessageInfo({ overlay }: { overlay?: boolean }) {
  // The timestamp is in microseconds while Date takes milliseconds, hence the division by 1000
  // below: 1500000 becomes 1500, one and a half seconds after the epoch.
  const { showInfo, isForwarded, status, edited, timestamp, views, forwardCount, ally } = useMessageContext();
  // A count of 0 is treated like a missing one, so a forwarded message without views or forwards
  // would leave an empty span and is skipped altogether.
  if (!showInfo || (isForwarded && !views && !forwardCount)) return null;
  return (
    <span id={ally.info} className={block({ overlay })}>
      {!!forwardCount && (
        <Counter
          icon="forward-outline"
          count={forwardCount}
          label={`${i18n("common.forwarded_messages")}: ${forwardCount}`}
          testTag="message-info-forward-counter"
        />
      )}
      {!!views && (
        <Counter
          icon="visibility-outline"
          count={views}
          label={i18n("menu.enable_reads.user_reads", { n: views }, views)}
          testTag="message-info-views-counter"
        />
      )}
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
