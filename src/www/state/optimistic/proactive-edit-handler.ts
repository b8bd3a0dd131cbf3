/*
 * Puts an edited text on screen under a fractional version, sends it, and takes it back when the
 * backend refuses. `handle` registers the edit in `inFlight` and in `storeMeta`, then retries
 * `send`, which looks the message up, checks it through `show` and calls the backend. A later edit
 * of the same message cancels the earlier one and inherits its `base`, so a refusal leads back to
 * the last state before the whole chain. Cleaning up compares ids, because a cancelled edit
 * finishes after its successor has registered.
 */
import { createCancelTokenSource, isCanceled } from "#shared/async/cancellation.ts";
import { LoggableError } from "#shared/errors/loggable-error.ts";
import { generateRandomId } from "#shared/random/random-id.ts";
import { type MessageKey, type MessageRecord, MessageStatus } from "#www/chats/model/message-record.ts";
import { retry } from "#www/foundations/async/retry.ts";
import { connectionState } from "#www/foundations/connection/connection-state.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { getAppStore } from "#www/state/app-store.ts";
import { getStoredMessage } from "#www/state/history/chat-history-registry.ts";
import { isEditedLocally } from "#www/state/history/merge-message.ts";
import { statePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { storeMeta } from "#www/state/toolkit/store-meta.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { buildEditedMessage, type EditedFields, floorVersion } from "./build-edited-message.ts";
import { type ActionCallback, type HandledAction, ProactiveActionHandler } from "./proactive-action-handler.ts";

export interface MessageEdit extends MessageKey, EditedFields {
  /** The committed version that the edit starts from. */
  version: number;
}

/** Between this version and the next whole one the backend has not confirmed the text that is shown. */
const unconfirmedFraction = 0.1;

interface EditInFlight {
  id: string;
  cancel: () => void;
  /** How the message stood before. */
  base: MessageRecord | undefined;
}

/** Shows an edited message at once. */
export class ProactiveEditHandler extends ProactiveActionHandler<"edit", MessageEdit> {
  protected readonly type = "edit";
  /**
   * One entry per chat and timestamp, holding the latest edit; an overtaken one finishes without
   * an entry.
   */
  private readonly inFlight = new Map<string, EditInFlight>();

  constructor() {
    super();
    // Lets other code cancel an edit through `storeMeta` without importing this handler. A second
    // instance would take the hook over, and edits of the first could no longer be cancelled
    // through it.
    storeMeta.cancelEditAction = (chatId, timestamp) => this.cancel(chatId, timestamp);
  }

  edit = (edit: MessageEdit, callback?: ActionCallback): Promise<void> => {
    // The message on screen may stand at 2.1 from an earlier edit; the new one still starts from
    // the committed 2.
    const value = { ...edit, version: floorVersion(edit.version) };
    return this.handle({ action: { id: generateRandomId(), type: "edit", value }, callback });
  };

  /** Forgets the edit of that message: the backend's word counts. */
  cancel = (chatId: string, timestamp: number): void => {
    this.inFlight.get(makeKey({ chatId, timestamp }))?.cancel();
  };

  async handle({ action, callback }: HandledAction<"edit", MessageEdit>): Promise<void> {
    const { value: edit, id } = action;
    const key = makeKey(edit);
    const previous = this.inFlight.get(key);
    const source = createCancelTokenSource();
    // With "old" edited to "b" and then to "c", the store already shows "b" when the second edit
    // begins. Taking over `base` keeps "old" as the text to return to.
    const own: EditInFlight = { id, cancel: () => source.cancel(), base: previous?.base };
    // A later edit holds what an earlier one wrote, which may still wait for the connection.
    previous?.cancel();
    this.inFlight.set(key, own);
    const editions = storeMeta.proactiveEditions.get(edit.chatId) ?? new Map();
    // `Map.set` returns the map, so this stores the chat's editions with the new one in them; an
    // earlier edit of the same timestamp is replaced.
    storeMeta.proactiveEditions.set(edit.chatId, editions.set(edit.timestamp, { id, version: edit.version }));
    this.persist(action);

    try {
      // Without a connection the request waits; the new text does not.
      const stored = connectionState.isReady ? undefined : getStored(edit);
      // Shown outside the retry, so the text does not depend on when the request starts. An error
      // thrown here ends the edit like a refusal.
      if (stored) show(edit, own, stored);
      await retry(() => send(edit, own), {
        retryCount: Number.POSITIVE_INFINITY,
        cancelToken: source.token,
      });
      this.cleanByAction(action);
      const { dispatch, getState } = getAppStore();
      const { chatId, timestamp } = edit;
      dispatch(
        messagesActions.updateStatus({ authId: getState().authId, chatId, timestamp, status: MessageStatus.SENT }),
      );
      callback?.();
    } catch (error) {
      // Asked before cleaning up, which removes the entry that is compared.
      const isLatest = this.inFlight.get(key) === own;
      this.cleanByAction(action);
      // Being cancelled is no failure: the caller hears no error and nothing is restored, because
      // a later edit or the backend's state decides what is shown.
      if (isCanceled(error)) {
        callback?.();
        return;
      }
      if (isLatest) restoreMessage(edit, own.base);
      this.onError.dispatch(edit);
      logAppError(error, { source: "backend", sourceMethod: "proactiveEditHandler: handle" });
      callback?.(error);
    }
  }

  /** A later edit of the same message goes on. */
  override cleanByAction({ id, value }: HandledAction<"edit", MessageEdit>["action"]): void {
    this.removeRecord(id);
    // A cancelled edit gets here after its successor has taken the key. Without the comparison of
    // ids it would unregister the edit that is still running.
    if (this.inFlight.get(makeKey(value))?.id === id) this.cleanActionsByValue(value);
  }

  protected override cleanActionsByValue({ chatId, timestamp }: MessageEdit): void {
    this.inFlight.delete(makeKey({ chatId, timestamp }));
    const editions = storeMeta.proactiveEditions.get(chatId);
    editions?.delete(timestamp);
    if (editions?.size === 0) storeMeta.proactiveEditions.delete(chatId);
  }
}

async function send(edit: MessageEdit, own: EditInFlight): Promise<void> {
  // Looked up anew on each attempt, so a message that changed while the edit waited fails the
  // version check instead of being overwritten.
  const edited = show(edit, own, getStored(edit) ?? (await requestMessage(edit)));
  // The record may carry 2.1 from being shown; the backend gets the committed version that the
  // edit starts from.
  await messengerApi.editMessage({ ...edited, version: edit.version });
}

function show(edit: MessageEdit, own: EditInFlight, message: MessageRecord | undefined): MessageRecord {
  const { dispatch, getState } = getAppStore();
  if (!message?.version) throw new LoggableError("No message");
  // Rounding down lets the edit's own shown state pass on a retry: 2.1 gives 2. A stored version 3
  // means that somebody else was faster.
  if (floorVersion(message.version) !== edit.version) throw new LoggableError("Conflict editing message");
  if (!statePorts.canEditMessage(getState(), message)) throw new LoggableError("You can not edit this message");
  // Kept from the first time on: on a retry `message` already holds the new text.
  own.base ??= message;
  const edited = buildEditedMessage(getState(), message, edit);
  if (isEditedLocally(message)) {
    // For version 2 this gives 2.1, above the committed version and below the next whole one, 3.
    const shown = { ...edited, version: edit.version + unconfirmedFraction };
    dispatch(sharedActions.replaceMessages([shown], getState().authId, { force: true }));
  }
  return edited;
}

const makeKey = ({ chatId, timestamp }: MessageKey): string => `${chatId}:${timestamp}`;

const getStored = (key: MessageKey) => getStoredMessage(getAppStore().getState().messages, key);

function requestMessage({ chatId, timestamp }: MessageKey): Promise<MessageRecord | undefined> {
  const inviteHash = getAppStore().getState().chats.get(chatId)?.invite_hash;
  return messengerApi.requestMessage({ chatId, timestamp, inviteHash });
}

/** Takes back only what the edit changed, and nothing when the backend has a newer text. */
function restoreMessage(edit: MessageEdit, base: MessageRecord | undefined): void {
  const stored = getStored(edit);
  // The exact comparison of fractions holds because `show` computed the same sum. Any other
  // version means that this edit's text is no longer the one stored.
  if (!base || !stored?.version || stored.version !== edit.version + unconfirmedFraction) return;
  const { data, mentions, urlPreviewDisabled, important, version } = base;
  // Starts from the stored record, so reactions or other fields that arrived meanwhile stay.
  const restored = { ...stored, data, mentions, urlPreviewDisabled, important, version };
  const { dispatch, getState } = getAppStore();
  dispatch(sharedActions.replaceMessages([restored], getState().authId, { force: true }));
}

export const proactiveEditHandler = new ProactiveEditHandler();
