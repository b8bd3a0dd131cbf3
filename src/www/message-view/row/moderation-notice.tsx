import { i18n } from "#shared/i18n/i18n.ts";
import { isModeratedHidden } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { MessageText } from "#www/message-view/content/message-text.tsx";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { MessageInfo } from "#www/message-view/frame/message-info.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./moderation-notice.css";

const block = appBlock("moderation-notice");

interface ModerationNoticeProps {
  readonly message: MessageRecord;
  /** The reader asks to see what a moderator hid. */
  readonly onReveal: (() => void) | undefined;
}

/** Stands in for a message that a moderator took away or hid. */
export function ModerationNotice({ message, onReveal }: ModerationNoticeProps) {
  const { ally } = useMessageContext();
  return (
    <div id={ally.content} className={block()}>
      <SpriteIcon id={isModeratedHidden(message) ? "visibility-outline" : "info-outline"} size="sm" />
      {isModeratedHidden(message) ? (
        <Pressable onPress={onReveal} uiLoggerScope="btn_show_moderated">
          <button type="button" className={block("reveal")} tabIndex={-1} disabled={!onReveal}>
            {i18n("chat.moderation.hidden")}
          </button>
        </Pressable>
      ) : (
        // Its words are those of the notice, with a link to the rules.
        <MessageText message={message} />
      )}
      <MessageInfo />
    </div>
  );
}
