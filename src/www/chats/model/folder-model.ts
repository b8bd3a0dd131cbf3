/*
 * Decides whether a chat belongs in a folder that the user set up. A folder's record names chats
 * and types by id; `makeFolderMeta` resolves these against the configuration into sets, and
 * `matchesFolder` tests each chat against them. The metadata is a snapshot, so it has to be made
 * again when the folder or the configured types change.
 */
import type { FolderTypeConfig } from "#config/backend-config-defaults.ts";
import { isRobotChat } from "./chat-model.ts";
import type { ChatRecord } from "./chat-record.ts";

export interface CustomFolderRecord {
  id: string;
  name: string;
  /** Icon chosen by the user. */
  icon_id?: string | undefined;
  included_chat_ids: string[];
  included_type_ids: string[];
  excluded_chat_ids: string[];
  excluded_type_ids: string[];
  pinned_chat_ids: string[];
}

export interface MainFolderRecord {
  excluded_folder_ids: string[];
}

export interface OrgFolders {
  custom_folders: CustomFolderRecord[];
  main_folder?: MainFolderRecord | undefined;
}

/** Data of the folders bucket, by organisation. */
export type FoldersBucketData = Record<string, OrgFolders | undefined>;

/** Kinds that a folder type of the configuration names by number. */
export const ChatFilterType = {
  Private: 0,
  Group: 1,
  Bot: 2,
  Unread: 3,
  Channel: 4,
  Read: 5,
  Support: 6,
  Muted: 7,
  Mentioned: 8,
} as const;

type FolderTypes = Readonly<Record<string, FolderTypeConfig | undefined>>;

interface FolderRules {
  chatIds: ReadonlySet<string>;
  chatTypes: ReadonlySet<number>;
  namespaces: ReadonlySet<number>;
}

/** A folder's filter, its types resolved once so that every chat is tested quickly. */
export interface FolderMeta {
  include: FolderRules;
  exclude: FolderRules;
}

/**
 * An id that the configuration does not know adds no rule, and one type may add both kinds and
 * namespaces.
 */
function makeRules(chatIds: readonly string[] = [], typeIds: readonly string[] = [], types: FolderTypes): FolderRules {
  return {
    chatIds: new Set(chatIds),
    chatTypes: new Set(typeIds.flatMap(id => types[id]?.chat_type ?? [])),
    namespaces: new Set(typeIds.flatMap(id => types[id]?.ns ?? [])),
  };
}

export function makeFolderMeta(folder: CustomFolderRecord, types: FolderTypes): FolderMeta {
  return {
    include: makeRules(folder.included_chat_ids, folder.included_type_ids, types),
    exclude: makeRules(folder.excluded_chat_ids, folder.excluded_type_ids, types),
  };
}

export interface FolderMatchInput {
  chat: ChatRecord;
  meta: FolderMeta;
  isChatRead: boolean;
  isChatMuted: boolean;
  hasMention: boolean;
}

/**
 * Lists everything that is true of the chat at once: an unread, muted group gives 3, 7 and 1. One
 * of read and unread is always present, and exactly one kind.
 */
function getFilterTypes({ chat, isChatRead, isChatMuted, hasMention }: FolderMatchInput): number[] {
  const types: number[] = [isChatRead ? ChatFilterType.Read : ChatFilterType.Unread];
  if (isChatMuted) {
    types.push(ChatFilterType.Muted);
  }
  if (hasMention) {
    types.push(ChatFilterType.Mentioned);
  }
  // Asked before `private`, so that a robot's chat does not land in a folder of private chats.
  if (isRobotChat(chat)) {
    types.push(chat.is_support ? ChatFilterType.Support : ChatFilterType.Bot);
  } else if (chat.private) {
    types.push(ChatFilterType.Private);
  } else {
    types.push(chat.channel ? ChatFilterType.Channel : ChatFilterType.Group);
  }
  return types;
}

/** A chat named by itself wins over its kind, and exclusion wins over inclusion. */
export function matchesFolder(input: FolderMatchInput): boolean {
  const { chat, meta } = input;
  // Ids are settled before the kinds are worked out; an id in both lists is excluded.
  if (meta.exclude.chatIds.has(chat.chat_id)) {
    return false;
  }
  if (meta.include.chatIds.has(chat.chat_id)) {
    return true;
  }
  const types = getFilterTypes(input);
  // One matching type or namespace is enough, and empty rules fit no chat.
  const fits = (rules: FolderRules) =>
    types.some(type => rules.chatTypes.has(type)) ||
    (chat.namespace !== undefined && rules.namespaces.has(chat.namespace));
  // An unread private chat has the types 3 and 0, so a folder that includes unread but excludes
  // private leaves it out.
  return !fits(meta.exclude) && fits(meta.include);
}
