/*
 * Measures how long 10,000 incoming messages take in the full app store and in a bare immer
 * structure that serves as the yardstick. Both sides start with the same number of chats and
 * messages and receive new ones in the same order, so their times can be compared.
 */
import { produce } from "immer";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { makeChatId, makeFullStore, makeReceiver, type StoreSize } from "./full-store.ts";
import { makeMessage } from "./records.ts";

const incoming = 10_000;

function time(receive: () => void): number {
  const start = performance.now();
  // Stores and receivers are built while the argument of this function is evaluated, before the
  // clock starts, so only the receiving is measured.
  for (let index = 0; index < incoming; index++) receive();
  return performance.now() - start;
}

interface PlainChat {
  ids: string[];
  entities: Record<string, MessageRecord>;
}

/** Messages grouped by chat, and nothing else: no unread counts, no order of chats. */
function makePlainReceiver({ chats, messagesPerChat }: StoreSize): () => void {
  let state: Record<string, PlainChat> = {};
  for (let chat = 0; chat < chats; chat++) {
    const messages = Array.from({ length: messagesPerChat }, (_, index) =>
      makeMessage(index + 1, { chatId: makeChatId(chat) }),
    );
    state[makeChatId(chat)] = {
      ids: messages.map(({ messageId }) => messageId),
      entities: Object.fromEntries(messages.map(message => [message.messageId, message])),
    };
  }
  let received = 0;
  return () => {
    // The same formula as in `makeReceiver`: with 1000 chats the turns go to chats 0, 919, 838 and
    // so on, each once per round unless the number of chats is a multiple of the prime 7919.
    const chatId = makeChatId((received * 7919) % chats);
    const message = makeMessage(messagesPerChat + 1 + Math.floor(received / chats), { chatId });
    received += 1;
    state = produce(state, draft => {
      const chat = draft[chatId];
      chat?.ids.push(message.messageId);
      if (chat) chat.entities[message.messageId] = message;
    });
  };
}

/** Each turn begins with a store that holds as much as the one before it did. */
export const timeIncoming = (held: StoreSize) => ({
  ours: () => time(makeReceiver(makeFullStore(held), held)),
  yardstick: () => time(makePlainReceiver(held)),
});
