/*
 * Renders a message row for a typing user that has processing data, built from a record made on
 * the spot and not taken from the store. The row gets that record directly and its text
 * separately, so the text can change while the record stays the same.
 */
import { useMemo } from "react";
import { isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { type MessageRecord, MessageType } from "#www/chats/model/message-record.ts";
import { isThinkingBubbleEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { MessageRow } from "#www/message-view/row/message-row.tsx";
import { useTypingUsers } from "#www/shell/presence/use-typing-users.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";

const noTime = -1;

/** What a bot says while it works on its answer, where the answer will stand. */
export function ThinkingBubble({ chatId }: { chatId: string }) {
  const isEnabled = useAppSelector(isThinkingBubbleEnabled) && isPrivateChatId(chatId);
  // An empty processing object counts as well; the row then has no override text.
  const bot = useTypingUsers(chatId).find(({ processing }) => processing !== undefined);
  const guid = bot?.guid;
  // Depends on the guid and not on the text, so progress updates do not produce a new record.
  const message = useMemo<MessageRecord | undefined>(
    () =>
      guid === undefined
        ? undefined
        : {
            chatId,
            timestamp: noTime,
            messageId: "thinking-bubble",
            type: MessageType.PLAIN,
            from: { guid, version: 0 },
            version: 0,
          },
    [chatId, guid],
  );
  if (!isEnabled || !message) return null;
  return (
    <MessageRow
      chatId={chatId}
      timestamp={noTime}
      detachedMessage={message}
      contentOverride={bot?.processing?.text}
      inactive
      disableDateDivider
      disableInfo
      disableReactions
      disableThreadData
    />
  );
}
