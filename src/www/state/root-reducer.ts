/*
 * Joins the slice reducers into one reducer for the state. Each key below is the name under which
 * other code reads that part: `getStored` reads `userStatuses`, drafts are taken from `compose`,
 * and `resolveChatTarget` uses `authId` and `chatsMeta`. The slices bring reducers from modules of
 * their own, and only `metastore` has its reducer built here, from its empty value. A new slice
 * needs both its import and its key.
 */
import { emptyMetastore } from "./metastore/metastore.ts";
import { appReducer } from "./slices/app.ts";
import { asideReducer } from "./slices/aside.ts";
import { authIdReducer } from "./slices/auth-id.ts";
import { bucketsReducer } from "./slices/buckets.ts";
import { callReducer } from "./slices/call.ts";
import { chatListReducer } from "./slices/chat-list.ts";
import { chatsReducer } from "./slices/chats.ts";
import { chatsMetaReducer } from "./slices/chats-meta.ts";
import { composeReducer } from "./slices/compose.ts";
import { configReducer } from "./slices/config.ts";
import { contactsReducer } from "./slices/contacts.ts";
import { conversationsReducer } from "./slices/conversations.ts";
import { countersReducer } from "./slices/counters.ts";
import { currentOrgIdReducer } from "./slices/current-org-id.ts";
import { downloadsReducer } from "./slices/downloads.ts";
import { emojiReducer } from "./slices/emoji.ts";
import { errorReducer } from "./slices/error.ts";
import { flagsReducer } from "./slices/flags.ts";
import { forwardReducer } from "./slices/forward.ts";
import { incomingCallReducer } from "./slices/incoming-call.ts";
import { lightboxReducer } from "./slices/lightbox.ts";
import { localSettingsReducer } from "./slices/local-settings.ts";
import { meetingsReducer } from "./slices/meetings.ts";
import { messagesReducer } from "./slices/messages.ts";
import { onboardingReducer } from "./slices/onboarding.ts";
import { phoneConfirmReducer } from "./slices/phone-confirm.ts";
import { phoneDiscoveryReducer } from "./slices/phone-discovery.ts";
import { popupReducer } from "./slices/popup.ts";
import { previewReducer } from "./slices/preview.ts";
import { rateLimitReducer } from "./slices/rate-limit.ts";
import { recentSearchReducer } from "./slices/recent-search.ts";
import { recommendedChatsReducer } from "./slices/recommended-chats.ts";
import { searchReducer } from "./slices/search.ts";
import { selectionReducer } from "./slices/selection.ts";
import { stickersReducer } from "./slices/stickers.ts";
import { threadsReducer } from "./slices/threads.ts";
import { translationsReducer } from "./slices/translations.ts";
import { uiReducer } from "./slices/ui.ts";
import { updateReducer } from "./slices/update.ts";
import { userGapReducer } from "./slices/user-gap.ts";
import { userInfoReducer } from "./slices/user-info.ts";
import { userStatusesReducer } from "./slices/user-statuses.ts";
import { usersReducer } from "./slices/users.ts";
import { windowReducer } from "./slices/window.ts";
import { combineSlices } from "./toolkit/combine-slices.ts";
import { createSliceReducer } from "./toolkit/reducer.ts";

/**
 * Renaming a key moves that part of the state for its readers, while the reducer behind it stays
 * the same. The references of the slices matter as well: the persistence middleware takes
 * `counters`, `buckets`, `emoji` and `recentSearch` as unchanged when the object is the same
 * before and after an action. A reducer that copied its state without a change could therefore
 * cause needless writes, and one that changed it in place would have its changes skipped. The
 * default `getFirstChatIds` port takes its ids from `metastore.order`, so that key must hold a
 * value from the start.
 */
export const slicesReducer = combineSlices({
  app: appReducer,
  aside: asideReducer,
  authId: authIdReducer,
  buckets: bucketsReducer,
  call: callReducer,
  chatList: chatListReducer,
  chats: chatsReducer,
  chatsMeta: chatsMetaReducer,
  compose: composeReducer,
  config: configReducer,
  contacts: contactsReducer,
  conversations: conversationsReducer,
  counters: countersReducer,
  currentOrgId: currentOrgIdReducer,
  downloads: downloadsReducer,
  emoji: emojiReducer,
  error: errorReducer,
  flags: flagsReducer,
  forward: forwardReducer,
  incomingCall: incomingCallReducer,
  lightbox: lightboxReducer,
  localSettings: localSettingsReducer,
  meetings: meetingsReducer,
  messages: messagesReducer,
  // Filled after the slices, from what they changed.
  metastore: createSliceReducer(emptyMetastore),
  onboarding: onboardingReducer,
  phoneConfirm: phoneConfirmReducer,
  phoneDiscovery: phoneDiscoveryReducer,
  popup: popupReducer,
  preview: previewReducer,
  rateLimit: rateLimitReducer,
  recentSearch: recentSearchReducer,
  recommendedChats: recommendedChatsReducer,
  search: searchReducer,
  selection: selectionReducer,
  stickers: stickersReducer,
  threads: threadsReducer,
  translations: translationsReducer,
  ui: uiReducer,
  update: updateReducer,
  userGap: userGapReducer,
  userInfo: userInfoReducer,
  userStatuses: userStatusesReducer,
  users: usersReducer,
  window: windowReducer,
});
