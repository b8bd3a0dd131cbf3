/*
 * Checks how messages are classified by content, carried messages and moderation, how emoji-only
 * text is recognised and how keys are written. The cases start from one minimal plain message and
 * override only the fields under test.
 */
import { describe, expect, it } from "vitest";
import { getOnlyEmojis, makeTextContent, matchMessageContent } from "./match-message-content.ts";
import { getMessageKeyString } from "./message-key.ts";
import { isForwardOnly, isModeratedHidden, isReplyMessage } from "./message-kinds.ts";
import type { MessageRecord } from "./message-record.ts";

/**
 * Overrides are spread last and so win over the defaults; without them the message has no data.
 */
const message = (fields: Partial<MessageRecord> = {}): MessageRecord => ({
  chatId: "g.0.x",
  timestamp: 5,
  messageId: "m",
  type: "plain",
  from: { guid: "ann" },
  ...fields,
});

describe("messages", () => {
  it("hands content to its handler and everything else to unknown", () => {
    const handlers = {
      text: (_: MessageRecord, { message_text }: { message_text: string }) => message_text,
      unknown: () => "?",
    };
    expect(matchMessageContent(message({ data: makeTextContent("hi") }), handlers)).toBe("hi");
    expect(matchMessageContent(message({ data: { sticker: { id: "1", set_id: "2" } } }), handlers)).toBe("?");
    expect(matchMessageContent(message(), handlers)).toBe("?");
  });

  it("tells an answer from a forward by the chat of the carried message", () => {
    // The outer message stays in g.0.x, so only the chat of the carried one decides between answer
    // and forward.
    const carrying = (chatId: string) => message({ forwarded: [message({ chatId })] });
    expect([carrying("g.0.x"), carrying("g.0.y")].map(isReplyMessage)).toEqual([true, false]);
    expect(isForwardOnly(carrying("g.0.y"))).toBe(true);
    // Without the deleted flag this would be true, because isForwardOnly does not compare chats.
    expect(isForwardOnly({ ...carrying("g.0.x"), deleted: true })).toBe(false);
  });

  it("shows moderated text once the reader asked for it", () => {
    expect(isModeratedHidden(message({ moderationAction: 1 }))).toBe(true);
    expect(isModeratedHidden(message({ moderationAction: 1, revealed: true }))).toBe(false);
  });

  // The family is several code points joined into one visible emoji and must stay whole. Six emoji
  // are expected to give undefined although nothing else is there, and digits must not count,
  // though Unicode gives them the Emoji property.
  it.each([
    ["👍", ["👍"]],
    ["👨‍👩‍👧 🇫🇷", ["👨‍👩‍👧", "🇫🇷"]],
    ["👍👍👍👍👍👍", undefined],
    ["ok 👍", undefined],
    ["12", undefined],
    [" ", undefined],
  ])("finds only emoji in %j", (text, emojis) => expect(getOnlyEmojis(text)).toEqual(emojis));

  it("writes keys of forwarded messages below their parent", () => {
    expect(getMessageKeyString(message(), message({ chatId: "a_b", timestamp: 7 }))).toBe("a_b:7/g.0.x:5");
  });
});
