/*
 * Checks rights masks, roles and the admin rule. A small factory builds group chats from a role, a
 * mask and an admin list. The wire order of the rights is spelled out in full, because a right's
 * position there is its bit.
 */
import { describe, expect, it } from "vitest";
import { withChatDefaults } from "./chat-model.ts";
import { canAddUsers, chatHasRight, hasRole, isChatAdmin, makeLeftRelations, makeRelations } from "./chat-relations.ts";
import {
  ChatRight,
  ChatRole,
  chatRightsOrder,
  defaultPrivateChatRightsMask,
  getRoleIndex,
  hasRight,
  rightsToMask,
} from "./chat-rights.ts";

const group = (role?: number, rights = 0, admin: string[] = []) =>
  withChatDefaults({ chat_id: "g.0.1", relations: makeRelations(rights, 1, role), roles: { admin } });

describe("rights", () => {
  it("gives each of the 27 rights its own bit, in the order of the wire names", () => {
    const names =
      "join leave read write change invite add_users change_role list_members remove_users mark_as_important " +
      "pin_message delete_message change_rights edit_message write_to_thread manage_meetings translate " +
      "send_stickers send_reactions send_attachments download_files make_ext_call share " +
      "guest_download_files_toggle create_invite_link federative_access";
    expect(chatRightsOrder).toEqual(names.split(" "));
    for (const [bit, right] of chatRightsOrder.entries()) {
      // The unknown name must add no bit, so that a right this client does not know leaves the
      // mask as it was.
      const mask = rightsToMask([right, "a right of tomorrow"]);
      expect(mask).toBe(2 ** bit);
      expect(chatRightsOrder.filter(other => hasRight(mask, other))).toEqual([right]);
    }
    expect(rightsToMask(chatRightsOrder)).toBe(134217727);
    // 1330188 = 4 + 8 + 1024 + 2048 + 16384 + 262144 + 1048576: read, write, mark_as_important,
    // pin_message, edit_message, send_stickers and send_attachments.
    expect(defaultPrivateChatRightsMask).toBe(1330188);
  });

  it("turns the right to write into threads into the right to write once the user left", () => {
    const left = (names: string[]) => makeLeftRelations(makeRelations(rightsToMask(names), 7, ChatRole.MEMBER));
    expect(left(["read", "write_to_thread"])).toEqual({
      version: -1,
      role: ChatRole.GONE,
      rights: rightsToMask(["read", "write"]),
    });
    // Here the user could write in the chat but not in its threads, so the write bit goes and read
    // alone remains.
    expect(left(["read", "write"]).rights).toBe(rightsToMask(["read"]));
  });

  it("adds nobody to a private chat and grants nothing without a chat", () => {
    const all = rightsToMask(chatRightsOrder);
    // The same full mask serves both chats, so the refusal on the next line comes from the chat
    // being private, not from a lacking bit.
    expect(canAddUsers(group(ChatRole.MEMBER, all))).toBe(true);
    expect(canAddUsers(withChatDefaults({ chat_id: "a_b", relations: makeRelations(all) }))).toBe(false);
    expect(chatHasRight(ChatRight.READ, undefined)).toBe(false);
  });
});

describe("roles", () => {
  // A missing role name reads as gone (3), but an unknown one as -1, which `hasRole` treats as no
  // known role.
  it.each([
    ["subscriber", 0],
    ["member", 1],
    ["admin", 2],
    ["gone", 3],
    [undefined, 3],
    ["owner", -1],
  ])("reads role %s as %d", (name, index) => expect(getRoleIndex(name)).toBe(index));

  it("knows no role where none, or an unknown one, is given", () => {
    expect(hasRole(group(), ChatRole.ADMIN)).toBeUndefined();
    expect(hasRole(group(-1), ChatRole.ADMIN)).toBeUndefined();
    expect(hasRole(group(ChatRole.SUBSCRIBER), ChatRole.SUBSCRIBER)).toBe(true);
    expect(makeRelations()).toEqual({ rights: 0, version: 0 });
  });

  // `role` is the role of "me", even in the rows that ask about ann. For "me" it settles the
  // answer as member or admin; for a subscriber, without a role, or for ann the admin list does.
  it.each([
    { who: "me", role: ChatRole.ADMIN, admins: [], expected: true },
    { who: "me", role: ChatRole.MEMBER, admins: ["me"], expected: false },
    { who: "me", role: ChatRole.SUBSCRIBER, admins: ["me"], expected: true },
    { who: "me", role: undefined, admins: ["me"], expected: true },
    { who: "ann", role: ChatRole.ADMIN, admins: [], expected: false },
    { who: "ann", role: ChatRole.MEMBER, admins: ["ann"], expected: true },
  ])("$who with my role $role and admins $admins: admin $expected", ({ who, role, admins, expected }) => {
    expect(isChatAdmin(group(role, 0, admins), "me", who)).toBe(expected);
  });
});
