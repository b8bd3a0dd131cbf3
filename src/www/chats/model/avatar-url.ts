/*
 * Turns avatar ids into picture addresses through templates of the app config. The id picks the
 * storage: two path markers lead to storages with size names of their own, and other ids go to the
 * public or private address. An id must pass the storage id check before it enters a template.
 * Rows use the cached variant, which maps interface sizes to picture sizes.
 */
import { LruCache } from "#www/foundations/collections/lru-cache.ts";
import type { appConfig } from "#www/foundations/config/app-config.ts";
import { isOauthWebMode } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import type { ChatRecord } from "./chat-record.ts";
import { asStorageId } from "./storage-id.ts";

export const AvatarSize = {
  SMALLEST: "smallest",
  SMALL48: "small-48",
  SMALL: "small",
  MIDDLE: "middle",
  MIDDLE400: "middle-400",
  MIDDLE450: "middle-450",
  MIDDLE800: "middle-800",
  MIDDLE2048: "middle-2048",
  MIDDLE4096: "middle-4096",
  ORIGINAL: "orig",
} as const;
export type AvatarSize = (typeof AvatarSize)[keyof typeof AvatarSize];

type AvatarConfig = Pick<typeof appConfig, "get">;

const serverSizes: Partial<Record<AvatarSize, string>> = {
  [AvatarSize.SMALLEST]: "mini",
  [AvatarSize.SMALL48]: "zelvas-50",
  [AvatarSize.SMALL]: "zelvas-150",
};

/** The avatar storage knows four sizes under names of its own. */
export const toServerAvatarSize = (size: AvatarSize): string => serverSizes[size] ?? "zelvas-300";

const storages = [
  ["user_avatar/fotrel/", "fotrelAvatarUrl"],
  ["user_avatar/dalvek/", "dalvekAvatarUrl"],
] as const;

export interface AvatarUrlOptions {
  size?: AvatarSize;
  isPublic?: boolean;
}

export function getAvatarUrl(
  config: AvatarConfig,
  avatarId: string | undefined,
  { size = AvatarSize.SMALL, isPublic = false }: AvatarUrlOptions = {},
): string | undefined {
  if (!avatarId) {
    return undefined;
  }
  for (const [marker, template] of storages) {
    // The part after the marker is the id within that storage: "user_avatar/fotrel/12" leaves
    // "12". Without the marker, or with nothing behind it, the next storage is tried.
    const rest = avatarId.split(marker)[1];
    if (rest) {
      // The rest is checked by itself, as only this part goes into the address.
      if (!asStorageId(rest)) return undefined;
      return config.get(template, { avatarId: rest, size: toServerAvatarSize(size) });
    }
  }
  if (!asStorageId(avatarId)) return undefined;
  // In OAuth web mode private pictures use the public template too. Here the size goes in under
  // its own name, not the storage's.
  if (isPublic || isOauthWebMode()) {
    return config.get("publicAvatarUrl", { avatarId, size });
  }
  const url = config.get("privateAvatarUrl", { avatarId, size });
  const kuid = getGlobalParam("kuid");
  // The account parameter joins an existing query with "&" or starts one with "?". An empty
  // address becomes undefined.
  return url && kuid ? `${url}${url.includes("?") ? "&" : "?"}selectedUid=${kuid}` : url || undefined;
}

const smallUiSizes: ReadonlySet<string> = new Set(["xxxs", "xxs", "xs", "s"]);
/**
 * Shared by the whole page and limited to 1000 addresses.
 */
const urls = new LruCache<string, { url: string }>({ maxCacheSize: 1000 });

/** Rows ask for the same few pictures on every render. */
export function getCachedAvatarUrl(
  config: AvatarConfig,
  uiSize: string,
  isPublic: boolean,
  avatarId: string | undefined,
): string | undefined {
  // The public flag belongs in the key because the same id has a different address for each value.
  const key = `${avatarId}_${uiSize}_${isPublic}`;
  const cached = urls.get(key);
  if (cached) {
    return cached.url;
  }
  // The four smallest interface sizes take the 48 picture, all others the small one.
  const size = smallUiSizes.has(uiSize) ? AvatarSize.SMALL48 : AvatarSize.SMALL;
  const url = getAvatarUrl(config, avatarId, { size, isPublic });
  // Only addresses that were found are kept, so a missing one is worked out anew on each call.
  if (url) {
    urls.add(key, { url });
  }
  return url;
}

/**
 * A chat without the public flag counts as private.
 */
export const getChatAvatarUrl = (config: AvatarConfig, chat: ChatRecord, size: AvatarSize): string | undefined =>
  getAvatarUrl(config, chat.avatar_id, { size, isPublic: !!chat.public });
