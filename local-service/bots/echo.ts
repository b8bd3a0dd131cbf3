/*
 * Sends content and forwarded messages back, without the `PayloadId`, mentions and custom payload;
 * system messages get no answer.
 */
import { type Bot, text } from "./bot.ts";

export const echo: Bot = {
  greeting: text("Write something, and I say it back. Pictures and voice messages, too."),
  answer(talk, { plain, forwarded }) {
    if (!plain) return;
    const { PayloadId: _, MentionedUserIds: __, CustomPayload: ___, ...content } = plain;
    talk.say(content, forwarded);
  },
};
