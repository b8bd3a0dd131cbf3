/**
 * Names the pages of the settings and ties each subpage to its section. The table of parents also
 * tells the two kinds apart: an id that is a key there is a subpage, and other ids count as
 * sections.
 */
export const SettingsSection = {
  ACCOUNT: "account",
  NOTIFICATIONS: "notifications",
  APPEARANCE: "appearance",
  VIDEO: "video",
  PRIVACY: "privacy",
  APPLICATION: "application",
  CHATS: "chats",
  HELP: "help",
  FOLDERS: "folders",
  PARTICIPANTS_PERMISSIONS: "participants-permissions",
  REACTIONS: "reactions",
  SOUND: "sound",
  DEVELOPMENT: "development",
} as const;
/**
 * The union of the object's values: "sound" fits, "SOUND" does not.
 */
export type SettingsSection = (typeof SettingsSection)[keyof typeof SettingsSection];

export const SettingsSubpage = {
  BLACKLIST: "blacklist",
  HOTKEYS: "hotkeys",
  SUPPORT: "support",
  EDIT_MAIN_FOLDER: "edit-main-folder",
  EDIT_FOLDER: "edit-folder",
  CREATE_FOLDER: "create-folder",
  ADD_CHATS_TO_FOLDER: "add-chats-to-folder",
} as const;
export type SettingsSubpage = (typeof SettingsSubpage)[keyof typeof SettingsSubpage];

export type SettingsPageId = SettingsSection | SettingsSubpage;

/** Shown when nobody asked for a page, or for one that is not offered. */
export const defaultSettingsSection = SettingsSection.ACCOUNT;

/**
 * The Record type demands an entry for each subpage, so a new one does not compile until it has a
 * section.
 */
const parentSections: Record<SettingsSubpage, SettingsSection> = {
  blacklist: SettingsSection.PRIVACY,
  hotkeys: SettingsSection.HELP,
  support: SettingsSection.HELP,
  "edit-main-folder": SettingsSection.FOLDERS,
  "edit-folder": SettingsSection.FOLDERS,
  "create-folder": SettingsSection.FOLDERS,
  "add-chats-to-folder": SettingsSection.FOLDERS,
};

/**
 * Tests only for absence from the table, so a string that is no known id passes as a section too.
 */
export const isSettingsSection = (pageId: SettingsPageId): pageId is SettingsSection =>
  !Object.hasOwn(parentSections, pageId);

/** The section from whose page a subpage is opened; a section is its own. */
export const getParentSection = (pageId: SettingsPageId): SettingsSection =>
  isSettingsSection(pageId) ? pageId : parentSections[pageId];
