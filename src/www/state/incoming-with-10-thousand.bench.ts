/*
 * Sets up 100 chats of 100 messages each, which makes the 10,000 held.
 */
import { timeIncoming } from "./test-support/incoming-messages.ts";

export const name = "10,000 messages one by one with 10,000 held, against a plain store that groups them by chat";
export const unit = "ms";
export const turns = 5;
export const { ours, yardstick } = timeIncoming({ chats: 100, messagesPerChat: 100 });
