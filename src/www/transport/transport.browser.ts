/*
 * Drives the real transport in a browser page against test services and checks that messages
 * arrive exactly once. Module-level listeners collect events and confirmed users, and each test
 * starts with empty lists and an open connection. The first test covers sending, reading and
 * deleting one message. The second breaks the connection in four ways while others write, then
 * compares what was heard with the stored history.
 */
import { afterEach, beforeEach, expect, test } from "vitest";
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import type { WhoamiUser } from "#www/chats/model/user-record.ts";
import { createTransportServices } from "./create-transport-services.ts";
import { messengerApi } from "./messenger-api/messenger-api.ts";
import { transport } from "./proxy/transport.ts";
import { registryApi } from "./registry/registry-api.ts";
import { TransportStatus } from "./socket/transport-status.ts";

/**
 * Reassigned before each test. The listeners read the variables on each call, so they fill the new
 * arrays without being added again.
 */
let events: ServerEvent[] = [];
let confirmed: WhoamiUser[] = [];
messengerApi.onMessage.addListener(event => events.push(event));
transport.onReady.addListener(user => confirmed.push(user));

/** The services take orders: to fail, to fall silent, to make others write. */
const order = (name: string, body: object) =>
  fetch(`https://api.messenger.test/control/${name}`, { method: "POST", body: JSON.stringify(body) });

const isOpen = () => transport.status === TransportStatus.OPEN;

/** A private chat with a person, and the name under which the services know them. */
async function findPartner(): Promise<{ chatId: string; login: string }> {
  const { chats } = await messengerApi.requestHistory({ Limit: 1, ChatDataFilter: {} });
  const chat = chats.find(
    ({ private: isPrivate, is_robot, partner_guid }) => isPrivate && !is_robot && partner_guid !== transport.guid,
  );
  // The login is the first word of the chat's name in lower case: "Anna B" gives "anna". Without a
  // partner both fields are empty strings.
  return { chatId: chat?.chat_id ?? "", login: chat?.name.split(" ")[0]?.toLowerCase() ?? "" };
}

beforeEach(async () => {
  events = [];
  confirmed = [];
  createTransportServices();
  void transport.open();
  await expect.poll(isOpen).toBe(true);
});

afterEach(() => {
  transport.close();
});

test("a real page talks to the real services: reads, writes, and hears each of its own messages once", async () => {
  const [me = { guid: "" }] = confirmed;
  await expect(registryApi.getUsers([me.guid])).resolves.toMatchObject([{ guid: me.guid }]);
  await expect(registryApi.getBuckets()).resolves.toHaveProperty("buckets");

  const { chatId } = await findPartner();
  const message = {
    type: "plain",
    chatId,
    messageId: crypto.randomUUID(),
    timestamp: Date.now() * 1000 + 999,
    from: me,
    version: 0,
    data: { text: { message_text: "Привет 👋" } },
  } as const;
  // The same messageId is sent twice, one after the other. Equal messageInfo shows that the repeat
  // was taken for the first message, and the echo check below expects a single event.
  const [first, second] = [await messengerApi.sendMessage(message), await messengerApi.sendMessage(message)];
  expect(second.messageInfo).toEqual(first.messageInfo);
  const { timestamp } = first.messageInfo;
  const stored = await messengerApi.requestMessage({ chatId, timestamp });
  expect(stored).toMatchObject({ messageId: message.messageId, data: message.data, from: { guid: me.guid } });
  const echoes = events.filter(({ type, data }) => type === "PLAIN" && data.messageId === message.messageId);
  expect(echoes).toMatchObject([{ data: { chatId, timestamp, data: message.data } }]);

  await messengerApi.deleteMessage(chatId, timestamp);
  await expect.poll(() => events.some(({ data }) => "deleted" in data && data.deleted)).toBe(true);
});

test("through closes of every kind each message is heard once, and what was missed is in the history", async () => {
  const { chatId, login: from } = await findPartner();
  // Message timestamps are in microseconds, so the milliseconds of the clock are multiplied by
  // 1000.
  const since = Date.now() * 1000;
  const heard = () => events.flatMap(({ type, data }) => (type === "PLAIN" ? [data.timestamp] : []));

  // Each row holds a fault for whoami to set beforehand, if any, then the order that ends the
  // connection and its details.
  for (const [fault, name, details] of [
    [undefined, "close", { login: "anna", code: 4500, reason: "internal" }],
    [undefined, "close", { login: "anna", code: 4401, reason: "cookie_auth_failed" }],
    [{ method: "whoami", delay: 500 }, "close", { login: "anna", code: 1012 }],
    [{ method: "whoami", status: 1 }, "go-away", { milliseconds: 300 }],
  ] as const) {
    // Reconnecting counts only with a confirmation newer than this, since the status may still be
    // OPEN from the connection that is about to end.
    const times = confirmed.length;
    if (fault) await order("fault", fault);
    const burst = () => order("burst", { chatId, from, count: 50 });
    const first = burst();
    // The close and the burst run together, so some messages fall on either side of it. A failed
    // order must not end the test, hence allSettled.
    await Promise.allSettled([order(name, details), first]);
    // Nobody is connected to hear these.
    await burst().catch(() => {});
    const reopen = () => {
      if (transport.status === TransportStatus.CLOSED) void transport.open({ isRetry: true });
      return isOpen() && confirmed.length > times;
    };
    await expect.poll(reopen, { interval: 200, timeout: 20000 }).toBe(true);
  }
  // One last message over the working connection marks the end: once it is heard, the lists can be
  // compared.
  await order("burst", { chatId, from, count: 1 });
  // Four rounds of two bursts of 50 and this single message make at most 401, which fits the limit
  // of 500.
  const { histories } = await messengerApi.requestChatHistory({ ChatId: chatId, MinTimestamp: since, Limit: 500 });
  const stored = histories[0]?.messages.map(({ timestamp }) => timestamp) ?? [];
  await expect.poll(() => heard().at(-1)).toBe(stored.at(-1));
  // Equal sizes mean that no timestamp was heard twice.
  expect(new Set(heard()).size).toBe(heard().length);
  expect(heard().filter(timestamp => !stored.includes(timestamp))).toEqual([]);
  // More stored than heard proves that the closes really cost messages; without it the test could
  // pass with nothing missed. Four reconnects of up to 20 seconds each also fit the 90 seconds
  // allowed.
  expect(stored.length).toBeGreaterThan(heard().length);
}, 90000);
