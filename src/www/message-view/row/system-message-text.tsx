import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";

export const SystemMessageText = ({ message }: { message: MessageRecord }) =>
  useAppSelector(state => getMessagePlainText(state, message));
