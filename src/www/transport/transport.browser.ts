import { expect, test } from "vitest";
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import { createTransportServices } from "./create-transport-services.ts";
import { messengerApi } from "./messenger-api/messenger-api.ts";
import { transport } from "./proxy/transport.ts";
import { registryApi } from "./registry/registry-api.ts";

test("a real page talks to the real services: reads, writes, and hears each of its own messages once", async () => {
  createTransportServices();
  const events: ServerEvent[] = [];
  messengerApi.onMessage.addListener(event => events.push(event));
  void transport.open();
  const me = await new Promise<{ guid: string }>(resolve => transport.onReady.addListener(resolve));

  const { histories, chats, users } = await messengerApi.requestHistory({ Limit: 1, ChatDataFilter: {} });
  expect(histories.length).toBeGreaterThan(5);
  const chat = chats.find(({ private: isPrivate, partner_guid: partner }) => isPrivate && partner !== me.guid);
  const chatId = chat?.chat_id ?? "";
  expect(users.find(({ guid }) => guid === chat?.partner_guid)?.display_name).toBe(chat?.name);
  await expect(registryApi.getUsers([me.guid])).resolves.toMatchObject([{ guid: me.guid }]);
  await expect(registryApi.getBuckets()).resolves.toHaveProperty("buckets");

  const message = {
    type: "plain",
    chatId,
    messageId: crypto.randomUUID(),
    timestamp: Date.now() * 1000 + 999,
    from: me,
    version: 0,
    data: { text: { message_text: "Привет 👋" } },
  } as const;
  const [first, second] = [await messengerApi.sendMessage(message), await messengerApi.sendMessage(message)];
  expect(second.messageInfo).toEqual(first.messageInfo);
  await expect.poll(() => events.length).toBeGreaterThan(0);
  const { timestamp } = first.messageInfo;
  const stored = await messengerApi.requestMessage({ chatId, timestamp });
  expect(stored).toMatchObject({ messageId: message.messageId, data: message.data, from: { guid: me.guid } });
  const echoes = events.filter(({ type, data }) => type === "PLAIN" && data.messageId === message.messageId);
  expect(echoes).toMatchObject([{ data: { chatId, timestamp, data: message.data } }]);

  await messengerApi.deleteMessage(chatId, timestamp);
  await expect.poll(() => events.some(({ data }) => "deleted" in data && data.deleted)).toBe(true);
  transport.close();
});
