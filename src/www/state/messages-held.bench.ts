/*
 * Compares the same store at two fill levels, 100 chats of 500 and of 100 messages, to show
 * whether cost grows with size.
 */
import { makeFullStore, makeReceiver } from "./test-support/full-store.ts";

const many = { chats: 100, messagesPerChat: 500 };
const few = { chats: 100, messagesPerChat: 100 };

export const name = "one message into the store with 50,000 held, against 10,000 held";
export const ours = makeReceiver(makeFullStore(many), many);
export const yardstick = makeReceiver(makeFullStore(few), few);
