import { useCallback, useEffect, useMemo, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { QuoteBlock } from "#www/chat-screen/quote/quote-block.tsx";
import { fetchSuggestions } from "#www/chat-screen/suggestions/fetch-suggestions.ts";
import { resetSuggestions } from "#www/chats/commands/compose-options.ts";
import { ensureChatThen } from "#www/chats/commands/ensure-chat.ts";
import { scrollToLastMessage } from "#www/chats/commands/go-to-message.ts";
import { submitInlineSuggest } from "#www/chats/commands/send-content.ts";
import { submitCompose } from "#www/chats/commands/submit-compose.ts";
import { sendComposeTyping } from "#www/chats/commands/typing-notices.ts";
import { getChatNamespace } from "#www/chats/model/chat-id.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { followDraftLink } from "#www/content/link-previews/follow-draft-link.ts";
import { ensurePhoneConfirmWithPhoneLink } from "#www/dialogs/phone-link/phone-gates.ts";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import { AnalyticsEvent } from "#www/foundations/telemetry/analytics-event.ts";
import { getChatOpenTimingParams } from "#www/foundations/telemetry/send-ui-event.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { emojiActions } from "#www/state/slices/emoji.ts";
import { useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { offerFiles } from "./attach-files.ts";
import { Compose } from "./compose.tsx";
import { ComposeControls } from "./compose-controls.tsx";
import { handleComposeKey } from "./compose-keys.ts";
import { composeStateSelector } from "./compose-state.ts";
import { getInputErrorKey } from "./requested-input.ts";
import { unsavedText } from "./unsaved-text.ts";
import type { ComposerText, SaveText } from "./use-composer-text.ts";

/** Words that are newer than the chat's draft: the page went before it could save them. */
function recoverText(userId: string, chatId: string, editedId: string, draftDate: number): ComposerText | undefined {
  const unsaved = unsavedText.read(userId, chatId);
  return unsaved && unsaved.editedId === editedId && unsaved.date > draftDate ? unsaved : undefined;
}

function ChatComposer({ chatId }: { chatId: string }) {
  const store = useAppStore();
  const state = useShallowSelector(current => composeStateSelector(current, chatId), [chatId]);
  const { text, mentions, historyId, clearToken, disabled } = state;
  const stored = useMemo(
    () => ({ text, mentions, historyId, clearToken, disabled }),
    [text, mentions, historyId, clearToken, disabled],
  );
  const { authId } = store.getState();
  // A new page knows of no answer that was begun; its words are there for a new message.
  const editedId = state.mode === ComposeMode.EDIT ? historyId : "0";
  const [recovered] = useState(() => recoverText(authId, chatId, editedId, state.draftDate));

  const onChange = useCallback(
    (written: ComposerText | undefined) => {
      if (written) unsavedText.write(authId, chatId, { ...written, editedId, date: Date.now() });
      else unsavedText.remove(authId, chatId);
    },
    [authId, chatId, editedId],
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: the draft's text is what is followed
  useEffect(() => void store.dispatch(followDraftLink(chatId)), [store, chatId, text]);

  const hasTyped = useRef(false);
  const onTyping = (written: string) => {
    store.dispatch(sendComposeTyping(chatId, written));
    if (hasTyped.current) return;
    hasTyped.current = true;
    tallyxCounter.reachGoal(AnalyticsEvent.TYPE_START, { chatId, namespace: getChatNamespace(chatId) });
  };

  const onSave: SaveText = (written, reason, commit) =>
    void store.dispatch(composeActions.update({ chatId, ...written, reason }, commit));

  const canAttach = state.canAttachFiles || state.canAttachImages;
  const submit = () => {
    const errorKey = getInputErrorKey(state.dataType, getCompose(store.getState(), chatId).text ?? "");
    if (errorKey) {
      toastService.show(i18n(errorKey));
      return;
    }
    const isEdit = state.mode === ComposeMode.EDIT;
    store.dispatch(submitCompose(chatId));
    if (!isEdit) store.dispatch(scrollToLastMessage(chatId));
  };

  return (
    <Compose
      chatId={chatId}
      stored={stored}
      recovered={recovered}
      placeholder={state.placeholder}
      submitByEnter={state.submitByEnter}
      allowedEmpty={state.allowedEmpty}
      rateLimit={state.rateLimit}
      onRateLimiterClockShown={() => {
        const params = getChatOpenTimingParams(chatId, state.rateLimit);
        tallyxCounter.reachGoal(AnalyticsEvent.RATE_LIMITER_SEND_SHOWN, params);
      }}
      onChange={onChange}
      onSave={onSave}
      onSubmit={submit}
      ensureCanSendMessage={(onAllowed, onDenied) => {
        const gate = { chatId, source: "web_messenger__send_message", onFailure: onDenied };
        store.dispatch(ensureChatThen(chatId, ensurePhoneConfirmWithPhoneLink(onAllowed, gate), onDenied));
      }}
      onTyping={onTyping}
      fetchSuggestions={match => fetchSuggestions(store.getState, match)}
      onEmojiChoose={emoji => store.dispatch(emojiActions.addRecents([[emoji]]))}
      inlineSuggestions={state.inlineSuggestions}
      onResetInlineSuggestions={() => store.dispatch(resetSuggestions(chatId, SuggestType.INLINE))}
      onSubmitInlineSuggest={item => store.dispatch(submitInlineSuggest(chatId, item))}
      renderControls={isTextEmpty => <ComposeControls chatId={chatId} isTextEmpty={isTextEmpty} />}
      onSelectFiles={canAttach ? files => store.dispatch(offerFiles(chatId, files)) : undefined}
      imagesOnly={!state.canAttachFiles}
      quote={<QuoteBlock chatId={chatId} />}
      onKey={event => handleComposeKey(event, store, chatId)}
    />
  );
}

/** The composer under a chat or thread. Another chat has another composer, with a text of its own. */
export const ComposeContainer = (props: { chatId: string }) => <ChatComposer key={props.chatId} {...props} />;
