/*
 * Checks the wire readers and the writer of outgoing messages together, mostly by feeding small
 * wire messages to the plain reader and comparing the resulting record. The cases cover content,
 * unusable input, quotes, buttons, counters and a round trip from record to wire and back.
 */
import { expect, test } from "vitest";
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { normalizeCounters } from "./counters-reader.ts";
import { serializeOutgoingMessage } from "./outgoing-message.ts";
import { deserializePlainMessage } from "./plain-message-reader.ts";
import { deserializeSystemMessage } from "./system-message-reader.ts";

/**
 * Wraps a plain payload in an envelope; `rest` adds server info or forwards beside it, and
 * `nested` turns on nested forwards.
 */
const read = (plain: WirePlainMessage, rest: ServerMessage = {}, nested = false) =>
  deserializePlainMessage({ ClientMessage: { Plain: plain }, ...rest }, false, nested);

// Each row holds a name, the payload and the expected data. The first row shows that an empty text
// does not hide the sticker next to it, and the broken card shows that unreadable JSON leaves no
// data rather than throwing.
test.each<[string, WirePlainMessage, object | undefined]>([
  [
    "a sticker beside an empty text",
    { Text: {}, Sticker: { Id: "s", SetId: "p" } },
    { sticker: { id: "s", set_id: "p" } },
  ],
  ["a card inside a text", { Text: { MessageText: "x", Card: '{"states":[]}' } }, { card: { data: { states: [] } } }],
  ["a broken card", { Card: { Card: "{" } }, undefined],
  [
    "a gallery",
    { Gallery: { Items: [{ Image: { Width: 4, FileInfo: { Id: "f", Size: 9 } } }], Text: "two" } },
    {
      gallery: { items: [{ width: 4, height: 0, file_info: { id: "f", name: "", size: 9, source: 0 } }], text: "two" },
    },
  ],
  [
    "a poll",
    { Poll: { Title: "?", Answers: ["a"], Results: { Version: 2 } } },
    {
      poll: {
        title: "?",
        answers: ["a"],
        isAnonymous: false,
        maxChoices: 1,
        results: { answers: [], votedCount: 0, version: 2, completed: false, recentVoters: [] },
      },
    },
  ],
])("content is %s", (_, plain, data) => {
  // toEqual ignores keys whose value is undefined, so a row need not list absent fields.
  expect(read(plain).data).toEqual(data);
});

test("words that are none never reach a message", () => {
  // The cast gets an object past the type check, as a malformed answer would at run time.
  const words = { a: 1 } as unknown as string;
  const generic = { GenericMessage: { MessageText: words, LocKey: words } };
  const contents = [
    read({ Text: { MessageText: words } }).data,
    read({ Gallery: { Text: words } }).data,
    read({ Voice: { Text: words } }).data,
    deserializeSystemMessage({ ClientMessage: { SystemMessage: generic } }).data,
  ];
  // Searching the serialized text finds the object at any depth, whichever field it might have
  // slipped into.
  expect(JSON.stringify(contents)).not.toContain('"a":1');
});

test("a file or sticker leads to nothing but a file", () => {
  // The two readers show a refused id differently: the image has no file id left, the sticker
  // keeps an empty one.
  const readIds = (id: string) => {
    const image = read({ Image: { FileInfo: { Id: id } } }).data?.image?.file_info.id;
    return [image, read({ Sticker: { Id: id } }).data?.sticker?.id];
  };
  // In a URL, dot segments, encoded dots, backslashes, a tab, a query or fragment mark, or a
  // leading double slash would make the id point somewhere other than the file it names.
  for (const id of [
    "../idgate",
    "a/../b",
    "file/.",
    "a?b",
    "a#b",
    "a\\..\\b",
    ".\t./b",
    "%2e%2e/b",
    "//evil.example",
  ]) {
    expect(readIds(id)).toEqual([undefined, ""]);
  }
  // Ordinary slashes and a dot within a name must still pass unchanged.
  for (const id of ["disk/0-1", "sticker/a/b.c"]) expect(readIds(id)).toEqual([id, id]);
});

test("a message that was sent without sound comes as one", () => {
  // The behaviour is kept as its own field, since isSilent is set for SILENT alone.
  const info = { NotificationBehaviour: NotificationBehaviour.MUTED };
  expect(read({}, { ServerMessageInfo: info }).notificationBehaviour).toBe(NotificationBehaviour.MUTED);
});

test("a quote belongs to the reply, or to each of the forwarded messages", () => {
  // Every forward built here carries one of its own, "deep", which shows whether nesting was
  // followed.
  const forward = (ChatId: string) => ({ Payload: { ChatId }, ForwardedMessages: [{ Payload: { ChatId: "deep" } }] });
  const plain = { ChatId: "a_b", ForwardedMessageStyles: [{ Quote: "first" }, { Quote: "second" }] };
  // One forward from the message's own chat "a_b" makes it a reply, so the first quote lands on
  // the reply and the second is not used.
  const reply = read(plain, { ForwardedMessages: [forward("a_b")] }, true);
  expect([reply.quoteFragment, reply.forwarded?.[0]?.quoteFragment]).toEqual(["first", undefined]);
  // Two forwards from other chats take the quotes by position, and the outer message gets none.
  const forwards = read(plain, { ForwardedMessages: [forward("x"), forward("y")] }, true);
  expect(forwards.quoteFragment).toBeUndefined();
  expect(forwards.forwarded?.map(message => message.quoteFragment)).toEqual(["first", "second"]);
  expect(forwards.forwarded?.[0]?.forwarded).toHaveLength(1);
  // With nesting off, the first quote goes to the outer message even though this is no reply, and
  // the deep forward is dropped.
  const flat = read(plain, { ForwardedMessages: [forward("x")] });
  expect([flat.quoteFragment, flat.forwarded?.[0]?.forwarded]).toEqual(["first", undefined]);
});

test("buttons that cannot be carried out stay, so that the bot can be told", () => {
  // In order: a server action whose payload stays a string, a client action that is parsed, one
  // with broken JSON, and one whose name is not supported.
  const directives = [
    { Type: "server_action", Name: "save", Payload: '{"a":1}' },
    { Type: "client_action", Name: "open_uri", Payload: '{"uri":"https://messenger.test"}' },
    { Type: "client_action", Name: "open_uri", Payload: "{" },
    { Type: "client_action", Name: "set_elements_state", Payload: '{"ids":[],"state":"hidden","timeout_seconds":1}' },
  ];
  // The second button has no id and is left out, which is why `others` is expected to be empty.
  const ActionButtons = [{ Id: "b", Title: "Do", Directives: directives }, { Title: "no id" }];
  const [button, ...others] = read({ ActionButtonsHolder: { ActionButtons } }).actionButtonsHolder?.actionButtons ?? [];
  expect(others).toEqual([]);
  // The last two directives are replaced by a payload that names what failed, so the button keeps
  // all four.
  expect(button?.directives.map(({ payload }) => payload)).toEqual([
    '{"a":1}',
    { uri: "https://messenger.test" },
    { InvalidDirectivePayload: { Name: "open_uri" } },
    { UnsupportedDirective: { Name: "set_elements_state" } },
  ]);
  // The second suggest has no title and is dropped; the first uses its title as text too.
  const CustomPayload = '{"suggest":[{"title":"Yes","payload":{"callback_data":{"id":1}}},{"url":"x"}]}';
  expect(read({ CustomPayload }).inlineButtons).toEqual([{ title: "Yes", text: "Yes", callbackData: { id: 1 } }]);
});

test("a message was seen once at least, its counters say what was counted; threads stand before their chat", () => {
  const thread = (Timestamp: number) => ({
    ServerMessage: { ClientMessage: { Plain: {} }, ServerMessageInfo: { Timestamp, ThreadState: { LastSeqNo: 2 } } },
  });
  // Without a Views value the plain reader says 1, whereas the counters below report 0 for the
  // same absence.
  expect(read({}).views).toBe(1);
  // The empty second chat has no id and must add nothing to the counters.
  const counters = normalizeCounters({
    Chats: [
      { ChatId: "g.0.x", ChatInfo: { MemberCount: 4 }, LastSeqNo: 9, Messages: [thread(1000), thread(2000)] },
      {},
    ],
  });
  expect(counters.messages.map(({ views, threadMessageCount }) => [views, threadMessageCount])).toEqual([
    [0, 2],
    [0, 2],
  ]);
  // A thread's chat id is made of "t.", the timestamp of its message and the parent chat id, so
  // 1000 in "g.0.x" gives "t.1000.g.0.x".
  expect(counters.conversations.map(({ chat_id, last_seqno }) => [chat_id, last_seqno])).toEqual([
    ["t.1000.g.0.x", 2],
    ["t.2000.g.0.x", 2],
    ["g.0.x", 9],
  ]);
  expect(counters.chats).toEqual([{ chat_id: "g.0.x", members_count: 4 }]);
});

test("what goes out comes back as it was", () => {
  // Version 0 marks the message as local, not yet committed.
  const message: MessageRecord = {
    type: "plain",
    chatId: "a_b",
    messageId: "m1",
    timestamp: 5999,
    from: { guid: "a" },
    version: 0,
    mentions: [{ guid: "b" }],
    data: { file: { file_info: { id: "f", name: "plan.pdf", size: 7, source: 1 } } },
    urlPreviewDisabled: true,
  };
  const sent = serializeOutgoingMessage(message, { callback_data: 1 });
  expect(sent).toMatchObject({ PayloadId: "m1", MentionedUserIds: ["b"], CustomPayload: '{"callback_data":1}' });
  // A local message goes out without its timestamp; only an edit sends one, as the last
  // expectation shows with version 2.
  expect(sent.Timestamp).toBeUndefined();
  expect(read(sent)).toMatchObject({ messageId: "m1", data: message.data, urlPreviewDisabled: true });
  expect(serializeOutgoingMessage({ ...message, version: 2 }).Timestamp).toBe(5999);
});
