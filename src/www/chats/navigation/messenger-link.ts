/*
 * Turns an address of the messenger scheme into a settings page to open or a chat target to
 * navigate to. Settings addresses are looked up whole; the others are matched by prefix, and a
 * parameter table then says which query values to copy into the target.
 */
import type { NavigationTarget } from "./navigation-target.ts";

export type MessengerLink =
  { type: "accountSettings" } | { type: "privacySettings" } | { type: "navigate"; target: NavigationTarget };

const settingsLinks: Readonly<Record<string, MessengerLink>> = {
  "messenger://account-settings": { type: "accountSettings" },
  "messenger://privacy-settings": { type: "privacySettings" },
};

/**
 * Limited to the text fields of the target, so that one assignment can fill whichever field the
 * table names.
 */
type TextField = "inviteHash" | "chatId" | "guid" | "pasteText";
type LinkParams = readonly (readonly [name: string, field: TextField, isRequired: boolean])[];

const text = ["text", "pasteText", false] as const;

/** By prefix, so the longer of two similar paths comes first. */
const targetLinks: readonly (readonly [prefix: string, params: LinkParams])[] = [
  ["messenger://chat/list", []],
  ["messenger://chat/invite_byhash", [["invite_hash", "inviteHash", true], text]],
  ["messenger://chat/open", [["chat_id", "chatId", true], text]],
  ["messenger://chat/invite", [["chat_id", "chatId", true], text]],
  ["messenger://user", [["user_id", "guid", true], text]],
];

/** Reads a link that another program opened, or nothing when it is none of ours. */
export function parseMessengerLink(url: string): MessengerLink | undefined {
  const settings = settingsLinks[url.replace(/\/$/, "")];
  if (settings) {
    return settings;
  }
  if (!URL.canParse(url) || new URL(url).protocol !== "messenger:") {
    return undefined;
  }
  // The first matching prefix wins: "invite_byhash" also starts with "chat/invite", which would
  // demand a chat_id and reject the link.
  const [, params] = targetLinks.find(([prefix]) => url.startsWith(prefix)) ?? [];
  if (!params) {
    return undefined;
  }
  const { searchParams } = new URL(url);
  const target: NavigationTarget = params.length > 0 ? {} : { chatList: true };
  for (const [name, field, isRequired] of params) {
    const value = searchParams.get(name);
    // Only a missing required parameter rejects the link; an empty one passes and leaves its field
    // unset.
    if (isRequired && value === null) {
      return undefined;
    }
    if (value) {
      target[field] = value;
    }
  }
  return { type: "navigate", target };
}
