/*
 * Checks the preview text of plain, forwarded and system messages through getMessagePreviewText.
 * All previews are read by Tom, and messages come from Anna unless a case names another author, so
 * a case becomes an own message by setting its author to Tom. Expected texts are the English ones.
 */
import { expect, test } from "vitest";
import { ModerationAction, TranslationStatus } from "#shared/protocol/wire-enums.ts";
import { type MessageData, type MessageRecord, MessageType } from "#www/chats/model/message-record.ts";
import { getMessagePreviewText } from "./message-preview.ts";
import type { PreviewOptions } from "./preview-options.ts";

const user = (guid: string, display_name: string) => ({ guid, display_name });
/**
 * Ben's name holds tags on purpose: plain text must show them as they are, and HTML must show them
 * escaped, exactly once.
 */
const [anna, tom, ben] = [user("anna", "Anna"), user("tom", "Tom"), user("ben", "<b>Ben</b>")];
const users = new Map([anna, tom, ben].map(each => [each.guid, each]));

/**
 * The fields come last and replace any default, the author and the type included.
 */
const makeMessage = (data: MessageData | undefined, fields: Partial<MessageRecord> = {}): MessageRecord => ({
  chatId: "g.0.1",
  timestamp: 1,
  messageId: "1",
  type: MessageType.PLAIN,
  from: anna,
  data,
  ...fields,
});
const text = (message_text: string) => ({ text: { message_text } });
const system = (data: MessageData, fields?: Partial<MessageRecord>) =>
  makeMessage(data, { type: MessageType.SYSTEM, ...fields });
/**
 * The viewer is fixed as "tom", which decides what counts as an own message.
 */
const preview = (message: MessageRecord, options?: PreviewOptions) =>
  getMessagePreviewText(message, users, "tom", options);

const poll = { title: "<i>When?</i>", answers: [], isAnonymous: false, maxChoices: 1 };
/**
 * The forwarded text has bold markers, which must be gone from the preview even where HTML is
 * wanted.
 */
const forwarded = [makeMessage(text("**first**"), { from: ben })];

// The "hidden" case passes no hidden option, so the text is still shown although moderation hid
// it. The two missed calls differ only in their author: Tom's own call reads as canceled.
test.each<[string, MessageRecord, PreviewOptions, string]>([
  ["text", makeMessage(text("**hi** @tom"), { mentions: [tom] }), {}, "hi @Tom"],
  ["poll", makeMessage({ poll }), { withPollEmoji: true }, "📊 <i>When?</i>"],
  ["poll in a page", makeMessage({ poll }), { markup: true }, "&lt;i&gt;When?&lt;/i&gt;"],
  ["gallery", makeMessage({ gallery: { items: [] } }), {}, "Images"],
  ["caption", makeMessage({ gallery: { items: [], text: "view" } }), { withGalleryEmoji: true }, "🖼️ view"],
  ["one forward", makeMessage(undefined, { forwarded }), {}, "→ <b>Ben</b>: first"],
  ["forward in a page", makeMessage(undefined, { forwarded }), { markup: true }, "→ &lt;b&gt;Ben&lt;/b&gt;: first"],
  ["hidden", makeMessage(text("a"), { moderationAction: ModerationAction.HIDE }), {}, "a"],
  ["created", system({ created: { name: "Depot" } }), {}, "Anna created group chat “Depot”"],
  ["missed call", system({ call_info: { callGuid: "1", status: 2 } }), {}, "Missed call"],
  ["own missed call", system({ call_info: { callGuid: "1", status: 2 } }, { from: tom }), {}, "Call canceled"],
])("tells of a message: %s", (_name, message, options, expected) => {
  expect(preview(message, options)).toBe(expected);
});

test("tells who came and who went, guests and groups apart", () => {
  // Ben is a guest in the data both times; only the option withGuestsMarker moves him into a part
  // of his own.
  const change = { added_users: [tom, ben], removed_users: [], guests_guids: ["ben"] };
  const added = system({ members_changed: change });
  expect(preview(added)).toContain("Tom, <b>Ben</b>");
  expect(preview(added, { withGuestsMarker: true })).toMatch(/Tom, .*guest.*<b>Ben<\/b>/);
  const both = system({
    members_changed: { added_users: [tom], removed_users: [ben], removed_groups: [{ group_id: 1, name: "Drivers" }] },
  });
  // The order matters: the author, then who was added, then who was removed, with groups behind
  // people.
  expect(preview(both)).toMatch(/Anna.*Tom.*Ben.*Drivers/);
  expect(preview(both, { markup: true })).toContain('data-guid="ben">&lt;b&gt;Ben&lt;/b&gt;<');
});

test("an own message is never shown translated", () => {
  const translations = { de: { status: TranslationStatus.DONE, text: "hallo" } };
  const message = makeMessage(text("hello"), { translations });
  expect(preview(message, { translationLang: "de" })).toBe("hallo");
  // The same message with the same translation, now from the viewer himself, falls back to the
  // original text.
  expect(preview({ ...message, from: tom }, { translationLang: "de" })).toBe("hello");
});
