/*
 * Plays one call from start to end against a real service on a free port, with one device for the
 * caller and two for the callee. The helpers wrap calling messages and JSON-RPC texts the way
 * clients send them, and unwrap what each client was pushed. The steps depend on each other: both
 * offers have to go out before the call is accepted, or nothing would wait in the queue.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { privateChatId } from "#service/model/ids.ts";
import { guidOf } from "#service/seed/guid-of.ts";
import { type Service, startService } from "#service/service.ts";
import { TestClient } from "#service/test-client.ts";
import type { WireCallingMessage } from "#shared/protocol/client-message.ts";

let service: Service;
beforeAll(async () => {
  service = await startService({ port: 0 });
});
afterAll(() => service.close());

const callsOf = (client: TestClient) => client.pushed.flatMap(message => message.ClientMessage?.CallingMessage ?? []);
/**
 * Gives the decoded JSON-RPC texts in order of arrival; calling messages without a
 * `TransportMessage` add nothing.
 */
const textsOf = (client: TestClient) =>
  callsOf(client).flatMap(({ TransportMessage }) =>
    TransportMessage ? JSON.parse(Buffer.from(TransportMessage.Payload ?? "", "base64").toString()) : [],
  );

test("a call rings, waits with its newest offer until it is answered, and leaves a trace in the chat", async () => {
  // The same login twice makes two devices of one person. `Promise.all` keeps the order of the
  // names, so the third client is the phone.
  const [anna, mira, phone] = (await Promise.all(
    ["anna", "mira", "mira"].map(name => TestClient.open(service.port, `test-${name}`)),
  )) as [TestClient, TestClient, TestClient];
  const call = { CallGuid: "call-1", ChatId: privateChatId(guidOf("anna"), guidOf("mira")) };
  const send = (client: TestClient, message: WireCallingMessage) =>
    client.push({ CallingMessage: { ...call, ...message } });
  const say = (client: TestClient, id: string, method: string, params = {}) => {
    const text = JSON.stringify({ jsonrpc: "2.0", id, method, params: { guid: call.CallGuid, ...params } });
    return send(client, { TransportMessage: { Payload: Buffer.from(text).toString("base64") } });
  };

  await send(anna, { MakeCall: { DeviceInfo: "", CallType: 1 } });
  await mira.until(() => callsOf(mira).some(({ IncomingCall }) => IncomingCall?.CallType === 1));
  await send(mira, { NotifyRinging: {} });
  await say(anna, "1", "offer", { offer: "old" });
  // Replaces the first offer, which still waits because nobody has accepted.
  await say(anna, "2", "offer", { offer: "new" });
  await send(mira, { DeviceId: "desk", AcceptCall: { DeviceInfo: "" } });
  // Two texts: the configuration sent on accepting, then the one offer that was left.
  await mira.until(() => textsOf(mira).length === 2);
  expect(textsOf(mira)).toMatchObject([{ method: "config" }, { method: "offer", params: { offer: "new" } }]);
  // The device that did not accept also learns which one did.
  await phone.until(() => callsOf(phone).at(-1)?.CallAccepted?.AcceptedDeviceId === "desk");
  await say(mira, "3", "answer", { answer: "yes" });
  // Looks for the method, since the caller also holds its configuration and the replies to its two
  // offers, which have no method.
  await anna.until(() => textsOf(anna).some(({ method }) => method === "answer"));
  // Numbers run per device without gaps. The caller has six by now: configuration, ringing, two
  // replies, acceptance and answer.
  expect(callsOf(anna).map(({ SeqNo }) => SeqNo)).toEqual(callsOf(anna).map((_, index) => index + 1));
  await send(anna, { EndCall: {} });
  const trace = await phone.received(message => message.ClientMessage?.SystemMessage?.CallInfo);
  expect(trace.ClientMessage?.SystemMessage?.CallInfo).toMatchObject({ CallGuid: "call-1", Status: 5 });
  for (const client of [anna, mira, phone]) client.close();
});
