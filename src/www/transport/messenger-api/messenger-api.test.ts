/*
 * Runs the messenger API on a fake transport whose methods are all the same mock, and checks what
 * is sent and which events come out. Since `sent` reads the last request of whatever method, each
 * expectation has to follow its own call. The API and the mock live through the whole file; the
 * event list is emptied before each test, and the language port and the error counter are set back
 * after it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { Signal } from "#shared/signal/signal.ts";
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import { setErrorCounter } from "#www/foundations/telemetry/error-counter.ts";
import { setTransportPorts } from "#www/transport/ports.ts";
import { createMessengerApi } from "./create-messenger-api.ts";

/**
 * Answers with an empty object unless a test queues something else, so the readers also run on
 * answers without a single field.
 */
const request = vi.fn().mockResolvedValue({});
const transport = {
  onMessage: new Signal<ServerMessage>(),
  history: request,
  editHistory: request,
  messageInfo: request,
  pollInfo: request,
  userReactions: request,
  subscribe: request,
  push: request,
  whoami: request,
};
const messengerApi = createMessengerApi(transport);
const events: ServerEvent[] = [];
messengerApi.onMessage.addListener(event => events.push(event));
const sent = () => request.mock.lastCall?.[0];

beforeEach(() => {
  // Emptied in place, because the listener added above keeps pushing into this same array.
  events.length = 0;
});

afterEach(() => {
  // Ports are merged into the present ones, so the default has to be written back explicitly; an
  // empty object would leave "de" in force.
  setTransportPorts({ getTranslationLangCode: () => undefined });
  setErrorCounter(undefined);
});

test("one message means one event, by the first kind that it carries", () => {
  const StateSync = { Payload: '{"type":"user_bucket","data":{"bucket_name":"folders"}}' };
  // Six messages, three events: StateSync wins over the Plain beside it, the second is a Plain
  // with buttons, and the last is a call with a RingingId. Ephemeral, Reaction and a NotifyRinging
  // alone yield nothing.
  for (const ClientMessage of [
    { StateSync, Plain: {} },
    { Plain: {}, PersistentInlineButtons: [{ Id: "b", Title: "Go" }] },
    { Ephemeral: {} },
    { Reaction: { Type: 1 } },
    { MeetingCallingMessage: { NotifyRinging: {} } },
    { MeetingCallingMessage: { RingingId: "r", Ringing: { ToGuid: "b" } } },
  ]) {
    transport.onMessage.dispatch({ ClientMessage });
  }
  // Arrays must agree in length here, so this also proves that the other three messages gave no
  // event.
  expect(events).toMatchObject([
    { type: "STATE_SYNC", data: { payload: { type: "user_bucket" }, meta: {} } },
    { type: "PLAIN", data: { persistentInlineButtons: [{ id: "b" }] } },
    { type: "MEETING_CALLING", data: { ringingId: "r", ringing: { toGuid: "b" } } },
  ]);
});

test("what cannot be read is reported once for its kind", () => {
  const reports: unknown[] = [];
  setErrorCounter({ logError: (_, fields) => reports.push(fields.message), logEventString: () => {} });
  // Each round sends a known kind without content and a kind that does not exist; of the six
  // messages only the first of each kind is reported.
  for (let time = 0; time < 3; time += 1) {
    transport.onMessage.dispatch({ ClientMessage: { MeetingCallingMessage: {} } });
    transport.onMessage.dispatch({ ClientMessage: { Levitation: {} } as object });
  }
  expect([events, reports]).toEqual([[], ["Malformed message MeetingCallingMessage", "Malformed message Levitation"]]);
});

test("counters are asked with open bounds, and translated only where somebody reads the translation", async () => {
  const range = { chatId: "a_b", minTimestamp: 1000, maxTimestamp: 1001 };
  await messengerApi.requestCounters(range);
  expect(sent()).toMatchObject({ MinTimestamp: 999, MaxTimestamp: 1002, MessageDataFilter: { DropPayload: true } });
  // From here on the chat has a language, so translationFor alone decides whether the filter is
  // sent.
  setTransportPorts({ getTranslationLangCode: () => "de" });
  await messengerApi.requestCounters({ ...range, translationFor: [] });
  expect(sent()).not.toHaveProperty("TranslationDataFilter");
  await messengerApi.requestCounters({ ...range, translationFor: [1000] });
  expect(sent().TranslationDataFilter).toEqual({ LanguageCode: "de", TranslationFor: [1000] });
  // The caller names no language, and the one of the chat has to join the filter without
  // displacing TranslationFor.
  await messengerApi.requestChatHistory({ ChatId: "a_b", TranslationDataFilter: { TranslationFor: [1] } });
  expect(sent().TranslationDataFilter).toEqual({ LanguageCode: "de", TranslationFor: [1] });
});

test("a poll inside a forwarded message is named by the message that forwards it", async () => {
  const [poll, parent] = [
    { chatId: "g.0.x", timestamp: 1 },
    { chatId: "a_b", timestamp: 2 },
  ];
  await messengerApi.requestPollInfo({ messageKey: poll, parentMessageKey: parent, answerId: 1 });
  // toEqual passes over the undefined Limit and ReturnResults but would fail on an AnswerFilter,
  // so this also shows that an answerId without a cursor sends none.
  expect(sent()).toEqual({ ChatId: "a_b", Timestamp: 2, ForwardedMessageRef: { ChatId: "g.0.x", Timestamp: 1 } });
  await messengerApi.setVote(poll, [0], parent);
  expect(sent().Vote).toMatchObject({ ChatId: "a_b", ForwardedMessageRef: { ChatId: "g.0.x" }, Choices: [0] });
  // Cursor 0 must not be mistaken for a missing one.
  await messengerApi.requestPollInfo({ messageKey: poll, answerId: 1, cursor: 0 });
  expect(sent()).toMatchObject({ ChatId: "g.0.x", AnswerFilter: { AnswerId: 1, MaxTimestamp: 0 } });
});

test("a sent message answers with its place, and with the wait that the backend asks for", async () => {
  // Serves the next call only; afterwards the mock answers with an empty object again.
  request.mockResolvedValueOnce({ MessageInfo: { Timestamp: 7000, SeqNo: 3 }, RateLimit: { WaitFor: 5 } });
  // Its own timestamp is 1, so the 7000 expected below can come only from the answer.
  const message = { type: "plain", chatId: "a_b", messageId: "m", timestamp: 1, from: { guid: "a" } } as const;
  await expect(messengerApi.sendMessage(message, undefined, 1)).resolves.toEqual({
    messageInfo: { timestamp: 7000, seqno: 3 },
    rate_limit: { wait_for: 5 },
  });
  expect(sent().Plain).toMatchObject({ PayloadId: "m", NotificationBehaviour: 1 });
});
