/*
 * Runs the transport against a stub push service on a local port, from the sign-in to
 * reconnecting. The addresses have to be in globalParams before the transport modules are
 * imported, hence the dynamic imports after the setup. One transport object serves all tests, so
 * its listeners are added once, while each test starts with empty lists, a reset service and newly
 * created transport services. Only some timers are faked: tests wait for socket work with until
 * and move the clock by hand.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from "vitest";
import { waitForSignal } from "#shared/signal/signal-utils.ts";
import type { ServerEvent } from "#www/chats/model/server-event.ts";
import { setTransportPorts } from "#www/transport/ports.ts";
import { CloseCode } from "#www/transport/socket/close-code.ts";
import { TransportStatus } from "#www/transport/socket/transport-status.ts";
import { stubPage, until } from "#www/transport/test-support/page-stub.ts";
import { anna, PushServiceStub } from "#www/transport/test-support/push-service-stub.ts";

const service = await PushServiceStub.start();
const { globalParams } = globalThis as unknown as { globalParams: { config: object } };
globalParams.config = {
  ...globalParams.config,
  apiUrl: `http://127.0.0.1:${service.port}/api/`,
  pellunUrl: `ws://127.0.0.1:${service.port}/{query}`,
};
// The settings are read when the modules load.
const { createTransportServices } = await import("#www/transport/create-transport-services.ts");
const { transport } = await import("./transport.ts");
const { messengerApi } = await import("#www/transport/messenger-api/messenger-api.ts");
const { autoReconnect } = await import("./start-auto-reconnect.ts");

let page: ReturnType<typeof stubPage>;
let events: ServerEvent[];
let errors: string[];
// The listeners look up the arrays when they are called, so the new arrays of each test are filled
// without adding listeners again.
messengerApi.onMessage.addListener(event => events.push(event));
transport.onError.addListener(error => errors.push((error as Error).constructor.name));

const isOpen = () => transport.status === TransportStatus.OPEN;
const isClosed = () => transport.status === TransportStatus.CLOSED;

async function open(options?: Parameters<typeof transport.open>[0]) {
  // Not awaited: the status tells when the connection is usable.
  void transport.open(options);
  await until(isOpen);
}

/**
 * One number serves as id, time and sequence, so each message is distinct and can be recognised by
 * its timestamp.
 */
const messageAt = (Timestamp: number) => ({
  ClientMessage: { Plain: { ChatId: "anna_boris", PayloadId: `${Timestamp}`, Text: { MessageText: "Hi" } } },
  ServerMessageInfo: { From: anna, Timestamp, SeqNo: Timestamp, Version: 1 },
});

beforeEach(() => {
  page = stubPage();
  // setImmediate is left real, because tests use it to let pending socket work run while the clock
  // stands still.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "Date"] });
  events = [];
  errors = [];
  service.reset();
  createTransportServices();
});

afterEach(async () => {
  // Removes the status listener and the planned retry, so that neither reaches into the next test.
  autoReconnect.stop();
  transport.close(CloseCode.STOP);
  // A socket that is still open would otherwise be counted by the next test.
  await until(() => service.openSockets.length === 0);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

afterAll(() => service.stop());

test("signs in, confirms the user and hears every pushed message as one event", async () => {
  await open();

  expect(service.signIns).toBe(1);
  expect(Object.fromEntries(service.connections[0]?.searchParams ?? [])).toMatchObject({
    service: expect.stringMatching(/:version5\*common\+version5\*main$/),
    client: "web_main",
    user: "1",
  });
  expect(transport.guid).toBe("anna");

  service.push(messageAt(1000));
  service.push(messageAt(2000), "another service");
  service.push(messageAt(3000));
  // The message at 3000 was sent after the one for another service, so its arrival shows that 2000
  // was passed over and is not merely late.
  await until(() => events.length > 1);
  expect(events.map(({ data }) => (data as { timestamp: number }).timestamp)).toEqual([1000, 3000]);
});

test("broken and unknown frames are reported once and skipped, the connection stays", async () => {
  await open();
  service.send("{");
  service.send('{"operation":7}');
  service.send(Buffer.from([0, 1, 2]));
  for (const size of [200, 100]) service.send(Buffer.from([1, 0x91, 0xd9, size, 1]));
  service.send('{"operation":8}');
  service.push({ ClientMessage: { Telepathy: {} } as object });
  service.push({ ClientMessage: { StateSync: { Payload: "{" } } });
  // A good message at the end marks the point where the frames before it have been dealt with.
  service.push(messageAt(1000));
  await until(() => events.length > 0);
  expect(events).toHaveLength(1);
  expect(errors).toEqual(Array(4).fill("MalformedResponseError"));
  expect(isOpen()).toBe(true);
});

test("every request ends: with its answer, a refusal, a time-out or the connection", async () => {
  await expect(transport.history({})).rejects.toMatchObject({ message: "Transport not ready" });
  await open();
  service.handlers.history = () => ({ Chats: [] });
  service.handlers.poll_info = () => 1;
  service.handlers.push = () => ({ Status: 23, RateLimit: { WaitFor: 5 } });
  await expect(transport.history({})).resolves.toEqual({ Chats: [] });
  await expect(transport.pollInfo({})).rejects.toMatchObject({ status: 4, code: 404 });
  await expect(transport.push({})).rejects.toMatchObject({ status: 23, rateLimit: { WaitFor: 5 } });

  // The expectation is attached before the clock moves, so the rejection finds a handler as soon
  // as it happens.
  const late = expect(transport.messageInfo({})).rejects.toMatchObject({ message: "Request timeout" });
  await until(() => service.requests.at(-1)?.method === "message_info");
  // 10000 is the limit of a request without a timeout option. The request must have reached the
  // service first, or the clock would move too early.
  vi.advanceTimersByTime(10000);
  await late;

  const lost = expect(transport.messageInfo({})).rejects.toMatchObject({ closeCode: 4500, closeReason: "bye" });
  // Two, because the request that timed out above is still in the service's list.
  await until(() => service.requests.filter(({ method }) => method === "message_info").length === 2);
  service.closeAll(4500, "bye");
  await lost;
});

test("a dead connection is noticed: no first ping, no subscription, pings that stop", async () => {
  for (const [fault, reason] of [
    ["silent", "connection timeout"],
    ["not subscribed", "subscription timeout"],
  ] as const) {
    service.fault = fault;
    // Counted before opening, so the wait below ends with the new connection and not with one from
    // the round before.
    const known = service.connections.length;
    void transport.open();
    await until(() => service.connections.length > known && service.openSockets.length > 0);
    // Two real turns of the event loop let the client handle what has arrived before the clock
    // jumps.
    await new Promise(resolve => setImmediate(() => setImmediate(resolve)));
    vi.advanceTimersByTime(5000);
    await until(isClosed);
    expect([transport.lastCloseCode, transport.lastCloseReason]).toEqual([CloseCode.CONNECTING_TIMEOUT, reason]);
  }
  service.fault = undefined;
  await open();
  // The limit is 13000 without a ping: one millisecond earlier the connection is still open. The
  // check after it needs no until, as the timer closes at once.
  vi.advanceTimersByTime(12999);
  expect(isOpen()).toBe(true);
  vi.advanceTimersByTime(1);
  expect(isClosed()).toBe(true);
});

test("offline it waits for the network and comes back by itself, but not after a stop", async () => {
  await open();
  page.setOnline(false);
  expect([transport.status, transport.lastCloseCode]).toEqual([TransportStatus.CLOSED, CloseCode.OFFLINE]);
  // Opening while offline settles without an error and without a connection.
  await transport.open();
  expect(isClosed()).toBe(true);
  // Nobody calls open here: the return of the network is enough. After the STOP below the same
  // change must do nothing.
  page.setOnline(true);
  await until(isOpen);

  transport.close(CloseCode.STOP);
  page.setOnline(false);
  page.setOnline(true);
  expect(isClosed()).toBe(true);
});

test("a slow whoami of a lost connection changes nothing in the next one", async () => {
  // Keeps the resolver of the first whoami, so that its answer can be delivered after the next
  // connection is up.
  let answerSlowly = (_answer: object) => {};
  const { whoami = () => undefined } = service.handlers;
  service.handlers.whoami = () =>
    new Promise(resolve => {
      answerSlowly = resolve;
    });
  void transport.open();
  // The first connection has to be waiting for its whoami when it is dropped.
  await until(() => service.requests.length === 1);
  service.closeAll(4500, "restart");
  await until(isClosed);
  service.handlers.whoami = whoami;
  const users: string[] = [];
  transport.onReady.addListener(({ guid }) => users.push(guid));
  await open();
  // The late answer names another user, so it would show up as a second entry in users if it were
  // still accepted.
  answerSlowly({ UserInfo: { ...anna, Guid: "boris" } });
  await new Promise(resolve => setImmediate(resolve));
  expect(users).toEqual(["anna"]);
  expect(isOpen()).toBe(true);
});

test("another person's page is told who signed in, and sends nothing in their name", async () => {
  setTransportPorts({ isPageOf: guid => guid === "boris" });
  // Listening starts before the opening, or the signal could be missed.
  const told = waitForSignal(transport.onReady);
  void transport.open();
  await expect(told).resolves.toMatchObject({ guid: "anna" });
  expect(isOpen()).toBe(false);
  // The ports are shared by all tests, so the page has to belong to everybody again.
  setTransportPorts({ isPageOf: () => true });
});

test("a token that expires in use ends the session, and a new sign-in continues it", async () => {
  await open();
  service.handlers.history = () => ({ Status: 6 });
  // One refused request does two things: its caller sees code 401, and the whole connection closes
  // as unauthorised.
  await expect(transport.history({})).rejects.toMatchObject({ code: 401 });
  expect([transport.status, transport.lastCloseCode]).toEqual([TransportStatus.CLOSED, CloseCode.UNAUTHORIZED]);
  expect(errors).toEqual(["ResponseError"]);
  await open({ isRetry: true });
  // A successful sign-in sets the count of refusals back, so old ones do not use up later retries.
  expect(transport.unauthorizeCounts).toBe(0);
});

test("refused sessions stop after the third retry, or at once where no retry can help", async () => {
  service.fault = { code: 4401, reason: "bad_sign" };
  // The first three refusals find 0, 1 and 2 before them and leave a try. The fourth finds 3,
  // which is no longer below maxRefusals, and ends in STOP.
  for (const count of [1, 2, 3]) {
    void transport.open({ isRetry: true });
    await until(() => transport.unauthorizeCounts === count);
  }
  void transport.open({ isRetry: true });
  await until(() => errors.length > 0);
  expect(errors).toEqual(["AuthenticationFailedError"]);
  expect([transport.status, transport.lastCloseCode]).toEqual([TransportStatus.CLOSED, CloseCode.STOP]);
  // A refused sign makes each try ask for a new one.
  expect(service.signIns).toBe(4);

  // This reason is checked before the count, so the first refusal is already final.
  service.fault = { code: 4401, reason: "team_auth_is_forbidden" };
  void transport.open();
  await until(() => errors.length > 1);
  expect(errors[1]).toBe("TeamAuthRefusedError");
  expect(transport.lastCloseCode).toBe(CloseCode.STOP);
});

test("a server that drops every connection is asked ever more rarely", async () => {
  // The count of failed synchronisations plays no part here, because the closes come with 4500 and
  // not with CONNECTION_DIED.
  autoReconnect.start(() => 0);
  await open();
  for (let round = 0; round < 40; round += 1) {
    service.closeAll(4500, "overloaded");
    await until(() => transport.lastCloseCode === 4500 && !isOpen());
    // Two minutes in all, three seconds at a time.
    vi.advanceTimersByTime(3000);
    // A retry that the clock has just released is brought to its end, so the next round has a
    // connection to drop.
    if (!isClosed()) await until(isOpen);
  }
  // After the first connection and an immediate retry, the waits are about 7000, 9000, 13000,
  // 21000 and 37000, together 87000. The next is 60000 and goes beyond the 120000 of the test,
  // which makes about seven connections; the rest is room for the jitter.
  expect(service.connections.length).toBeLessThan(10);
});
