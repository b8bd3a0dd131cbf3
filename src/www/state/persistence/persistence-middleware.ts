/*
 * Writes chosen parts of the state to the database after the actions that change them. Each
 * `persistOn` call registers one step under an action type; the middleware looks the step up, lets
 * the action through, and hands the step the state from before and after. Several steps compare a
 * slice's references and skip the write when they are equal, which relies on reducers returning
 * the same object for no change.
 */
import type { Middleware } from "redux";
import { getExperimentFlag } from "#www/foundations/flags/experiment-flags.ts";
import { writeInBackground } from "#www/state/database/database-failures.ts";
import { messengerIDB } from "#www/state/database/messenger-idb.ts";
import type { StoredCounters, StoredDraft } from "#www/state/database/stored-records.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { type ComposeEntry, composeActions } from "#www/state/slices/compose.ts";
import { isPollNewer } from "#www/state/slices/counters.ts";
import { downloadsActions } from "#www/state/slices/downloads.ts";
import { emojiActions } from "#www/state/slices/emoji.ts";
import { recentSearchActions } from "#www/state/slices/recent-search.ts";
import type { ActionCreator, AppAction, DispatchedAction } from "#www/state/toolkit/actions.ts";
import type { RootState } from "#www/state/types.ts";

type Persist = (action: DispatchedAction, after: RootState, before: RootState) => void;

const defaultCountersWindow = 250;
const defaultCountersMax = 2000;

const steps = new Map<string, Persist>();

function persistOn<Args extends unknown[], Payload extends object>(
  creator: ActionCreator<Args, Payload>,
  persist: (action: DispatchedAction & Payload, after: RootState, before: RootState) => void,
): void {
  // One step per type: registering a type again would replace the earlier step.
  steps.set(creator.type, persist as Persist);
}

function makeStoredEntry(entry: ComposeEntry): ComposeEntry {
  // Fields are picked by name, so a new field of `ComposeEntry` is not stored until it is added
  // here and to the result below.
  const { mode, messagesKeys, text, mentions, preview, urlPreviewDisabled, important, draftDate, draftCommited } =
    entry;
  // Assets are objects with operations of their own, which the database refuses.
  const sharedAsset = entry.sharedAsset && JSON.parse(JSON.stringify(entry.sharedAsset));
  const content = { mode, messagesKeys, sharedAsset, text, mentions, preview };
  // The nested entry may carry an asset too, so it goes through the same conversion.
  const prevState = entry.prevState && makeStoredEntry(entry.prevState);
  return { ...content, urlPreviewDisabled, important, draftDate, draftCommited, prevState };
}

function makeStoredDraft(chatId: string, { compose }: RootState): StoredDraft | undefined {
  const entry = compose.get(chatId);
  // An entry without `draftDate` counts as no draft, which makes `persistDraft` remove the stored
  // one.
  return entry?.draftDate ? { chatId, ...makeStoredEntry(entry) } : undefined;
}

async function persistDraft(chatId: string, { $meta }: DispatchedAction, after: RootState): Promise<void> {
  const draft = makeStoredDraft(chatId, after);
  await writeInBackground("setDraft", () => (draft ? messengerIDB.setDraft(draft) : messengerIDB.removeDraft(chatId)));
  // Whoever registered in `$meta.drafts` learns here that the write is over, so this must stay
  // after the await.
  $meta.drafts.get(chatId)?.commit();
}

persistOn(composeActions.update, (action, after) => void persistDraft(action.data.chatId, action, after));
persistOn(composeActions.clear, (action, after) => void persistDraft(action.chatId, action, after));

persistOn(sharedActions.setContacts, (_, { contacts }, before) => {
  // The version stands for the whole list: contacts that arrive under the same `maxVersion` are
  // not written again.
  if (contacts.maxVersion === before.contacts.maxVersion) return;
  const stored = { byId: contacts.byId.toObject(), maxVersion: contacts.maxVersion };
  writeInBackground("setContacts", () => messengerIDB.setContacts(stored));
});
persistOn(sharedActions.purgeContacts, () => {
  writeInBackground("setContacts", () => messengerIDB.setContacts());
});

persistOn(sharedActions.updateCounters, ({ persist, counters }, after, before) => {
  if (!persist || after.counters === before.counters) return;
  const date = Date.now();
  const records: StoredCounters[] = [];
  for (const { chatId, timestamp, views = 0, poll, threadMessageCount } of counters.flatMap(each => each.messages)) {
    // Compared with the state from before, because the new one may already hold these counters,
    // and then nothing would look newer.
    const known = before.counters.get(chatId)?.get(timestamp);
    // With 10 views known, an incoming 10 is skipped and 11 is stored, unless the poll is newer; a
    // changed `threadMessageCount` alone does not cause a write.
    const isNewer = views > (known?.views ?? 0) || isPollNewer(known?.poll, poll);
    if (isNewer) records.push({ date, chat_id: chatId, timestamp, views, poll, threadMessageCount });
  }
  if (records.length === 0) return;
  const window = Number(getExperimentFlag(after, "storageCountersWindow", defaultCountersWindow));
  const max = Number(getExperimentFlag(after, "storageCountersMax", defaultCountersMax));
  writeInBackground("setCounters", () => messengerIDB.setCounters(records, window, max));
});

persistOn(bucketsActions.update, ({ proactive }, { buckets }, before) => {
  // What the backend has not confirmed is kept as an action to complete, not as a setting.
  if (proactive || buckets === before.buckets) return;
  writeInBackground("setBuckets", () => messengerIDB.setBuckets(buckets));
});

function persistDownloads(messageId: string, { downloads }: RootState): void {
  // A message's files form one record: it is written whole while the store has an entry, and
  // removed once it has none.
  const files = downloads.get(messageId);
  writeInBackground("setDownload", () =>
    files ? messengerIDB.setDownload({ messageId, files }) : messengerIDB.removeDownload(messageId),
  );
}

persistOn(downloadsActions.add, ({ messageId }, after) => persistDownloads(messageId, after));
persistOn(downloadsActions.remove, ({ messageId }, after) => persistDownloads(messageId, after));

const persistEmoji: Persist = (_, { emoji }, before) => {
  if (emoji !== before.emoji) writeInBackground("updateEmoji", () => messengerIDB.updateEmoji(emoji));
};
persistOn(emojiActions.setActivePack, persistEmoji);
persistOn(emojiActions.addRecents, persistEmoji);

persistOn(recentSearchActions.add, (_, { recentSearch }, before) => {
  if (recentSearch === before.recentSearch) return;
  writeInBackground("setRecentSearch", () => messengerIDB.setRecentSearch(recentSearch));
});
persistOn(recentSearchActions.clear, () => {
  writeInBackground("setRecentSearch", () => messengerIDB.setRecentSearch());
});

/** Mirrors what is to survive a restart into the database; nobody waits for it. */
export const persistenceMiddleware: Middleware<unknown, RootState> = store => next => action => {
  // An action without a step, or a page without database support, passes through with no state
  // read here.
  const persist = steps.get((action as AppAction).type);
  if (!persist || !messengerIDB.isSupported) return next(action);
  // Must be read before `next`, which lets the reducers run; afterwards the store gives only the
  // new state.
  const before = store.getState();
  const result = next(action);
  persist(action as DispatchedAction, store.getState(), before);
  return result;
};
