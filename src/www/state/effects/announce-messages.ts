/*
 * Turns the counts of new messages that an action left in its feedback into texts and announces
 * them in one call. The open chat gives a description of its last message only, however many
 * arrived.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { statePorts } from "#www/state/ports.ts";
import type { Effect } from "./effect.ts";

/** Reads out what has arrived: the message in the open chat, the number elsewhere. */
export const announceMessages: Effect = ({ $feedback }, after) => {
  if ($feedback.a11yLogNewMessageCount.size === 0) return;
  const openChatId = statePorts.getCurrentChatId();
  const texts: string[] = [];
  for (const [chatId, count] of $feedback.a11yLogNewMessageCount) {
    if (chatId === openChatId) {
      const description = statePorts.describeLastMessage(after, chatId).filter(Boolean).join(" ");
      // An empty description adds nothing, and without texts nothing is announced.
      if (description) texts.push(description);
    } else {
      texts.push(i18n("a11y.new_messages", { chatName: statePorts.getChatTitle(after, chatId), count }, count));
    }
  }
  if (texts.length > 0) statePorts.announce(...texts);
};
