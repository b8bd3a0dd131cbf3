import type { MessageStatus } from "#www/chats/model/message-record.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";

const block = appBlock("message-status");

const iconIds: Record<MessageStatus, IconId> = {
  seen: "read-outline",
  sent: "tick-outline",
  pending: "time-outline",
  failed: "time-outline",
};

/** The failure itself is told by the alert badge; the clock says that the message waits. */
export function MessageStatusIcon({ status }: { status: MessageStatus }) {
  return <SpriteIcon id={iconIds[status]} size="xs" className={block({ [status]: true })} />;
}
