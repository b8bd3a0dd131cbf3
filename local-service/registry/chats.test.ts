/*
 * Plays through the registry's chat methods as three people, over HTTP, and listens on sockets for
 * what the others are told. Each test creates chats of its own, but all share one service, so
 * changes to a person, such as the privacy settings in the last test, outlive the test that made
 * them.
 */
import { afterAll, beforeAll, expect, test } from "vitest";
import { guidOf } from "#service/seed/guid-of.ts";
import { type Service, startService } from "#service/service.ts";
import { TestClient } from "#service/test-client.ts";
import { callRegistry } from "#service/test-registry.ts";
import type { RegistryChat } from "#shared/protocol/registry-records.ts";
import type { StateSyncPayload } from "#shared/protocol/state-sync.ts";
import { CommitStatus } from "#shared/protocol/status.ts";

let service: Service;
beforeAll(async () => {
  service = await startService({ port: 0 });
});
afterAll(() => service.close());

/**
 * Binds a person's token first, so that each call reads as something this person does. The
 * answer's type is merely asserted, and refusals are told by their status and code.
 */
const as = (name: string) => (method: string, params: object) =>
  callRegistry<RegistryChat & { code?: string }>(service, `test-${name}`, method, params);
const [anna, mira, kofi] = [as("anna"), as("mira"), as("kofi")];

test("a group grows, changes and shrinks, and its people hear of it", async () => {
  const socket = await TestClient.open(service.port, "test-mira");
  const heard = async (type: StateSyncPayload["type"]) => {
    // The payload is JSON text inside the message, so it has to be parsed before its type can be
    // compared.
    const has = (text = "") => (JSON.parse(text) as StateSyncPayload).type === type;
    const { StateSync } =
      (await socket.received(({ ClientMessage }) => ClientMessage?.StateSync && has(ClientMessage.StateSync.Payload)))
        .ClientMessage ?? {};
    return (JSON.parse(StateSync?.Payload ?? "") as StateSyncPayload).data;
  };
  const { data: created } = await anna("create_chat", {
    name: "Opening party",
    permissions: { users: [guidOf("mira")] },
  });
  const { chat_id } = created;
  expect(await heard("you_added")).toMatchObject({ chat_id, name: "Opening party", chat_member: { role: "member" } });
  const { ChatCreatedInfo } =
    (await socket.received(({ ClientMessage }) => ClientMessage?.SystemMessage)).ClientMessage?.SystemMessage ?? {};
  expect(ChatCreatedInfo?.InitialInfo?.Name).toBe("Opening party");

  // The version is the right one here, so the 403 can only come from Mira's missing right to
  // change the chat.
  expect(await mira("update_chat", { chat_id, version: 1, name: "Mine" })).toMatchObject({ status: 403 });
  const renamed = await anna("update_chat", { chat_id, version: 1, name: "The party" });
  expect(renamed.data).toMatchObject({ name: "The party", version: 2 });
  // The rename has moved the chat from version 1 to 2, so a second change based on 1 comes too
  // late.
  const late = await anna("update_chat", { chat_id, version: 1, name: "Late" });
  expect(late).toMatchObject({ status: 409, data: { code: "chat_version_is_mismatch" } });
  expect(await heard("chat_info_changed")).toMatchObject({ name: "The party" });

  // Ordinary members may no longer write, which stops Mira until she becomes an admin below.
  await anna("set_chat_settings", { chat_id, version: 2, member_rights: { write: false } });
  const text = { Plain: { ChatId: chat_id, Text: { MessageText: "Cake?" } } };
  expect((await socket.push(text)).Status).toBe(CommitStatus.NO_PERMISSION);
  // Adding somebody who is already in the group gives them the new role, and they hear of changed
  // roles instead of being added again.
  await anna("change_chat_members", { chat_id, users: { add: [guidOf("mira")] }, role: "admin" });
  expect(await heard("roles_changed")).toMatchObject({ chat_id });
  expect((await socket.push(text)).Status).toBe(CommitStatus.FULLY_COMMITTED);
  await anna("change_chat_members", { chat_id, users: { remove: [guidOf("mira")] } });
  expect(await heard("you_removed")).toMatchObject({ chat_id, chat_member: { role: "gone" } });
  // Once removed, Mira is refused as an outsider and no longer for a missing right.
  expect((await socket.push(text)).Status).toBe(CommitStatus.SENDER_NOT_IN_CHAT);
  socket.close();
});

test("a link shows what it leads to and lets in who wants to join", async () => {
  const { data: created } = await anna("create_chat", { name: "Surprise for Kofi" });
  const { chat_id, invite_hash } = created;
  // The link shows Kofi the title before he joins; the bare id, tried next, gives him only an
  // error.
  const wall = await kofi("get_chats_info", { invite_hash });
  expect(wall.data).toMatchObject({ code: "joinwall_is_enabled", chat_info: { chat_id, title: "Surprise for Kofi" } });
  const secret = await kofi("get_chats_info", { chat_id });
  expect(secret.data).toMatchObject({ chats: [], errors: [{ code: "no_permissions_for_this_chat_operation" }] });
  await anna("update_invite_hash", { chat_id });
  // The hash from the creation was replaced a moment ago, so it leads nowhere now.
  expect((await kofi("join_chat", { invite_hash })).status).toBe(404);
  // Anna is a member and can read the chat, so she gets the new hash from it.
  const [fresh] = ((await anna("get_chats_info", { chat_id })).data as unknown as { chats: RegistryChat[] }).chats;
  const joined = await kofi("join_chat", { invite_hash: fresh?.invite_hash });
  // The two are Anna, who created the group, and Kofi; when he leaves, one remains.
  expect(joined.data).toMatchObject({ chat_id, members_count: 2, chat_member: { role: "member" } });
  expect((await kofi("leave_chat", { chat_id })).data).toMatchObject({
    members_count: 1,
    chat_member: { role: "gone" },
  });
});

test("a thread is followed by whoever answers, until they have heard enough", async () => {
  const { data: chat } = await anna("create_chat", { name: "Paint", permissions: { users: [guidOf("mira")] } });
  const socket = await TestClient.open(service.port, "test-anna");
  const write = (chatId: string) => socket.push({ Plain: { ChatId: chatId, Text: { MessageText: "Green?" } } });
  const { MessageInfo } = await write(chat.chat_id);
  // A thread's id is made from the timestamp of the message it hangs on and the id of that
  // message's chat. No call creates the thread: writing to this id is enough.
  const chat_id = `t.${MessageInfo?.Timestamp}.${chat.chat_id}`;
  await write(chat_id);
  const join = () => anna("change_chat_members", { chat_id, users: { add: [guidOf("anna")] } });
  // Her answer already made Anna a follower, so she cannot add herself. Once she has left, her
  // rights include `join`, and the same call succeeds.
  expect(await join()).toMatchObject({ status: 403 });
  const left = await anna("leave_chat", { chat_id });
  expect(left.data.chat_member?.rights).toContain("join");
  expect(await join()).toMatchObject({ data: { chat: { chat_member: { role: "member" } } } });
  socket.close();
});

test("privacy settings keep strangers away", async () => {
  const { data } = await kofi("get_bucket", { bucket_name: "privacy" });
  // `set_bucket` accepts only the present version, so it is read first and not assumed.
  const [{ version }] = (data as unknown as { buckets: [{ version: number }] }).buckets;
  await kofi("set_bucket", { bucket_name: "privacy", bucket_value: { private_chats: 2, invites: 1 }, version });
  // This needs two people without a private chat so far, since an existing one would be returned
  // whatever the settings say.
  const refused = await mira("create_private_chat", { guid: guidOf("kofi") });
  expect(refused).toMatchObject({ status: 403, data: { code: "blocked_by_privacy_settings" } });
  const { data: chat } = await mira("create_chat", { name: "Tea" });
  const added = await mira("change_chat_members", { chat_id: chat.chat_id, users: { add: [guidOf("kofi")] } });
  // Unlike the private chat, adding to a group is not refused as a whole: the answer lists each
  // person who could not be added, with the reason.
  expect(added.data).toMatchObject({ errors: [{ code: "blocked_by_privacy_settings", guid: guidOf("kofi") }] });
});
