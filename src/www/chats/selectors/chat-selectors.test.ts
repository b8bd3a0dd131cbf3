/*
 * Checks the chat selectors against real store states instead of hand-made objects. Most tests
 * call makeState, which fills a new store through the same updateHistory action each time and
 * varies only the flags; the last one builds its own store because it must dispatch again
 * afterwards. Texts come from a small English dictionary loaded once before the tests, so the
 * expected strings depend on it.
 */
import { beforeAll, describe, expect, it } from "vitest";
import { backendConfigDefaults } from "#config/backend-config-defaults.ts";
import { update } from "#shared/i18n/i18n.ts";
import type { FlagValues } from "#shared/page-parameters.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { makeRelations } from "#www/chats/model/chat-relations.ts";
import { rightsToMask } from "#www/chats/model/chat-rights.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { getChatAvatar, getUserAvatarByGuid } from "./avatar-selectors.ts";
import {
  canSendFiles,
  canSendPolls,
  canSendVoiceMessagesByConfig,
  isChatCapabilityEnabled,
} from "./chat-capabilities.ts";
import { getChatListItemPreview, getChatListPreview } from "./chat-list-preview.ts";
import { canDownloadFilesInChat } from "./chat-rights-by-id.ts";
import { getChatTitle } from "./chat-selectors.ts";
import { describeLastMessage } from "./message-text-selectors.ts";
import { isChatReadonly } from "./readonly-chats.ts";

const chatId = makePrivateChatId(me, friend);

/**
 * The fixture has a private chat with Ann, a named group, a group in namespace 13 and a thread in
 * the first group. Only "g.0.one" has a history, with one message, which is also the one that the
 * thread "t.5000.g.0.one" starts from.
 */
function makeState(flags: FlagValues = {}) {
  const store = createAppStore({ authId: me, flags: { base: flags, runtime: {} }, config: backendConfigDefaults });
  const users = [
    { guid: friend, display_name: "Ann", version: 3 },
    { guid: me, display_name: "Me", version: 1 },
  ];
  // The mask grants "read" alone, so other rights are missing from "g.0.one" once a flag makes
  // them count.
  const relations = makeRelations(rightsToMask(["read"]), 1, 1);
  store.dispatch(
    sharedActions.updateHistory({
      users,
      chats: [
        makeChat(chatId),
        makeChat("g.0.one", { name: "Group", relations }),
        makeChat("g.13.two"),
        makeChat("t.5000.g.0.one"),
      ],
      histories: [makeHistory("g.0.one", [makeMessage(5)])],
    }),
  );
  return store.getState();
}

// The plural has an empty first form and a second one with the number; two forwarded messages use
// the second.
beforeAll(() =>
  update("en", {
    common: { saved_messages: "Saved", you: "You" },
    chat: { plural_messages: ["", "{value} messages"] },
  }),
);

describe("preview of the last message", () => {
  // The message is passed straight to the selector and is not put in the store, so fields can be
  // overridden case by case. An id without a chat would give undefined and fail the match.
  const read = (fields: Partial<MessageRecord>, id = "g.0.one") => {
    const state = makeState();
    const chat = state.chats.get(id);
    return chat && getChatListItemPreview(state, chat, makeMessage(9, { chatId: id, ...fields }));
  };

  it("names the author where several people write", () => {
    expect(read({})).toMatchObject({ author: "Ann:", text: "text 9", date: 9000 });
    expect(read({ from: { guid: me } })).toMatchObject({ author: "You:", status: "sent" });
    // In a private chat the partner is the only other author, so no name is expected.
    expect(read({}, chatId)).toMatchObject({ author: undefined, text: "text 9" });
  });

  it("shows what is forwarded", () => {
    const forwarded = [makeMessage(1, { chatId: "g.0.other" })];
    // Clearing data leaves a message that only forwards, which takes the branch with the arrow.
    // Both names are Ann, because she wrote the original and passed it on.
    expect(read({ data: undefined, forwarded })).toMatchObject({ author: "Ann → Ann:", text: "text 1" });
    const many = read({ data: undefined, forwarded: [...forwarded, ...forwarded] });
    expect(many).toMatchObject({ author: "Ann: →", text: "2 messages" });
  });
});

it("tells who hears a chat what came last, and from whom", () => {
  expect(describeLastMessage(makeState(), "g.0.one")).toEqual(["Ann", "text 5"]);
  // The private chat is known but has no message, so there is nothing to announce: an empty list,
  // not a list of blanks.
  expect(describeLastMessage(makeState(), chatId)).toEqual([]);
});

describe("chats of the store", () => {
  it("go by the name of the partner, the group or whoever began the thread", () => {
    const state = makeState();
    // One id for each way to a title: partner, group name, author of the thread's first message,
    // saved messages, and an unknown chat, whose title is empty.
    const titles = [chatId, "g.0.one", "t.5000.g.0.one", `${me}_${me}`, "g.0.unknown"].map(id =>
      getChatTitle(state, id),
    );
    expect(titles).toEqual(["Ann", "Group", "Ann", "Saved", ""]);
    // For notifications the same thread takes the title of its parent instead.
    expect(getChatTitle(state, "t.5000.g.0.one", true)).toBe("Group");
  });

  it("keep the same avatar object while nothing changed", () => {
    const state = makeState();
    expect(getChatAvatar(state, chatId)).toMatchObject({ monogram: "A" });
    // toBe compares identity, and the two sides come from separately built stores: the avatar
    // object must be shared by equal input, not merely by one state.
    expect(getChatAvatar(state, chatId)).toBe(getUserAvatarByGuid(makeState(), friend));
    expect(getChatAvatar(state, "g.0.one")).toBe(getChatAvatar(state, "g.0.one"));
  });

  it("ask rights of guests only once the flag says that the backend keeps them", () => {
    // The chat is unknown here, yet the answer is true, since with the flag off the right is not
    // looked up at all.
    expect(canDownloadFilesInChat(makeState(), "g.0.unknown")).toBe(true);
    expect(canDownloadFilesInChat(makeState({ enableGuestRights: "1" }), "g.0.one")).toBe(false);
  });

  it("offer what the configuration allows for their namespace", () => {
    const state = makeState({ enablePolls: "1" });
    // The namespace is the number in the id, and it decides even for a chat that the store lacks:
    // "g.13.unknown" is refused like "g.13.two".
    expect([
      canSendFiles(state, "g.0.one"),
      canSendFiles(state, "g.13.two"),
      canSendFiles(state, "g.13.unknown"),
    ]).toEqual([true, false, false]);
    // The flag alone is not enough: with it on, the group may have polls and the private chat may
    // not.
    expect([canSendPolls(state, "g.0.one"), canSendPolls(state, chatId), canSendPolls(makeState(), "g.0.one")]).toEqual(
      [true, false, false],
    );
    // The list of namespaces is text with a space after the comma, and "g.1.x" must still match
    // its 1. The second state has neither flag.
    const voiced = makeState({ voice: "1", enableVoiceMessagesInNS: "1, 2" });
    expect([canSendVoiceMessagesByConfig(voiced, "g.1.x"), canSendVoiceMessagesByConfig(state, "g.1.x")]).toEqual([
      true,
      false,
    ]);
    expect(isChatCapabilityEnabled(makeState({ ignoreRestrictions: "1" }), "g.13.two", "threads")).toBe(true);
  });

  // The cases cover no flag, the global switch, and a configuration by namespace. JSON with
  // escaped quotes must read like plain JSON, and broken JSON must leave every chat writable. With
  // default "enabled" and 13 disabled, only "g.0.one" is read-only. Threads follow the namespace
  // of their parent's id.
  it.each([
    { flags: {}, readonly: [] },
    { flags: { readOnly: "1" }, readonly: ["g.0.one", "g.13.two", "t.5000.g.13.two"] },
    {
      flags: { readonlyConfig: "{&quot;enabled&quot;:{&quot;ns&quot;:[13]}}" },
      readonly: ["g.13.two", "t.5000.g.13.two"],
    },
    { flags: { readonlyConfig: '{"default":"enabled","disabled":{"ns":[13]}}' }, readonly: ["g.0.one"] },
    { flags: { readonlyConfig: '{"default":' }, readonly: [] },
  ])("are read-only by $flags: $readonly", ({ flags, readonly }) => {
    const state = makeState(flags);
    const ids = ["g.0.one", "g.13.two", "t.5000.g.13.two"];
    expect(ids.filter(id => isChatReadonly(state, id))).toEqual(readonly);
  });
});

describe("the row of a chat whose history was cleared", () => {
  it("shows nothing of the messages before", () => {
    const state = createAppStore({ authId: me });
    const [chat, last] = [makeChat(), makeMessage(2)];
    state.dispatch(
      sharedActions.updateHistory({
        authId: me,
        chats: [chat],
        histories: [makeHistory(groupId, [makeMessage(1), last])],
      }),
    );
    // The text is checked before clearing, so that its absence later proves the clearing and not a
    // history that was never stored.
    expect(getChatListPreview(state.getState(), chat).text).toBeTruthy();
    // The start is set at the timestamp of the last message, which must itself disappear: neither
    // its text nor its date may remain.
    state.dispatch(sharedActions.updateHistoryStartTs(groupId, last.timestamp, 2));
    const { text, date } = getChatListPreview(state.getState(), chat);
    expect([text, date]).toEqual([undefined, undefined]);
  });
});
