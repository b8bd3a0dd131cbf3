/*
 * Checks the readers of users, chats, system messages and whole histories against small wire
 * records. Most expectations use toMatchObject, which ignores extra fields, so a field that must
 * be absent gets an assertion of its own. The expected numbers for rights and roles follow the
 * tables in the chat model and change with them.
 */
import { expect, test } from "vitest";
import type { WireChatHistory } from "#shared/protocol/history.ts";
import type { RegistryChat } from "#shared/protocol/registry-records.ts";
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { deserializeChat, normalizeVeskGroupChat, normalizeVeskPrivateChat } from "./chat-readers.ts";
import { normalizeHistory } from "./history-reader.ts";
import { deserializeSystemContent } from "./system-message-reader.ts";
import { deserializeWhoami } from "./user-readers.ts";
import { deserializeUserStatus } from "./user-status.ts";

test("the signed-in user comes with organisations by id and the status of the moment", () => {
  // An answer without UserInfo gives no user at all, not one made of defaults.
  expect(deserializeWhoami({})).toBeUndefined();
  // Several fallbacks are set off at once: an empty PublicName, an OrganizationId of 0 and a
  // status without a timestamp.
  const user = deserializeWhoami({
    UserInfo: {
      Guid: "a",
      DisplayName: "Anna",
      PublicName: "",
      Version: 3,
      OrganizationInfos: [{ OrganizationId: 0 }],
    },
    UserStatusInfo: { UserStatus: { Availability: 2, Duration: 90 } },
    CurrentTime: 5000999,
  });
  // The empty public name gives way to the display name, and organisation 0 is filed under
  // defaultOrgId. Duration 90 becomes 90000, and CurrentTime 5000999 is divided by 1000 and cut to
  // 5000.
  expect(user).toMatchObject({
    public_name: "Anna",
    partial_info: false,
    organizations: { [defaultOrgId]: { organization_id: defaultOrgId, is_guest: false, public: false } },
    userStatus: { availability: "busy", timestamp: 0, duration: 90000, serverCurrentTime: 5000 },
  });
  expect(user).not.toHaveProperty("phone");
  // An empty status still yields a full record: the guid and the timestamp 7 are those passed in,
  // and the rest are defaults.
  expect(deserializeUserStatus("a", 7, {})).toEqual({
    guid: "a",
    availability: "default",
    notificationMode: "default",
    timestamp: 7,
    duration: 0,
  });
});

// Each row gives a name, a history and the fields expected; undefined means that no chat comes
// out. The private chat has no MyRole, so its rights number is the default mask. The group with
// Version 0 is read as a private chat and fails for want of a partner.
test.each<[string, WireChatHistory, object | undefined]>([
  [
    "a group",
    {
      ChatId: "g.0.x",
      ChatInfo: { Version: 2, Name: "Bench" },
      MyRole: { Role: "admin", Rights: ["read"], Version: 5 },
    },
    { name: "Bench", avatar_id: "", private: false, relations: { rights: 4, version: 5, role: 2 }, lazy: true },
  ],
  [
    "a private chat",
    { ChatId: "a_b", PartnerInfo: { Guid: "b", DisplayName: "Boris", RobotInfo: { IsSupport: true } } },
    { name: "Boris", members: ["a", "b"], partner_guid: "b", is_support: true, relations: { rights: 1330188 } },
  ],
  ["the chat with oneself", { ChatId: "a_a" }, { name: "", members: ["a"], partner_guid: "a", private: true }],
  ["a group without version and partner", { ChatId: "g.0.x", ChatInfo: { Version: 0 } }, undefined],
  ["messages alone", { Messages: [] }, undefined],
])("the chat of a history: %s", (_, history, chat) => {
  const read = deserializeChat(history);
  // toMatchObject needs an object to compare with, so the rows without a chat take the other
  // branch.
  if (chat) expect(read).toMatchObject(chat);
  else expect(read).toBeUndefined();
});

test("chats of the registry get their rights from the membership, or from the chat", () => {
  // The chat has rights, version and role of its own, which count while there is no chat_member.
  const chat: RegistryChat = { chat_id: "g.0.x", rights: ["join"], role_version: 3, role: "member" };
  expect(normalizeVeskGroupChat(chat).relations).toEqual({ rights: 1, version: 3, role: 1 });
  // The same chat with a membership: its values replace all three of the chat's own, and nothing
  // is merged.
  const left = normalizeVeskGroupChat({ ...chat, chat_member: { role: "gone", rights: ["leave"], version: 9 } });
  expect(left.relations).toEqual({ rights: 2, version: 9, role: 3 });
  // The role is kept as an index within relations and must not leak into the record through the
  // remaining fields.
  expect(left).not.toHaveProperty("role");
  const partner = { guid: "b", display_name: "Boris" };
  // The registry chat has no name, so the partner supplies it along with partner_guid.
  expect(normalizeVeskPrivateChat({ chat_id: "a_b", version: 1 }, partner)).toMatchObject({
    name: "Boris",
    partner_guid: "b",
  });
});

test.each([
  ["a member who left says nothing else", { UserAction: 0, GenericMessage: { MessageText: "bye" } }, { left: true }],
  ["a generic text", { GenericMessage: { LocKey: "k" } }, { generic_message_text: "", generic_message_loc_key: "k" }],
  [
    "a meeting between two",
    { PersonalMeetingEndedMessage: { MeetingId: "m" } },
    { meeting_info: { meetingId: "m", reason: 0, isVideoCall: true } },
  ],
  ["nothing known", {}, undefined],
] as const)("a system message tells %s", (_, wire, content) => {
  // toEqual rejects additional fields, which proves in the first row that the words "bye" are
  // dropped once the member has left. The other rows show the defaults: an empty text beside a
  // LocKey, and reason 0 for a meeting.
  expect(deserializeSystemContent(wire)).toEqual(content);
});

test("a history keeps messages of unknown kinds in their place and says what the user read", () => {
  // One number serves as timestamp and sequence number, so 1000, 2000 and 3000 also give the order
  // of the messages.
  const at = (Timestamp: number) => ({ Timestamp, SeqNo: Timestamp, Version: 1 });
  const answer = {
    Chats: [
      {
        ChatId: "a_b",
        PartnerInfo: { Guid: "b", DisplayName: "Boris" },
        LastTsMcs: 3000,
        LastSeqNo: 3,
        LastSeenByMeSeqNo: 2,
        LastSeenByMeVersion: 1,
        LastSeenByMeVersion2: 7,
        ApprovedByMe: true,
        MentionTsMcs: [1000],
        Messages: [
          { ServerMessage: { ClientMessage: { Plain: { PayloadId: "p" } }, ServerMessageInfo: at(1000) } },
          {
            ServerMessage: {
              ClientMessage: { SystemMessage: { UserAction: 1 } as const },
              ServerMessageInfo: at(2000),
            },
          },
          { ServerMessage: { ClientMessage: {}, ServerMessageInfo: at(3000) } },
        ],
      },
      { ChatId: "a_c" },
    ],
  };
  // The filter refuses a_c. Within toMatchObject arrays must agree in length, so the lists with
  // one entry below prove that it is gone from histories and chats.
  const read = normalizeHistory(answer, { withMentionTsMcs: true, filter: ({ ChatId }) => ChatId !== "a_c" });
  // The version 7 comes from LastSeenByMeVersion2, which wins over the older field with its 1.
  // User b is known from PartnerInfo alone.
  expect(read).toMatchObject({
    histories: [{ chat_id: "a_b", last_seen_by_me_version: 7, approved_by_me: true, mentionsTs: [1000] }],
    chats: [{ chat_id: "a_b" }],
    users: [{ guid: "b" }],
    maxHistoryTimestamp: 3000,
  });
  // Only the type and the ids are compared. A plain message takes its PayloadId as id, while the
  // other two get one made of type and timestamp. The message with an empty ClientMessage must
  // stay in the list as unknown.
  const messages = read.histories[0]?.messages.map(({ type, messageId, chatId }) => [type, messageId, chatId]);
  expect(messages).toEqual([
    ["plain", "p", "a_b"],
    ["system", "system-2000", "a_b"],
    ["unknown", "unknown-3000", "a_b"],
  ]);
  // The same answer without a filter: a_b is still first, and its approval must be missing because
  // personal fields are dropped.
  expect(normalizeHistory(answer, { personalFieldsDropped: true }).histories[0]).not.toHaveProperty("approved_by_me");
});
