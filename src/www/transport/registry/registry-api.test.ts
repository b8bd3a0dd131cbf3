/*
 * Runs the API on a real `RegistryTransport` whose two request methods are spied on, so arguments
 * and answers pass through the actual method groups without a network. Each test queues one answer
 * with `mockResolvedValueOnce` and checks what the API makes of it. A call with nothing queued
 * would go on to the real method.
 */
import { expect, test, vi } from "vitest";
import { createRegistryApi } from "./create-registry-api.ts";
import { RegistryTransport } from "./registry-transport.ts";

const transport = new RegistryTransport({ apiUrl: "", csrfTokenUrl: "", webPushServiceUrl: "push.messenger.test" });
/**
 * The spies must be in place before `createRegistryApi` runs, because it binds `transport.request`
 * at that moment and would keep the unspied function.
 */
const request = vi.spyOn(transport, "request");
const pureGetRequest = vi.spyOn(transport, "pureGetRequest");
const registryApi = createRegistryApi(transport);

const chat = { chat_id: "g.0.x", name: "Bench", invite_hash: "h1" };
const denied = { code: "no_permissions_for_this_chat_operation", chat_id: "g.0.x", users: [{ guid: "b" }] };
const joinWall = { code: "joinwall_is_enabled", chat_info: { chat_id: "g.0.x", title: "Bench", members_count: 4 } };

// Each row holds a title, the locator, the backend's answer and a part of the expected outcome.
// The third row looks for hash `h0` while the chat carries `h1`, so a chat that was found still
// counts as missing.
test.each([
  ["is there", { chatId: "g.0.x" }, { chats: [chat] }, { chat_id: "g.0.x" }],
  ["is gone", { chatId: "g.0.x" }, { chats: [] }, { message: "Chat was not found" }],
  ["has another hash by now", { inviteHash: "h0" }, { chats: [chat] }, { message: "Chat was not found" }],
  ["wants to be joined first", { inviteHash: "h1" }, joinWall, { errorInfo: { membersCount: 4 }, inviteHash: "h1" }],
  ["opens for another account", { chatId: "g.0.x" }, { errors: [denied] }, { users: [{ guid: "b" }] }],
])("a chat that %s", async (_, locator, answer, result) => {
  request.mockResolvedValueOnce(answer);
  const info = registryApi.getGroupChatInfo(locator, {}, ["should_return_alternative_accounts"]);
  // `catch` turns a rejection into a value, so rows that expect a chat and rows that expect an
  // error share one assertion.
  await expect(info.catch(error => error)).resolves.toMatchObject(result);
});

test("recommended chats are strange to the user, whatever the answer says", async () => {
  const chat_member = { role: "member", rights: ["read"], version: 3 };
  // The answer claims membership and version 8, yet the chat has to come out lazy and with version
  // 0.
  request.mockResolvedValueOnce({ reqid: "r", chats: [{ ...chat, version: 8, rights: ["join"], chat_member }] });
  const { rtx, chats } = await registryApi.getRecommendedChats();
  expect(rtx).toBe("r");
  expect(chats).toMatchObject([{ version: 0, lazy: true, relations: { rights: 1, role: 3 } }]);
});

test("found pictures are large enough, still if asked for, and have whole addresses", async () => {
  const picture = (width: number, anim = false) => ({
    img: { anim },
    thumb: { src: "//storage.messenger.test/t" },
    big_thumb: { id: "p", src: "https://storage.messenger.test/b", width, height: 100 },
    title: "Oak",
  });
  // With a minimum of 100, width 100 just passes and 99 falls out; 200 is wide enough but
  // animated. The expected array has one element, and `toMatchObject` also checks the length. Its
  // preview address must have gained `https:`.
  pureGetRequest.mockResolvedValueOnce({ data: [picture(100), picture(99), picture(200, true)] } as never);
  const found = await registryApi.getZwPictures({ text: "oak" }, { minSize: 100, ignoreAnim: true });
  expect(found).toMatchObject([
    { width: 100, preview_url: "https://storage.messenger.test/t", file_info: { name: "Oak" } },
  ]);
});

test("a key of the push service is read from its web form", async () => {
  // Values wrap at 256, so the bytes run from 251 to 255 and then from 0 to 26. The first three
  // encode as `-_z9`, which exercises both characters that differ from plain base64, and 32 bytes
  // give 43 characters, so the padding is tested as well.
  const key = Uint8Array.from({ length: 32 }, (_, index) => 251 + index);
  pureGetRequest.mockResolvedValueOnce({ data: Buffer.from(key).toString("base64url") } as never);
  await expect(registryApi.getVapid()).resolves.toEqual(key);
});
