/*
 * Turns named experiment flags into yes-or-no functions of the store's state. Most switches read
 * one flag through flagSwitch; the later ones join several flags, or add static flags, page
 * parameters and the kind of build. Those that take a state read it anew at each call, so their
 * answers follow flags that change while the page runs.
 */
import { isTeamBuild } from "#www/foundations/page/environment.ts";
import { getGlobalParam } from "#www/foundations/page/global-params.ts";
import { type FlagsHolder, getExperimentFlag } from "./experiment-flags.ts";
import { isHalvoraUIEnabled, isMeetingMessengerEnabled } from "./static-flags.ts";

/**
 * Asks only for the part of the state with the flags, so a switch accepts any larger state that
 * contains it.
 */
type Switch = (state: FlagsHolder) => boolean;

/**
 * The first call fixes the name, the second reads the state. A missing flag takes the false
 * fallback and "0" is read as false, so both give false; a value such as "1" gives true.
 */
const flagSwitch =
  (name: string): Switch =>
  state =>
    Boolean(getExperimentFlag(state, name, false));

export const isSendingSilentMessagesEnabled = flagSwitch("enableSendingSilentMessages");
/**
 * The key begins with "enabled", unlike its neighbours. It is looked up as written, so evening out
 * the spelling would lose the flag.
 */
export const isUserInfoLocalizationEnabled = flagSwitch("enabledUserInfoLocalization");
export const isSsoSamlUpdateEnabled = flagSwitch("enableSsoSamlUpdate");
export const isSetVideoSpeakerEnabled = flagSwitch("enableSetVideoSpeaker");
export const isNestedForwardsEnabled = flagSwitch("enableNestedForwards");
export const isMessageRangeSelectionEnabled = flagSwitch("enableMessageRangeSelection");
export const isHalvoraDeeplinksEnabled = flagSwitch("enableHalvoraDeeplinks");
export const isBlockedUserMarkerEnabled = flagSwitch("enableBlockedUserMarker");
/**
 * The key contains "Internal", which the constant's name leaves out; search for both when tracing
 * this flag.
 */
export const isSessionCookieUpdateNetworkWaitEnabled = flagSwitch("enableSessionCookieUpdateInternalNetworkWait");
export const isExtendedChatOpenEventEnabled = flagSwitch("enableExtendedChatOpenEvent");
export const isOtherMarkersAndSpamEnabled = flagSwitch("enableOtherMarkersAndSpam");
export const isConfHistory21Enabled = flagSwitch("enableConfHistory21");
/**
 * Two combined switches below build on this one: it is required for deleted guests and sufficient
 * for guest rights.
 */
export const isGuestsMarkerEnabled = flagSwitch("enableGuestsMarker");
/**
 * True means switched off. A missing flag therefore leaves the video shown, and callers have to
 * negate the answer.
 */
export const isShowMyVideoDisabled = flagSwitch("disableShowMyVideo");
export const isDeletedUsersEnabled = flagSwitch("enableDeletedUsers");
export const isIdgateNameMarkerEnabled = flagSwitch("enableIdgateNameMarker");
export const isOnCallStatusFeatureEnabled = flagSwitch("enableOnCallStatus");
export const isVoiceMessageActionsEnabled = flagSwitch("enableVoiceMessageActions");
export const isGuestOnboardingEnabled = flagSwitch("enableGuestOnboarding");
export const isLinuxDesktopSupportEnabled = flagSwitch("enableLinuxDesktopSupport");
export const isHighQualityScreenSharingDisabled = flagSwitch("disableHighQualityScreenSharing");
export const isThinkingBubbleEnabled = flagSwitch("enableThinkingBubble");
export const isFilesInLightboxGalleryEnabled = flagSwitch("enableFilesInLightboxGallery");
export const isPavonaContactCardEnabled = flagSwitch("enablePavonaContactCard");
export const isMemberRightsEnabled = flagSwitch("enableMemberRights");
/**
 * Here the key has its words in another order than the constant.
 */
export const isFederationsImprovementsEnabled = flagSwitch("enableImprovementsFederations");
export const isDiscoveryOnboardingResetEnabled = flagSwitch("enableDiscoveryOnboardingReset");
export const isChatPreviewEnabled = flagSwitch("enableChatPreview");
export const isMessageAppearanceAnimationEnabled = flagSwitch("enableMessageAppearanceAnimation");
export const isAudioCallPopupFromQueryEnabled = flagSwitch("enableAudioCallPopupFromQueryParam");
/**
 * Also turns isChatListDisabled on, whatever the chat list's own flag says.
 */
export const isNavigationDisabled = flagSwitch("disableNavigation");
export const isCalvimoRegistrationModalEnabled = flagSwitch("enableCalvimoRegistrationModal");
export const isReadAllInFolderEnabled = flagSwitch("enableReadAllInFolder");
export const isGroupAndUnitMarkersEnabled = flagSwitch("enableGroupAndUnitMarkers");
export const isVideoPreviewHintEnabled = flagSwitch("enableVideoPreviewHint");
export const isPollsEnabled = flagSwitch("enablePolls");
export const isFastForwardEnabled = flagSwitch("enableFastForward");
export const isDesktopPowerHeartbeatEnabled = flagSwitch("enableDesktopPowerHeartbeat");
export const isDelayedMessagesEnabled = flagSwitch("enableDelayedMessages");
export const isDesktopSpellcheckerEnabled = flagSwitch("enableDesktopSpellchecker");

/**
 * These six stay private because each is only part of a rule: other code should call the combined
 * switch, which adds the remaining conditions.
 */
const isChatListFlagOff = flagSwitch("disableChatList");
const isGuestRightsFlagOn = flagSwitch("enableGuestRights");
const isDeletedGuestsFlagOn = flagSwitch("enableDeletedGuests");
const isEmotionsFlagOn = flagSwitch("enableEmotions");
const isPromoFlagOn = flagSwitch("enableHalvoraPromo");
const isSlotPluginsFlagOn = flagSwitch("enableSlotPlugins");

/**
 * Both flags are needed here, while the next switch takes either. With only "enableGuestsMarker"
 * on, deleted guests are off and guest rights are on.
 */
export const isDeletedGuestsEnabled: Switch = state => isGuestsMarkerEnabled(state) && isDeletedGuestsFlagOn(state);
export const isGuestRightsEnabled: Switch = state => isGuestsMarkerEnabled(state) || isGuestRightsFlagOn(state);
export const isChatListDisabled: Switch = state => isChatListFlagOff(state) || isNavigationDisabled(state);
/**
 * The static flag is asked first; when it is on, the experiment flag no longer matters.
 */
export const isOtherMarkersEnabled: Switch = state => isHalvoraUIEnabled() || isOtherMarkersAndSpamEnabled(state);
/**
 * An on-premise installation never gets the promo, even with the flag on.
 */
export const isHalvoraPromoEnabled: Switch = state => !getGlobalParam("isOnPremise") && isPromoFlagOn(state);
/**
 * The parentheses matter: `&&` binds tighter than `||`, so without them a team build would pass
 * with its flag off.
 */
export const isSlotPluginsEnabled: Switch = state =>
  (isTeamBuild || Boolean(getGlobalParam("isTeamUserInExternal"))) && isSlotPluginsFlagOn(state);
/**
 * Rests on static flags alone, so unlike the switches above it takes no state.
 */
export const isMergedAudienceMode = (): boolean => isMeetingMessengerEnabled();

/** The user may force emotions on whatever the flag says. */
export const isEmotionsEnabled = (
  state: FlagsHolder & { localSettings: { isEmotionsForceEnabled?: boolean | undefined } },
): boolean => isEmotionsFlagOn(state) || Boolean(state.localSettings.isEmotionsForceEnabled);
