/*
 * Drives a running service over real sockets: live delivery between two people, the bounds of
 * history pages, and the answers to bad requests. The three tests share one service, started
 * before the first and closed after the last, so what one test writes stays in the world for the
 * next. Each opens clients with the tokens it needs and closes them itself.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { privateChatId } from "#service/model/ids.ts";
import { guidOf } from "#service/seed/guid-of.ts";
import { type Service, startService } from "#service/service.ts";
import { TestClient } from "#service/test-client.ts";
import type { HistoryAnswer } from "#shared/protocol/history.ts";
import { CommitStatus, ResponseStatus } from "#shared/protocol/status.ts";

let service: Service;
beforeAll(async () => {
  // Port 0 lets the system pick a free port; the tests read the real one from `service.port`.
  service = await startService({ port: 0 });
});
afterAll(() => service.close());

const chat = privateChatId(guidOf("anna"), guidOf("mira"));

test("two people write to each other, and every session of both sees what was sent and read", async () => {
  // Anna is signed in twice, so the test can tell delivery to a person from delivery to a single
  // socket.
  const clients = await Promise.all(
    ["anna", "anna", "mira"].map(name => TestClient.open(service.port, `test-${name}`)),
  );
  const [anna, phone, mira] = clients as [TestClient, TestClient, TestClient];
  const answer = await anna.push({ Plain: { ChatId: chat, PayloadId: "first", Text: { MessageText: "Hello" } } });
  expect(answer.Status).toBe(CommitStatus.FULLY_COMMITTED);
  // The sending socket is checked too: besides the answer to its push it gets the message itself,
  // with the same info.
  for (const client of clients) {
    const { ServerMessageInfo: info } = await client.received(
      message => message.ClientMessage?.Plain?.PayloadId === "first",
    );
    expect(info).toMatchObject({ ...answer.MessageInfo, From: { Guid: guidOf("anna") } });
  }
  // The marker carries only a timestamp; the sequence number expected below is filled in by the
  // service.
  await mira.push({ SeenMarker: { ChatId: chat, Timestamp: answer.MessageInfo?.Timestamp } });
  for (const client of [anna, phone]) {
    const seen = await client.received(message => message.ClientMessage?.SeenMarker);
    expect(seen).toMatchObject({
      ClientMessage: { SeenMarker: { SeqNo: answer.MessageInfo?.SeqNo } },
      ServerMessageInfo: { From: { Guid: guidOf("mira") } },
    });
  }
  // The same `PayloadId` from Anna's other session counts as a repeat and brings back the info of
  // the first message.
  const repeated = await phone.push({ Plain: { ChatId: chat, PayloadId: "first", Text: { MessageText: "Hello" } } });
  expect(repeated).toMatchObject({ Status: CommitStatus.DUPLICATE, MessageInfo: answer.MessageInfo });
  for (const client of clients) client.close();
});

test("history pages end where the bounds say", async () => {
  const anna = await TestClient.open(service.port, "test-anna");
  // Reduces a page to its sequence numbers, or to an empty list if no chat came back.
  const ask = async (request: object) => {
    const { Chats } = await anna.request<HistoryAnswer>("history", request);
    return Chats?.[0]?.Messages?.map(entry => entry.ServerMessage?.ServerMessageInfo?.SeqNo) ?? [];
  };
  const diary = [...service.world.chats.values()].find(({ record }) => record.name === "Site diary");
  // Sequence numbers start at 1 and the list at 0, so `at(10)` reads `messages[9]`.
  const at = (seqNo: number) => diary?.messages[seqNo - 1]?.timestamp;
  const ChatId = diary?.id;
  expect(await ask({ ChatId, Limit: 2 })).toEqual([599, 600]);
  // The upper bound is exclusive: message 10 stays out, and the three before it fill the page.
  expect(await ask({ ChatId, Limit: 3, MaxTimestamp: at(10) })).toEqual([7, 8, 9]);
  // The offset moves the end past the bound by two, to 11; five messages counted back from there
  // begin at 7.
  expect(await ask({ ChatId, Limit: 5, Offset: 2, MaxTimestamp: at(10) })).toEqual([7, 8, 9, 10, 11]);
  // Only message 600 lies at or after the bound, so an offset of 3 finds just one, and older
  // messages still fill the page to five.
  expect(await ask({ ChatId, Limit: 5, Offset: 3, MaxTimestamp: at(600) })).toEqual([596, 597, 598, 599, 600]);
  // Both bounds are exclusive, which leaves 8 and 9 although the limit would admit more.
  expect(await ask({ ChatId, Limit: 9, MinTimestamp: at(7), MaxTimestamp: at(10) })).toEqual([8, 9]);
  const all = await anna.request<HistoryAnswer>("history", { Limit: 0 });
  expect(all.Chats?.length).toBeGreaterThan(15);
  expect(all.Chats?.every(entry => entry.ChatInfo ?? entry.PartnerInfo)).toBe(true);
  anna.close();
});

test("strangers, foreign chats and malformed frames get the protocol's own errors", async () => {
  expect(await TestClient.refused(service.port, "wrong")).toEqual([4401, "cookie_auth_failed"]);
  const anna = await TestClient.open(service.port, "test-anna");
  const foreign = privateChatId(guidOf("mira"), guidOf("tomasz"));
  const text = { Text: { MessageText: "Hello" } };
  const cases = [
    [{ Plain: { ChatId: foreign, ...text } }, CommitStatus.SENDER_NOT_IN_CHAT],
    [{ Plain: { ChatId: "nowhere", ...text } }, CommitStatus.NO_SUCH_CHAT],
    [{ Plain: { ChatId: chat } }, CommitStatus.BAD_REQUEST],
    [{ Plain: { ChatId: chat, Text: { MessageText: "x".repeat(20000) } } }, CommitStatus.BAD_REQUEST],
    [{ Plain: { ChatId: chat, Text: { MessageText: 5 } } }, CommitStatus.BAD_REQUEST],
    [{ Reaction: { ChatId: chat, Timestamp: 1, Type: 1 } }, CommitStatus.MESSAGE_NOT_FOUND],
    [{}, CommitStatus.BAD_REQUEST],
  ] as const;
  // All cases go over one socket, one after another, so a refused push must leave it usable for
  // the next.
  for (const [message, status] of cases) expect((await anna.push(message as object)).Status).toBe(status);
  expect(await anna.request("history", { ChatId: foreign })).toMatchObject({ Status: ResponseStatus.ACCESS_DENIED });
  expect(await anna.request("no_such_method", {})).toEqual({ proxyStatus: 1 });
  anna.socket.send("nonsense");
  // The text frame before is refused for being text, this binary one because it cannot be decoded;
  // each brings one error operation.
  anna.socket.send(Buffer.from([3, 0x93, 0xff]));
  await anna.until(() => anna.operations.filter(({ operation }) => operation === "pellunws-error").length === 2);
  // Malformed frames do not cost the client its connection.
  expect(await anna.request("whoami", {})).toMatchObject({ UserInfo: { DisplayName: "Anna Lindqvist" } });
  anna.close();
});
