import { PrivacyBucketValue } from "#shared/protocol/wire-enums.ts";
import { privateChatId } from "./ids.ts";
import type { World } from "./world.ts";

type PrivacySetting = "private_chats" | "invites" | "calls" | "online_status" | "search";

/** Whether the owner lets this person do something. Contacts are those with whom one has a private chat. */
export function isAllowed(world: World, owner: string, setting: PrivacySetting, guid: string): boolean {
  if (owner === guid) return true;
  if (world.buckets.isBlocked(guid, owner)) return false;
  const privacy = world.buckets.of(owner).get("privacy")?.value as Partial<Record<PrivacySetting, unknown>> | undefined;
  const value = privacy?.[setting] ?? PrivacyBucketValue.EVERYBODY;
  if (value === PrivacyBucketValue.CONTACTS) return world.chats.has(privateChatId(owner, guid));
  return value === PrivacyBucketValue.EVERYBODY;
}
