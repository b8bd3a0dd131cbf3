/*
 * Checks the control orders and the bots through real connections to one service that all tests
 * here share. `order` posts to the control routes, and the test clients then show what arrived or
 * was refused. Since the service is shared, a test has to undo what would disturb the next one, as
 * the first does with the rate limit.
 */
import { once } from "node:events";
import { afterAll, beforeAll, expect, test } from "vitest";
import { privateChatId } from "#service/model/ids.ts";
import { guidOf } from "#service/seed/guid-of.ts";
import { type Service, startService } from "#service/service.ts";
import { TestClient } from "#service/test-client.ts";
import type { HistoryAnswer } from "#shared/protocol/history.ts";
import { CommitStatus } from "#shared/protocol/status.ts";

let service: Service;
beforeAll(async () => {
  service = await startService({ port: 0 });
});
afterAll(() => service.close());

const order = async (name: string, body: object) => {
  const url = `http://127.0.0.1:${service.port}/control/${name}`;
  // Expects 200 inside the helper, so a mistyped order fails here and not later as a missing
  // event.
  expect((await fetch(url, { method: "POST", body: JSON.stringify(body) })).status).toBe(200);
};
/**
 * The id is computed from the two people, so no request is needed to learn it.
 */
const chatWith = (login: string) => privateChatId(guidOf("anna"), guidOf(login));
const write = (login: string, text: string) => ({ Plain: { ChatId: chatWith(login), Text: { MessageText: text } } });

test("orders fail calls, push events, close sessions and expire tokens", async () => {
  const anna = await TestClient.open(service.port, "test-anna");
  // A planned fault is used up by the first call of its method: the first push below meets it, the
  // second goes through.
  await order("fault", { method: "push", status: CommitStatus.BANNED, delay: 5 });
  expect(await anna.push(write("mira", "Hello"))).toEqual({ Status: CommitStatus.BANNED });
  expect((await anna.push(write("mira", "Hello"))).Status).toBe(CommitStatus.FULLY_COMMITTED);

  await order("push", { login: "anna", from: "mira", message: { Typing: { ChatId: chatWith("mira") } } });
  expect(await anna.received(message => message.ClientMessage?.Typing)).toMatchObject({
    ServerMessageInfo: { From: { Guid: guidOf("mira") } },
  });

  // With a count of 1 the second of two quick messages has to be refused.
  await order("rate-limit", { count: 1 });
  await anna.push(write("mira", "One"));
  const limited = await anna.push(write("mira", "Two"));
  expect(limited).toMatchObject({ Status: CommitStatus.RATE_LIMIT_EXCEEDED, RateLimit: { WaitFor: 10 } });
  // Without a count the limit goes back to 0; otherwise the later tests, which write several
  // messages in a row, would run into it.
  await order("rate-limit", {});

  // Listens before the order goes out, or the close event could pass unnoticed.
  const closed = once(anna.socket, "close");
  await order("close", { login: "anna", code: 4004, reason: "test" });
  // `String` brings code and reason to one type before they are compared.
  expect((await closed).map(String)).toEqual(["4004", "test"]);
  await order("expire-token", { token: "test-kofi" });
  expect(await TestClient.refused(service.port, "test-kofi")).toEqual([4401, "cookie_auth_failed"]);
});

test("a message is moderated and translated for those who read it", async () => {
  const anna = await TestClient.open(service.port, "test-anna");
  const ChatId = chatWith("tomasz");
  // No timestamp, so this and the `moderate` order below both take the last message, the same one
  // that the history request with `Limit: 1` gives.
  await order("translate", { chatId: ChatId, language: "de", text: "Guten Tag" });
  await anna.received(message => message.ClientMessage?.TranslationMessage?.Translation?.Text === "Guten Tag");
  await order("moderate", { chatId: ChatId, action: "DELETE" });
  const TranslationDataFilter = { LanguageCode: "de" };
  const { Chats } = await anna.request<HistoryAnswer>("history", { ChatId, Limit: 1, TranslationDataFilter });
  const message = Chats?.[0]?.Messages?.[0]?.ServerMessage;
  // 2 is the value that the `DELETE` order leads to; the translation is still there although the
  // text is gone.
  expect(message?.ServerMessageInfo).toMatchObject({ ModerationAction: 2, Translation: { Text: "Guten Tag" } });
  expect(message?.ClientMessage?.Plain?.Text).toBeUndefined();
  anna.close();
});

test("bots answer: one echoes, one keeps the beat, one sends every kind of message", async () => {
  const anna = await TestClient.open(service.port, "test-anna");
  const from = (login: string) =>
    anna.pushed.filter(
      ({ ClientMessage, ServerMessageInfo }) => ClientMessage?.Plain && ServerMessageInfo?.From?.Guid === guidOf(login),
    );
  await anna.push(write("echo", "Is anybody there?"));
  // The sender has to be checked as well, because Anna's own message has the same text.
  await anna.received(
    message =>
      message.ServerMessageInfo?.From?.Guid === guidOf("echo") &&
      message.ClientMessage?.Plain?.Text?.MessageText === "Is anybody there?",
  );
  await anna.push(write("metronome", "start 0.05"));
  await anna.until(() => from("metronome").length > 4);
  await anna.push(write("metronome", "stop"));
  await anna.push(write("sampler", "all"));
  // The sampler has 18 samples, so more than 17 messages means that all have come. A new sample
  // raises this number.
  await anna.until(() => from("sampler").length > 17);
  // 30 leaves room for the 18 samples and the few other messages of this chat.
  const { Chats } = await anna.request<HistoryAnswer>("history", { ChatId: chatWith("sampler"), Limit: 30 });
  const kinds = new Set(
    Chats?.[0]?.Messages?.flatMap(({ ServerMessage }) => Object.keys(ServerMessage?.ClientMessage?.Plain ?? {})),
  );
  const expected = ["Text", "Image", "Gallery", "MiscFile", "Voice", "Sticker", "Poll", "Card", "CustomPayload"];
  // The set also holds fields such as `ChatId`, so the test asks only that the expected kinds are
  // among them.
  expect([...kinds]).toEqual(expect.arrayContaining(expected));
  anna.close();
});
