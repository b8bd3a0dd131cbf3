/*
 * Prepares two receivers over stores of 5,000 messages each, held in 5,000 chats or in 50.
 */
import { makeFullStore, makeReceiver } from "./test-support/full-store.ts";

const many = { chats: 5000, messagesPerChat: 1 };
const few = { chats: 50, messagesPerChat: 100 };

export const name = "one message into the store with 5,000 chats, against 50 chats";
export const ours = makeReceiver(makeFullStore(many), many);
export const yardstick = makeReceiver(makeFullStore(few), few);
