/*
 * Builds a stand-alone record for a private chat out of a user record and lets `withChatDefaults`
 * fill the remaining fields. The chat id sorts the two guids, so it does not depend on which side
 * builds it, while `members` puts the partner first. An organization is noted where it differs
 * from the default one.
 */
import { defaultOrgId } from "#www/foundations/page/default-org-id.ts";
import { makePrivateChatId } from "./chat-id.ts";
import { withChatDefaults } from "./chat-model.ts";
import type { ChatRecord } from "./chat-record.ts";
import { makeRelations } from "./chat-relations.ts";
import { defaultPrivateChatRightsMask } from "./chat-rights.ts";
import { getUserDisplayName } from "./user-names.ts";
import type { UserRecord } from "./user-record.ts";

/** The private chat with a user before the backend knows it. */
export function chatFromUser(user: UserRecord, authId: string, orgId: number): ChatRecord {
  const name = getUserDisplayName(user);
  return withChatDefaults({
    chat_id: makePrivateChatId(user.guid, authId),
    avatar_id: user.avatar_id,
    name,
    description: name,
    members: [user.guid, authId],
    private: true,
    relations: makeRelations(defaultPrivateChatRightsMask),
    version: -1,
    is_robot: !!user.is_robot,
    is_support: !!user.robot_info?.is_support,
    partner_guid: user.guid,
    organization_ids: orgId === defaultOrgId ? undefined : [orgId],
  });
}
