/**
 * Lists the flags that hold when nothing else sets them; the helper turns names into entries with
 * the value "1".
 */
const on = (...names: string[]) => Object.fromEntries(names.map(name => [name, "1"]));

/**
 * Values are strings throughout, even numbers such as "30000". These form the lowest layer in
 * buildFlagsInfo, so an edition or settings flag of the same name replaces the value here.
 */
export const defaultFlags: Record<string, string> = {
  ...on("calls", "callsDisplay", "updatePanel", "recommendedContacts", "canChangeTheme", "importantMessages"),
  ...on("picturePicker", "reactions", "recommended_chats", "voice", "pellun", "enablePolls", "enableWorkplace"),
  ...on("onboarding", "enableThreads", "enableThreadsList", "enableFontScale", "enableDiskIntegration"),
  ...on("enablePersistentProactiveActions", "enablePlainGroups", "enableQuickAccessPanel", "enableUsersOnlineStats"),
  ...on("enableUserStatuses", "enableUserStatusesDuration", "enableMessengerExps", "enableUserReactions"),
  ...on("enableDesktopSpellchecker", "enableRichTextEditor", "enableFederationsBase", "enableFilesInLightboxGallery"),
  ...on("enableDocViewer", "enableDocFilesPreview", "enableVideoPlayer", "enableVideoFilesPreview"),
  ...on("enableChatPreview", "enableOnCallStatus"),
  enableHalvoraGroupCalls: "3",
  halvora1v1Tags: "incoming,outgoing,extending",
  historyTimeoutMS: "30000",
};
