/*
 * Answers what a chat may do, from the backend configuration, the experiment flags and the chat
 * itself. `isChatCapabilityEnabled` weighs the configured restrictions, and `capabilityTest`
 * builds the `can…` selectors on it, adding a flag where one is named. Important messages also
 * need a registered user, and marking one needs a right in the chat. The remaining selectors read
 * single configuration values or compare a chat's namespace with a configured list.
 */
import type { ChatRestrictions } from "#config/backend-config-defaults.ts";
import { getChatNamespace } from "#www/chats/model/chat-id.ts";
import { chatHasRight } from "#www/chats/model/chat-relations.ts";
import { isEnabledForChatConfig } from "#www/chats/model/chat-restrictions.ts";
import { ChatRight } from "#www/chats/model/chat-rights.ts";
import { restrictionChatFromId, toRestrictionChat } from "#www/chats/model/restriction-chat.ts";
import { getExperimentFlag, getFlagIntSet, getFlagStringSet } from "#www/foundations/flags/experiment-flags.ts";
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import type { RootState } from "#www/state/types.ts";
import { getChat } from "./chat-selectors.ts";
import { isCurrentUserRegistered } from "./user-selectors.ts";

/** Entries of the backend configuration that hold restrictions. */
export type ChatCapability =
  | "voice_messages"
  | "files_messages"
  | "images_messages"
  | "polls_messages"
  | "important_messages"
  | "threads"
  | "meetings"
  | "disk_files"
  | "translations"
  | "public_reactions"
  | "videoplayer"
  | "file_previews"
  | "docviewer";

/** Texts, cards and stickers may be sent wherever one may write. */
export const messageTypeCapability: Readonly<Record<string, ChatCapability | undefined>> = {
  poll: "polls_messages",
  image: "images_messages",
  gallery: "images_messages",
  file: "files_messages",
  voice: "voice_messages",
};

export const getCapabilityRestrictions = (state: RootState, capability: ChatCapability): ChatRestrictions | undefined =>
  state.config[capability]?.restrictions;

export function isChatCapabilityEnabled(state: RootState, chatId: string, capability: ChatCapability): boolean {
  // This flag skips the restrictions alone; a selector built with its own flag still needs that
  // flag.
  if (getExperimentFlag(state, "ignoreRestrictions", false)) {
    return true;
  }
  const restrictions = getCapabilityRestrictions(state, capability);
  // A capability that the configuration does not describe is off, not unrestricted.
  if (!restrictions) {
    return false;
  }
  const chat = getChat(state, chatId);
  // A chat that is not loaded yet is judged by what its id and the user's own id tell, so the
  // answer may change once the chat arrives.
  return isEnabledForChatConfig(
    chat ? toRestrictionChat(chat) : restrictionChatFromId(chatId, state.authId),
    restrictions,
    {
      enableVoiceMessagesForBots: getFlagStringSet(state, "enableVoiceMessagesForBots"),
      enableVoiceMessagesInNS: getFlagIntSet(state, "enableVoiceMessagesInNS"),
      isTeam: isTeamBuild,
    },
  );
}

type CapabilityTest = (state: RootState, chatId: string) => boolean;
/**
 * Taken from the function's own parameter, so a misspelt flag name fails to compile.
 */
type ExperimentFlag = Parameters<typeof getExperimentFlag>[1];

/**
 * Both gates must be open when a flag is given: `canSendPolls` is false with "enablePolls" off,
 * whatever the restrictions say. Without a flag the restrictions decide alone.
 */
const capabilityTest =
  (capability: ChatCapability, flag?: ExperimentFlag): CapabilityTest =>
  (state, chatId) =>
    (!flag || !!getExperimentFlag(state, flag, false)) && isChatCapabilityEnabled(state, chatId, capability);

export const canSendFiles = capabilityTest("files_messages");
export const canSendImages = capabilityTest("images_messages");
export const canSendImportantMessages = capabilityTest("important_messages");
export const canSendPolls = capabilityTest("polls_messages", "enablePolls");
export const canUseThreads = capabilityTest("threads", "enableThreads");
export const canUseDiskFiles = capabilityTest("disk_files", "enableDiskIntegration");
export const canTranslateChat = capabilityTest("translations", "enableTranslation");
/**
 * Video and document previews share one set of restrictions and are told apart only by their
 * flags.
 */
export const canPreviewVideoFiles = capabilityTest("file_previews", "enableVideoFilesPreview");
export const canPreviewDocFiles = capabilityTest("file_previews", "enableDocFilesPreview");
export const canUseVideoPlayer = capabilityTest("videoplayer", "enableVideoPlayer");
export const canUseDocViewer = capabilityTest("docviewer", "enableDocViewer");
export const canUsePublicReactions = capabilityTest("public_reactions", "enableUserReactions");
/** Whether this machine can record is for the recorder to say. */
export const canSendVoiceMessagesByConfig = capabilityTest("voice_messages", "voice");

/**
 * A chat without a namespace is in no list.
 */
const isNamespaceListed = (namespace: number | null, namespaces: readonly number[]): boolean =>
  namespace !== null && namespaces.includes(namespace);

export const isInviteLinkHiddenForNamespace = (state: RootState, namespace: number | null): boolean =>
  isNamespaceListed(namespace, state.config.hidden_invite_link_namespaces ?? []);
export const areParticipantsHiddenForNamespace = (state: RootState, namespace: number | null): boolean =>
  isNamespaceListed(namespace, state.config.hidden_chat_participants_namespaces ?? []);

/** Namespaces of the meeting service's chats. */
export const halvoraNamespaces: readonly number[] = [22, 32];

/**
 * Configured aliases replace the built-in list and do not add to it; even an empty list counts as
 * configured.
 */
export const isHalvoraNamespaceChat = (state: RootState, chatId: string): boolean =>
  isNamespaceListed(getChatNamespace(chatId), state.config.namespace_aliases?.halvora ?? halvoraNamespaces);

/**
 * With the flag off the configuration is withheld, so callers need to test only for undefined.
 */
export const getTypingEnhancedConfig = (state: RootState) =>
  getExperimentFlag(state, "enableInlineSuggest", false) ? state.config.typing_enhanced : undefined;
export const getMeetingMaxParticipants = (state: RootState) => state.config.meetings?.max_participants_count;
/**
 * Only a missing value falls back to 1000; a configured 0 is kept.
 */
export const getMeetingTeardownTimeout = (state: RootState): number => state.config.meeting_teardown_timeout ?? 1000;
export const getExternalOrgAvatarId = (state: RootState): string | undefined =>
  getExperimentFlag(state, "enableOrgAvatars", false)
    ? state.config.static_resources?.external_org_avatar_id
    : undefined;

/**
 * Marking asks for the right in the chat on top of what seeing needs, so a user may see important
 * messages without being able to mark one.
 */
export const canMarkImportant: CapabilityTest = (state, chatId) =>
  isImportanceOffered(state, chatId) && chatHasRight(ChatRight.IMPORTANT, getChat(state, chatId));
export const canSeeImportantMessages: CapabilityTest = (state, chatId) => isImportanceOffered(state, chatId);

/**
 * Declared below the selectors that use it, which works because they call it only once the module
 * has loaded.
 */
const isImportanceOffered: CapabilityTest = (state, chatId) =>
  !!getExperimentFlag(state, "importantMessages", false) &&
  canSendImportantMessages(state, chatId) &&
  isCurrentUserRegistered(state);

/**
 * Three answers: undefined when the user may not mark messages here, otherwise whether the draft
 * is marked. A chat without a draft gives false.
 */
export const isComposeImportant = (state: RootState, chatId: string): boolean | undefined =>
  canMarkImportant(state, chatId) ? !!state.compose.get(chatId)?.important : undefined;
