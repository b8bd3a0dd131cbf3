import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import { stubPage, until } from "#www/transport/test-support/page-stub.ts";
import { anna, PushServiceStub } from "#www/transport/test-support/push-service-stub.ts";

let service: PushServiceStub;

/** The whole connection as the page builds it, against the stub. */
async function connect() {
  vi.resetModules();
  const { globalParams } = globalThis as unknown as { globalParams: { config: object } };
  globalParams.config = {
    ...globalParams.config,
    apiUrl: `http://127.0.0.1:${service.port}/api/`,
    pellunUrl: `ws://127.0.0.1:${service.port}/{query}`,
  };
  const { createTransportServices } = await import("#www/transport/create-transport-services.ts");
  const { transport } = await import("./transport.ts");
  const { messengerApi } = await import("#www/transport/messenger-api/messenger-api.ts");
  createTransportServices();
  current = transport;
  return { transport, messengerApi };
}

type Transport = Awaited<ReturnType<typeof connect>>["transport"];
let current: Transport;

async function open(transport: Transport, options?: Parameters<Transport["open"]>[0]) {
  void transport.open(options);
  await until(() => transport.status === TransportStatus.OPEN);
}

beforeEach(async () => {
  service = await PushServiceStub.start();
  stubPage();
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
});

afterEach(async () => {
  current.close();
  await until(() => service.openSockets.length === 0);
  service.stop();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test("signs in, confirms the user and hears a pushed message as one event", async () => {
  const { transport, messengerApi } = await connect();
  const events: ServerEvent[] = [];
  messengerApi.onMessage.addListener(event => events.push(event));
  await open(transport);

  expect(service.signIns).toBe(1);
  expect(service.connections[0]?.searchParams.get("user")).toBe("1");
  expect(service.connections[0]?.searchParams.get("client")).toBe("web_main");
  expect(transport.guid).toBe("anna");

  const info = { From: anna, Timestamp: 1000, SeqNo: 1, Version: 1 };
  service.push({ ClientMessage: { Plain: { ChatId: "a_b", Text: { MessageText: "hi" } } }, ServerMessageInfo: info });
  await until(() => events.length > 0);
  expect(events).toMatchObject([{ type: "PLAIN", data: { chatId: "a_b", data: { text: { message_text: "hi" } } } }]);
});
