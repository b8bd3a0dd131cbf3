/*
 * Shows one found message as a row of the chat list, with its author's name and avatar where a
 * chat would have its own. The texts are read from the store, so the row follows changes there,
 * such as another translation language. A press hands the message back to the caller, which
 * decides where it leads.
 */
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessageAuthorAvatar } from "#www/chats/selectors/avatar-selectors.ts";
import { getMessageAuthorDisplayName, getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { getShownTranslationLang } from "#www/chats/selectors/translation-selectors.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { ChatListItemRow } from "#www/shell/components/chat-list-item/chat-list-item-row.tsx";
import { AriaIdsProvider } from "#www/shell/interaction/aria-ids.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";

interface MessageResultItemProps {
  message: MessageRecord;
  onSelect: (message: MessageRecord) => void;
}

/** A message that was found, by whoever wrote it: the chat is known. */
export function MessageResultItem({ message, onSelect }: MessageResultItemProps) {
  const { chatId, timestamp } = message;
  // The three values come in a new object on every run, hence the shallow comparison. The text is
  // asked for in the language that the chat is shown in.
  const { name, text, avatar } = useShallowSelector(
    state => ({
      name: getMessageAuthorDisplayName(state, message),
      text: getMessagePlainText(state, message, { translationLang: getShownTranslationLang(state, chatId) }),
      avatar: getMessageAuthorAvatar(state, message),
    }),
    [message, chatId],
  );
  // The timestamp makes the base of the ARIA ids, to tell the rows of one search apart. The
  // undefined chat id stands after the spread, so it overrides one that the avatar may bring.
  return (
    <AriaIdsProvider baseId={`chat_search_${timestamp}`}>
      <ChatListItemRow
        chatId={chatId}
        name={name}
        text={text}
        date={timestamp}
        leftAddon={<ChatAvatar {...avatar} chatId={undefined} size="m" />}
        onSelect={() => onSelect(message)}
        uiLoggerScope="message_item"
      />
    </AriaIdsProvider>
  );
}
