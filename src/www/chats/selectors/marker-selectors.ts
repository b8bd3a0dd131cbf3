/*
 * Works out the markers of a chat row from flags and records. A common gate comes first; then a
 * chat with a partner user takes the markers of that user, and any other chat takes those that its
 * own record calls for.
 */
import { getUserMarkers, type Marker, markersOfTypes } from "#www/chats/model/markers.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { isHalvoraUIEnabled } from "#www/foundations/flags/static-flags.ts";
import type { RootState } from "#www/state/types.ts";
import { getChat } from "./chat-selectors.ts";
import { getPartnerUser } from "./partner-selectors.ts";
import { getCurrentUser, isInContacts } from "./user-selectors.ts";

/**
 * A flag without a value counts as off.
 */
const isOn = (state: RootState, flag: string): boolean => !!getExperimentFlag(state, flag, false);

/**
 * The Halvora UI is enough by itself; the experiment is then not read.
 */
export const isOtherMarkersEnabled = (state: RootState): boolean =>
  isHalvoraUIEnabled() || isOn(state, "enableOtherMarkersAndSpam");

/** While none is on, rows need not follow the users. */
export const areRowMarkersEnabled = (state: RootState): boolean =>
  isOtherMarkersEnabled(state) || isOn(state, "enableIdgateNameMarker") || isOn(state, "enableGuestsMarker");

/**
 * The gate of areRowMarkersEnabled is not repeated here, so a direct caller gets whatever
 * getUserMarkers yields with these flags off.
 */
export const getUserRowMarkers = (state: RootState, user: UserRecord): Marker[] | undefined =>
  getUserMarkers({
    user,
    currentUserOrganizations: getCurrentUser(state)?.organizations,
    isUserContact: isInContacts(state, user.guid),
    enableOtherMarkers: isOtherMarkersEnabled(state),
    enableIdgateNameMarker: isOn(state, "enableIdgateNameMarker"),
  });

export function getChatRowMarkers(state: RootState, chatId: string): Marker[] | undefined {
  // Returns before any user or chat is looked up. A marker with a new flag needs that flag in
  // areRowMarkersEnabled too, or it stays hidden while the others are off.
  if (!areRowMarkersEnabled(state)) {
    return undefined;
  }
  const user = getPartnerUser(state, chatId, { excludeBusiness: true });
  if (user) {
    return getUserRowMarkers(state, user);
  }
  // Each marker needs both its property and its flag: with enableGuestsMarker alone, a federative
  // chat with guests passes on just "guests". An unknown chat passes on two undefined values.
  const chat = getChat(state, chatId);
  return markersOfTypes(
    chat?.has_guests && isOn(state, "enableGuestsMarker") ? "guests" : undefined,
    chat?.federative && isOtherMarkersEnabled(state) ? "federations" : undefined,
  );
}
