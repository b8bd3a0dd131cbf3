/*
 * Measures storing one message in the app's store against a plain immer state with the same number
 * of messages. Both sides are filled once on loading, so a call of the yardstick pays only for its
 * one message.
 */
import { produce } from "immer";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { makeFullStore, makeReceiver } from "./test-support/full-store.ts";
import { makeMessage } from "./test-support/records.ts";

const held = { chats: 100, messagesPerChat: 100 };

/** The usual way: one map over all messages, and their ids in order. */
function makeSingleMap(): () => void {
  const initial = Array.from({ length: held.chats * held.messagesPerChat }, (_, index) => makeMessage(index));
  let state = {
    ids: initial.map(({ messageId }) => messageId),
    entities: Object.fromEntries(initial.map(message => [message.messageId, message])) as Record<string, MessageRecord>,
  };
  // Counting goes on after the initial 10,000, so each call adds a message with a new number
  // instead of overwriting one.
  let received = initial.length;
  return () => {
    const message = makeMessage(received++);
    state = produce(state, draft => {
      draft.entities[message.messageId] = message;
      draft.ids.push(message.messageId);
    });
  };
}

export const name = "one message into the store with 10,000 held, against one map of all messages";
export const ours = makeReceiver(makeFullStore(held), held);
export const yardstick = makeSingleMap();
