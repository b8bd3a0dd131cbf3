/*
 * Keeps what the composer of each chat holds and decides when that counts as a draft. Updates,
 * stored drafts and clears all pass through mergeCompose, which lays the given fields over the
 * existing entry and then sets or removes the draft fields. commitDraft only marks a draft that
 * already exists, and removing a chat drops its entry.
 */
import { Map as ImmutableMap } from "immutable";
import { NotificationBehaviour } from "#shared/protocol/wire-enums.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import type { SharedMedia } from "#www/chats/model/shared-media.ts";
import type { MentionRecord } from "#www/content/markup/mentions.ts";
import type { SuggestItem } from "#www/state/controllers/suggest-helpers.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { createActionNamespace } from "#www/state/toolkit/actions.ts";
import { createSliceReducer } from "#www/state/toolkit/reducer.ts";

/**
 * EDIT is 0 and therefore falsy, so a mode has to be compared with a constant and not tested for
 * truth.
 */
export const ComposeMode = { EDIT: 0, NEW: 1, FORWARD: 2, VOICE: 3, SHARE: 4, QUOTE: 5 } as const;
export type ComposeMode = (typeof ComposeMode)[keyof typeof ComposeMode];

export interface ComposeFields {
  mode: ComposeMode;
  text?: string | undefined;
  /** What is replied to, forwarded or edited. */
  messagesKeys?: MessageKey[] | undefined;
  /** With their places in the text; offsets are 0 where the text holds ids. */
  mentions?: readonly MentionRecord[] | undefined;
  /** The address whose preview goes with the text. */
  preview?: string | undefined;
  urlPreviewDisabled?: boolean | undefined;
  important?: boolean | undefined;
  notificationBehaviour?: NotificationBehaviour | undefined;
  voice?: unknown;
  uploadMode?: boolean | undefined;
  sharedAsset?: SharedMedia | undefined;
  /** A fresh object asks the editor to take over the text. */
  clearToken?: object | undefined;
  /** What a bot offers to say. */
  suggestions?: SuggestItem[] | undefined;
  /** The part of a message that is answered, as text and in markup. */
  selectionForQuote?: { plain: string; md: string } | undefined;
  snapshotId?: string | undefined;
  reason?: string | undefined;
  /** What the composer held before an edit began. */
  prevState?: ComposeEntry | undefined;
}

export interface ComposeEntry extends ComposeFields {
  /** Milliseconds; present while the entry counts as a draft. */
  draftDate?: number | undefined;
  draftCommited?: boolean | undefined;
}

/**
 * A field left out keeps its stored value, while one given as undefined clears it.
 */
export type ComposeUpdate = Partial<ComposeFields> & { chatId: string };
export type StoredCompose = Partial<ComposeEntry> & { chatId: string };
export type ComposeState = ImmutableMap<string, ComposeEntry>;

const compose = createActionNamespace("compose");

export const composeActions = {
  update: compose.createAction("update", (data: ComposeUpdate, shouldCommitDraft?: boolean) => ({
    data,
    shouldCommitDraft,
  })),
  allUpdate: compose.createAction("allUpdate", (entries: StoredCompose[]) => ({ entries })),
  commitDraft: compose.createAction("commitDraft", (chatId: string) => ({ chatId })),
  clear: compose.createAction("clear", (data: { chatId: string; restorePrevState?: boolean }) => data),
};

const draftModes: readonly ComposeMode[] = [ComposeMode.SHARE, ComposeMode.NEW, ComposeMode.FORWARD, ComposeMode.EDIT];

/**
 * Text made only of whitespace does not count, but a shared asset or at least one message key
 * makes a draft without any text. VOICE and QUOTE entries never qualify, whatever they hold.
 */
function isDraft({ mode, text, sharedAsset, messagesKeys }: ComposeFields): boolean {
  return draftModes.includes(mode) && Boolean(text?.trim() || sharedAsset || messagesKeys?.length);
}

interface DraftOptions {
  commit?: boolean | undefined;
  date?: number | undefined;
}

function mergeCompose(
  state: ComposeState,
  { chatId, ...data }: ComposeUpdate,
  { commit = false, date }: DraftOptions = {},
): ComposeState {
  const stored = state.get(chatId);
  // Later spreads win: the default mode applies only if neither the stored entry nor the update
  // names one.
  const entry: ComposeEntry = { mode: ComposeMode.NEW, ...stored, ...data };
  if (data.messagesKeys) {
    // Copies just the two fields that identify a message, so anything else on the caller's objects
    // stays out of the store.
    entry.messagesKeys = data.messagesKeys.map(key => ({ chatId: key.chatId, timestamp: key.timestamp }));
  }
  // Sending the same text again keeps the old date, so an unchanged draft does not look newer.
  // Message keys or a shared asset in the update renew it even if they are the same as before.
  if ((data.text && data.text !== stored?.text) || data.messagesKeys || data.sharedAsset) {
    entry.draftDate = date ?? Date.now();
  }
  if (commit) {
    // A committed entry needs a date even when the update brought no new content; a date already
    // there is kept.
    entry.draftDate ??= Date.now();
    entry.draftCommited = true;
  }
  // Has to come last: the text " \n" is truthy and gets a date above, and only this check, which
  // trims, takes it away again.
  if (!isDraft(entry)) {
    entry.draftDate = undefined;
    entry.draftCommited = undefined;
  }
  return state.set(chatId, entry);
}

/**
 * A function and not a constant, because each clear needs a new `clearToken` object. The undefined
 * fields are spelled out since mergeCompose would otherwise keep the stored values.
 */
const makeEmptyEntry = (): ComposeFields => ({
  text: "",
  mode: ComposeMode.NEW,
  messagesKeys: undefined,
  mentions: undefined,
  preview: undefined,
  urlPreviewDisabled: false,
  important: undefined,
  notificationBehaviour: NotificationBehaviour.DEFAULT,
  voice: undefined,
  uploadMode: false,
  sharedAsset: undefined,
  clearToken: {},
  suggestions: [],
  selectionForQuote: undefined,
});

/**
 * allUpdate folds its entries one by one, so a chat listed twice has the second merged over the
 * first. Each is committed, and the stored `draftDate` is used where new content would otherwise
 * take the current time.
 */
export const composeReducer = createSliceReducer<ComposeState>(ImmutableMap())
  .add(composeActions.update, (state, { data, shouldCommitDraft }) =>
    mergeCompose(state, data, { commit: shouldCommitDraft }),
  )
  .add(composeActions.allUpdate, (state, { entries }) =>
    entries.reduce((merged, entry) => mergeCompose(merged, entry, { commit: true, date: entry.draftDate }), state),
  )
  .add(composeActions.commitDraft, (state, { chatId }) => {
    const entry = state.get(chatId);
    // Without a draft date there is nothing to commit, and the same state is returned.
    return entry?.draftDate ? state.set(chatId, { ...entry, draftCommited: true }) : state;
  })
  .add(composeActions.clear, (state, { chatId, restorePrevState }) => {
    // The earlier entry is laid over the empty one, and its own `prevState` takes its place, so
    // nested edits unwind one level at a time. Restored text that differs from the edited text
    // gets a new draft date in mergeCompose.
    const previous = restorePrevState ? state.get(chatId)?.prevState : undefined;
    return mergeCompose(state, { chatId, ...makeEmptyEntry(), ...previous, prevState: previous?.prevState });
  })
  .add(sharedActions.removeChat, (state, { chatId }) => state.delete(chatId));
