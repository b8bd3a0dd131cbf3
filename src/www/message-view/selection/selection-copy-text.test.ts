/*
 * Checks the plain text made from several selected messages: the order, the headings for days and
 * authors, and forwarded messages. Every test starts with a new store filled with the same
 * messages, which are addressed by their minutes after a fixed start.
 */
import { beforeEach, expect, test } from "vitest";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { getMessagesCopyText } from "./selection-copy-text.ts";

let store: AppStore;
/**
 * Milliseconds times 1000 are microseconds. Months count from zero, so 5 is June, and the hour is
 * local, which gives 09:05 in whatever time zone the test runs.
 */
const start = new Date(2026, 5, 11, 9, 5).getTime() * 1000;
/**
 * A minute is 60e6 microseconds, so 1440 is the same time on the next day.
 */
const at = (minutes: number) => start + minutes * 60e6;
const write = (minutes: number, guid: string, text: string, fields: Partial<MessageRecord> = {}) =>
  makeMessage(minutes, {
    timestamp: at(minutes),
    from: { guid, display_name: guid },
    data: { text: { message_text: text } },
    ...fields,
  });
/**
 * The keys keep the order of the arguments, which lets a test select out of order.
 */
const copy = (format: "text" | "html", ...minutes: number[]) =>
  getMessagesCopyText(
    store.getState(),
    minutes.map(each => ({ chatId: groupId, timestamp: at(each) })),
    format,
  );

beforeEach(() => {
  store = createAppStore({ authId: me });
  const forwarded = [write(-900, "Carl", "old news", { chatId: "g.0.other" })];
  const messages = [
    write(0, "Anna", "**first**"),
    write(1, "Anna", "second"),
    write(2, "Ben", "third"),
    write(1440, "Ben", "", { data: undefined, forwarded }),
    write(1441, "<img src=x onerror=alert(1)>", "1 < 2"),
  ];
  store.dispatch(sharedActions.replaceMessages(messages, me));
});

// Minutes 2, 0, 1 come out as 0, 1, 2, and Anna's second message gets no heading of its own. Ben's
// message of the next day has no text, only the forwarded line.
test("copies each day and each author once, whatever the order of selecting", () => {
  expect(copy("text", 2, 0, 1)).toBe("11 June 2026\n\nAnna, 09:05:\nfirst\n\nsecond\n\nBen, 09:07:\nthird");
  expect(copy("text", 0, 1440)).toBe(
    "11 June 2026\n\nAnna, 09:05:\nfirst\n\n12 June 2026\n\nBen, 09:05:\n→ Carl: old news",
  );
});
