/*
 * Supplies the values for chat features, folders and file handling that apply before the backend
 * has answered. Small helpers build the shapes that recur: one wraps a set of restrictions,
 * another describes which file extensions a viewer accepts. The lists of extensions and folder
 * types stand apart and are put into the one exported object. That object also gives the
 * configuration its type, so its keys serve as values and as contract.
 */
import { reactionsByNamespace } from "./reactions.ts";

/**
 * Restrictions use these words, while voice_messages.enabled beside them holds booleans for robots
 * and private; the two forms are not interchangeable.
 */
type Switch = "enabled" | "disabled";

/**
 * Numbers of namespaces, kept apart for groups and channels: threads enables 2 for groups but not
 * for channels.
 */
interface NamespaceLists {
  groupsNS?: readonly number[];
  channelsNS?: readonly number[];
}

/** Decides per chat whether a feature is on. */
export interface ChatRestrictions {
  /**
   * Every field may be left out, and default stands for what is not named. In polls_messages,
   * private is disabled and channels enabled by kind, while groups appear through a list of
   * namespaces.
   */
  private?: Switch;
  robots?: Switch;
  channels?: Switch;
  groups?: Switch;
  default?: Switch;
  team?: Switch;
  /**
   * These lists name exceptions to the default: files_messages is enabled by default and lists
   * five group namespaces under disabled.
   */
  enabled?: NamespaceLists;
  disabled?: NamespaceLists;
  /** Cases that a flag of the client decides. */
  managed_by_client?: { robots?: Switch; groupsNS?: readonly number[] };
}

/**
 * A folder type is described by kinds of chat or by namespaces: bot has chat_type 2 and 6, halvora
 * has ns 22 and 32. Kinds may overlap, as 6 also belongs to support.
 */
export interface FolderTypeConfig {
  chat_type?: readonly number[];
  ns?: readonly number[];
  name: string;
  i18n_key: string;
  avatar_id: string;
}

/**
 * Returns an object with the single key restrictions, so it can be a whole feature, as for
 * threads, or be spread among other settings, as for meetings.
 */
const restricted = (restrictions: ChatRestrictions) => ({ restrictions });

/**
 * Both sources are written out, but the given extensions go to "1" alone; "0" stays empty. The
 * cast there gives the empty list the same element type as the full one.
 */
const diskFiles = (extensions: readonly string[]) => ({
  supported_files_by_source: {
    "0": { __comment: "stovra", extensions: [] as readonly string[] },
    "1": { __comment: "disk", extensions },
  },
  ...restricted({ default: "enabled" }),
});

/**
 * The order matters: playerExtensions cuts this list by position. An entry added before "webm"
 * moves the cut.
 */
const videoExtensions = ["3g2", "3gp", "avi", "m4v", "mkv", "mov", "mp4", "mpeg", "ogg", "ogv", "webm", "wmv"];
const textExtensions = ["doc", "docx", "dot", "dotx", "pdf", "ppt", "pptx", "rtf", "tif", "tiff"];
/**
 * Holds more than sheets: books, archives and plain text are here too. Together with the ten
 * textExtensions, docviewer gets 17.
 */
const sheetExtensions = ["xls", "xlsx", "xlt", "fb2", "rar", "txt", "zip"];
/**
 * Puts "vob" in its alphabetical place: the first ten run to "ogv", then come "vob", "webm" and
 * "wmv", 13 in all. The file previews use the list without it.
 */
const playerExtensions = [...videoExtensions.slice(0, 10), "vob", ...videoExtensions.slice(10)];

/**
 * Defining a type here does not put it into types_list, which is kept by hand: group is defined
 * but not listed there. The key, the i18n_key and the entry in that list have to agree.
 */
const folderTypes: Readonly<Record<string, FolderTypeConfig>> = {
  private: { chat_type: [0], name: "Личные чаты", i18n_key: "private", avatar_id: "folder-private" },
  group: { chat_type: [1], name: "Групповые чаты", i18n_key: "group", avatar_id: "" },
  bot: { chat_type: [2, 6], name: "Боты", i18n_key: "bot", avatar_id: "folder-bot" },
  unread: { chat_type: [3], name: "Непрочитанные", i18n_key: "unread", avatar_id: "folder-unread" },
  channel: { chat_type: [4], name: "Каналы", i18n_key: "channel", avatar_id: "folder-channel" },
  halvora: { ns: [22, 32], name: "Чаты встреч", i18n_key: "halvora", avatar_id: "folder-halvora" },
  support: { chat_type: [6], name: "Чаты поддержки", i18n_key: "support", avatar_id: "folder-support" },
};

/** What the client goes by until the backend's own configuration has arrived. */
export const backendConfigDefaults = {
  static_resources: { external_org_avatar_id: "external-organization" },
  geo_chats: { supported_countries: ["RU"], supported_languages: ["ru"] },
  namespace_aliases: { halvora: [22, 32] },
  meeting_teardown_timeout: 1000,
  hidden_namespaces: [5, 15],
  hidden_invite_link_namespaces: [36],
  hidden_chat_participants_namespaces: [26],
  namespaces_without_phone_requirement: [
    3, 4, 5, 7, 9, 12, 13, 14, 15, 17, 24, 25, 26, 27, 29, 30, 31, 32, 34, 35, 36, 43, 46, 61, 72, 79, 80,
  ],
  reactions_enabled: true,
  reactions_by_namespace: reactionsByNamespace,
  extended_reactions_by_namespace: { "17": [100102, 100103] } as Readonly<Record<string, readonly number[]>>,
  voice_messages: {
    max_duration_s: 600,
    enabled: { robots: false, private: true, channelsNS: [], groupsNS: [0, 1, 17, 39, 42, 45, 46, 48, 58, 68] },
    ...restricted({
      private: "enabled",
      enabled: { groupsNS: [0, 17, 39, 42, 45, 46, 48, 58, 68] },
      managed_by_client: { robots: "enabled", groupsNS: [1] },
      default: "disabled",
    }),
  },
  files_messages: restricted({ disabled: { groupsNS: [13, 7, 24, 29, 44] }, default: "enabled" }),
  images_messages: restricted({ disabled: { groupsNS: [13, 7, 24, 29] }, default: "enabled" }),
  polls_messages: restricted({
    robots: "disabled",
    private: "disabled",
    channels: "enabled",
    enabled: { groupsNS: [0, 1, 8, 22, 32, 42, 45, 52, 58, 68] },
    default: "disabled",
  }),
  important_messages: restricted({
    robots: "enabled",
    channels: "disabled",
    disabled: { groupsNS: [24] },
    default: "enabled",
  }),
  threads: restricted({
    robots: "disabled",
    default: "disabled",
    private: "enabled",
    enabled: { groupsNS: [0, 1, 2, 4, 8, 42, 45, 58, 68, 93], channelsNS: [0, 42, 68] },
  }),
  meetings: {
    max_participants_count: 40,
    incoming_call_throttle_time: 4000,
    ...restricted({
      robots: "disabled",
      private: "enabled",
      enabled: { groupsNS: [0, 1, 22, 45, 58, 68] },
      default: "disabled",
    }),
  },
  disk_files: restricted({
    private: "enabled",
    robots: "enabled",
    enabled: { groupsNS: [0, 22, 42, 45, 58, 68], channelsNS: [0, 22, 42, 45, 58, 68] },
    default: "disabled",
  }),
  translation: restricted({ groups: "enabled", robots: "enabled", default: "disabled" }),
  translations: restricted({ groups: "enabled", robots: "enabled", default: "disabled" }),
  public_reactions: restricted({
    default: "disabled",
    channels: "disabled",
    private: "enabled",
    enabled: { groupsNS: [0, 1, 22, 42, 45, 49, 58, 68] },
  }),
  typing_enhanced: { throttling_ms: 250, symbols_min: 3, symbols_max: 100 },
  folders: {
    max_chats_per_folder: 200,
    max_folders_per_org: 30,
    max_pinned_chats_per_folder: 100,
    types: folderTypes,
    types_list: ["private", "unread", "channel", "bot", "halvora", "support"],
  },
  videoplayer: { ...diskFiles(playerExtensions), autoplay_max_duration_ms: 3600000 },
  file_previews: diskFiles([...videoExtensions, "pdf"]),
  docviewer: diskFiles([...textExtensions, ...sheetExtensions]),
  __dalvek: true,
};

/**
 * Follows the defaults, so a key added or removed there changes the type for all who use it.
 * Numbers and words are widened, so a backend value such as a limit of 50 still fits.
 */
export type BackendConfig = typeof backendConfigDefaults;
