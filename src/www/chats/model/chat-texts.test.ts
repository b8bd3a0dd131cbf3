/*
 * Pins the texts and keys that the chat helpers choose: errors on adding members, chat links, the
 * look of a finished meeting and the handler of a system message. The helpers run for real against
 * a small English dictionary, while configuration and handlers are stubs that carry just what a
 * case reads.
 */
import { beforeEach, expect, it } from "vitest";
import { update } from "#shared/i18n/i18n.ts";
import { getAddToChatErrorKey, getGroupsNotAddedText } from "./add-member-errors.ts";
import { buildChatLink } from "./chat-link.ts";
import { getMeetingStatusView, MeetingEndReason } from "./meeting-status-view.ts";
import { matchSystemMessage } from "./system-message.ts";

// Loaded before each test, so the expected sentences depend on these strings and not on the real
// translations.
beforeEach(() =>
  update("en", { not_added: "{names} without {userName}", common: { andmore: "and {quantity} more" }, known: "Known" }),
);

const privacy = { reason: "blocked_by_privacy_settings" };
const wall = { reason: "join_denied" };

// The total matters as much as the reasons: two privacy denials and one wall give the joinwall key
// for a total of 3, but the default key for a total of 0.
it.each([
  { denials: [], total: 0, key: "default" },
  { denials: [privacy], total: 1, key: "add_to_chat_privacy_blocked" },
  { denials: [privacy, privacy], total: 2, key: "add_to_chat_many_blocked" },
  { denials: [wall, wall], total: 0, key: "add_to_chat_blocked_by_joinwall_many" },
  { denials: [wall], total: 1, key: "add_to_chat_blocked_by_joinwall" },
  { denials: [privacy, privacy, wall], total: 3, key: "add_to_chat_blocked_by_joinwall_one_of_many" },
  { denials: [privacy, privacy, wall], total: 0, key: "default" },
])("tells $key for $denials.length denials of $total", ({ denials, total, key }) => {
  expect(getAddToChatErrorKey(denials, total)).toBe(`error.${key}`);
});

it("names at most three groups that were not added", () => {
  const lookup = {
    groups: new Map([
      [1, "A"],
      [2, "B"],
    ]),
    departments: new Map([
      [3, "C"],
      [4, "D"],
    ]),
  };
  // With the two groups this makes five ids. A, B and C are named and D becomes the "1 more"; id
  // 5, which belongs to organisation 8 and has no name in the lookup, is not counted.
  const refs = [
    { id: 3, organization_id: 7 },
    { id: 4, organization_id: 7 },
    { id: 5, organization_id: 8 },
  ];
  const text = getGroupsNotAddedText({ group_ids: [1, 2], department_refs: refs }, "not_added", lookup, "Ann", 7);
  expect(text).toBe("«A», «B», «C» without Ann and 1 more.");
});

it("links to a page that opens outside the client", () => {
  // Answers undefined for a name that was not given, so the first link is built without
  // `messengerLinkOrigin`.
  const config = (values: Record<string, string>) =>
    ({ get: (name: string) => values[name] }) as unknown as Parameters<typeof buildChatLink>[0];
  const site = config({ baseUrl: "https://messenger.test/chat" });
  expect(buildChatLink(site, false, "#/c/news", { a: "1" })).toBe("https://messenger.test/chat/#/c/news?a=1");
  const own = config({ baseUrl: "https://messenger.test/chat", messengerLinkOrigin: "https://m.test" });
  // The origin comes from `messengerLinkOrigin`, but the path `/chat` still comes from `baseUrl`.
  expect(buildChatLink(own, true, "x")).toBe("https://m.test/chat/x");
});

// The first two rows differ only in `own`: the same cancelled meeting is a failed call for one
// side and a plain outgoing one for the other.
it.each([
  { reason: MeetingEndReason.CANCELED, own: false, video: false, icon: "call-failed-solid", status: "failed" },
  { reason: MeetingEndReason.CANCELED, own: true, video: false, icon: "call-out-solid", status: undefined },
  { reason: MeetingEndReason.TIMEOUT, own: true, video: true, icon: "camera-cancel-solid", status: undefined },
  { reason: MeetingEndReason.EMPTY, own: true, video: false, icon: "call-solid", status: undefined },
])("shows $icon for reason $reason, own $own", ({ reason, own, video, icon, status }) => {
  expect(getMeetingStatusView(reason, own, video)).toEqual({ callIcon: icon, status });
});

it("falls back to the plain text of a system message that this version has no text for", () => {
  const kinds = [
    "left",
    "joined",
    "joinedByLink",
    "created",
    "membersChanged",
    "callInfo",
    "infoChanged",
    "meetingStarted",
    "meetingEnded",
    "meetingInfo",
    "unknown",
  ];
  // Each handler returns its own name, so the result tells which one was called.
  const handlers = {
    ...Object.fromEntries(kinds.map(kind => [kind, () => kind])),
    genericMessageText: (text: string) => text,
  } as unknown as Parameters<typeof matchSystemMessage<string>>[1];
  const read = (data: object) =>
    matchSystemMessage(
      { chatId: "g.0.x", timestamp: 1, messageId: "", type: "system", from: { guid: "ann" }, data },
      handlers,
    );
  // The key is in the dictionary above, so its translation wins over the plain text; the next case
  // has an unknown key and gets the plain text.
  expect(read({ generic_message_text: "Plain", generic_message_loc_key: "known" })).toBe("Known");
  expect(read({ generic_message_text: "Plain", generic_message_loc_key: "unheard_of" })).toBe("Plain");
  // A specific kind is matched before the generic text.
  expect(read({ left: true, generic_message_text: "Plain" })).toBe("left");
  expect(read({})).toBe("unknown");
});
