/*
 * Builds the props that tie a text field to one chat. Text changes go to the copy in page storage
 * that is kept per user and chat, while typing, chosen emojis and the checks before sending are
 * dispatched to the store. The caller supplies the compose state and the typing action, which is
 * what lets two kinds of field share the rest.
 */
import { useCallback, useRef } from "react";
import { fetchSuggestions } from "#www/chat-screen/suggestions/fetch-suggestions.ts";
import { ensureChatThen } from "#www/chats/commands/ensure-chat.ts";
import { getChatNamespace } from "#www/chats/model/chat-id.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import type { SuggestMatch } from "#www/content/markup/suggest-triggers.ts";
import { ensurePhoneConfirmWithPhoneLink } from "#www/dialogs/phone-link/phone-gates.ts";
import { AnalyticsEvent } from "#www/foundations/telemetry/analytics-event.ts";
import { getChatOpenTimingParams } from "#www/foundations/telemetry/send-ui-event.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import { emojiActions } from "#www/state/slices/emoji.ts";
import { useAppStore } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { ComposeControls } from "./compose-controls.tsx";
import type { ComposeState } from "./compose-state.ts";
import { unsavedText } from "./unsaved-text.ts";
import type { ComposerText } from "./use-composer-text.ts";

type SendTyping = (chatId: string, text: string) => AppThunk;

/** What the composer under a chat and the caption of its files do alike. */
export function useComposeProps(chatId: string, state: ComposeState, sendTyping: SendTyping) {
  const store = useAppStore();
  // Read without a subscription, so a change of authId alone doesn't render this again.
  const { authId } = store.getState();
  const { editedId, historyId, mode, rateLimit, submitByEnter } = state;

  // biome-ignore lint/correctness/useExhaustiveDependencies: who answers another message, or none, is heard again
  const onChange = useCallback(
    (written: ComposerText | undefined) => {
      // Compose fields are read at the time of the call, because the hook doesn't subscribe to
      // them. Outside quote mode nothing is recorded as answered.
      const { messagesKeys, selectionForQuote } = getCompose(store.getState(), chatId);
      const answered = mode === ComposeMode.QUOTE ? { messagesKeys, selectionForQuote } : undefined;
      // Undefined means there are no words to keep, so the stored copy is removed instead of being
      // written empty.
      if (written) unsavedText.write(authId, chatId, { ...written, editedId, answered, date: Date.now() });
      else unsavedText.remove(authId, chatId);
    },
    [store, authId, chatId, editedId, mode, historyId],
  );

  // A ref, so that noting the first input causes no render. The start of typing is counted once
  // per mount, while sendTyping is dispatched on every call.
  const hasTyped = useRef(false);
  const onTyping = (text: string) => {
    store.dispatch(sendTyping(chatId, text));
    if (hasTyped.current) return;
    hasTyped.current = true;
    tallyxCounter.reachGoal(AnalyticsEvent.TYPE_START, { chatId, namespace: getChatNamespace(chatId) });
  };

  return {
    chatId,
    submitByEnter,
    rateLimit,
    onChange,
    onTyping,
    onRateLimiterClockShown: () => {
      tallyxCounter.reachGoal(AnalyticsEvent.RATE_LIMITER_SEND_SHOWN, getChatOpenTimingParams(chatId, rateLimit));
    },
    // The phone check is handed to ensureChatThen as its next step, and onAllowed is handed only
    // to that check. Both steps get onDenied, so the caller has one place to handle a refusal from
    // either.
    ensureCanSendMessage: (onAllowed: () => void, onDenied: () => void) => {
      const gate = { chatId, source: "web_messenger__send_message", onFailure: onDenied };
      store.dispatch(ensureChatThen(chatId, ensurePhoneConfirmWithPhoneLink(onAllowed, gate), onDenied));
    },
    // Passes getState itself, not a snapshot, so the state can be read again after a wait.
    fetchSuggestions: (match: SuggestMatch) => fetchSuggestions(store.getState, match),
    // The action takes a list of entries, and each entry is a tuple that starts with the emoji,
    // hence the double brackets.
    onEmojiChoose: (emoji: string) => void store.dispatch(emojiActions.addRecents([[emoji]])),
    renderControls: (isTextEmpty: boolean, disabled: boolean) => (
      <ComposeControls chatId={chatId} isTextEmpty={isTextEmpty} disabled={disabled} />
    ),
  };
}
