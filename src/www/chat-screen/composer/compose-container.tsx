/*
 * Connects the composer to one chat in the store. A selector gathers the chat's state, Compose
 * keeps the words being typed, and onSave writes them back; submitting then reads them from the
 * store, so saving has to come first. On mount it also looks for unsaved words that outlived the
 * page and hands them to Compose.
 */
import { useEffect, useLayoutEffect, useMemo, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { QuoteBlock } from "#www/chat-screen/quote/quote-block.tsx";
import { offerFiles } from "#www/chat-screen/upload/upload-files-modal.tsx";
import { moveReplyTarget } from "#www/chats/commands/compose-commands.ts";
import { resetSuggestions } from "#www/chats/commands/compose-options.ts";
import { scrollToLastMessage } from "#www/chats/commands/go-to-message.ts";
import { submitInlineSuggest } from "#www/chats/commands/send-content.ts";
import { submitCompose } from "#www/chats/commands/submit-compose.ts";
import { sendComposeTyping } from "#www/chats/commands/typing-notices.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { followDraftLink } from "#www/content/link-previews/follow-draft-link.ts";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import { ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { Compose } from "./compose.tsx";
import { handleComposeKey } from "./compose-keys.ts";
import { composeStateSelector } from "./compose-state.ts";
import { getInputErrorKey } from "./requested-input.ts";
import { type UnsavedText, unsavedText } from "./unsaved-text.ts";
import { useComposeProps } from "./use-compose-props.tsx";
import type { SaveText } from "./use-composer-text.ts";

/** Words that are newer than the chat's draft: the page went before it could save them. */
function recoverText(userId: string, chatId: string, editedId: string, draftDate: number): UnsavedText | undefined {
  const unsaved = unsavedText.read(userId, chatId);
  // The words must belong to the same edit, or to no edit on both sides, and be strictly newer.
  // With equal dates the stored draft wins.
  return unsaved && unsaved.editedId === editedId && unsaved.date > draftDate ? unsaved : undefined;
}

function ChatComposer({ chatId }: { chatId: string }) {
  const store = useAppStore();
  // The selector builds a new object each time, so its fields are compared one by one instead of
  // the object.
  const state = useShallowSelector(current => composeStateSelector(current, chatId), [chatId]);
  const shared = useComposeProps(chatId, state, sendComposeTyping);
  const { text, mentions, historyId, clearToken, disabled } = state;
  // Keeps one identity until one of these five fields changes. Without the memo, a change of the
  // rate limit, for example, would hand Compose a new stored object with the same words.
  const stored = useMemo(
    () => ({ text, mentions, historyId, clearToken, disabled }),
    [text, mentions, historyId, clearToken, disabled],
  );
  // Read once, on the first render, so that later saves cannot bring old words back. The key on
  // ChatComposer makes another chat read its own.
  const [recovered] = useState(() => recoverText(store.getState().authId, chatId, state.editedId, state.draftDate));
  useLayoutEffect(() => {
    // The mode is read from the store at this moment: an answer is restored over a plain new
    // message, but does not replace an edit or a quote that is already there. As a layout effect
    // it runs before the browser paints.
    const isAnswer = recovered?.answered && getCompose(store.getState(), chatId).mode === ComposeMode.NEW;
    if (isAnswer) store.dispatch(composeActions.update({ chatId, mode: ComposeMode.QUOTE, ...recovered.answered }));
  }, [store, chatId, recovered]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the draft's text is what is followed
  useEffect(() => void store.dispatch(followDraftLink(chatId)), [store, chatId, text]);

  const onSave: SaveText = (written, reason, commit) =>
    void store.dispatch(composeActions.update({ chatId, ...written, reason }, commit));

  const submit = () => {
    // The text comes from the store and not from this render's state: Compose saves right before
    // it calls submit, and the render that would bring those words here has not happened yet.
    const errorKey = getInputErrorKey(state.dataType, getCompose(store.getState(), chatId).text ?? "");
    if (errorKey) {
      toastService.show(i18n(errorKey));
      return;
    }
    // Taken before the message is submitted, so that showSent judges by the mode in which it was
    // sent.
    const isEdit = state.mode === ComposeMode.EDIT;
    const showSent = (error?: unknown) => {
      // Scrolls down for a message that went without an error. An edit stays where it is, since
      // the edited message may be far above.
      if (error === undefined && !isEdit) store.dispatch(scrollToLastMessage(chatId));
    };
    store.dispatch(submitCompose(chatId, [], [], showSent));
  };

  // Either right is enough for the attach button; imagesOnly then narrows the choice where just
  // pictures are allowed.
  const canAttach = state.canAttachFiles || state.canAttachImages;
  return (
    <Compose
      {...shared}
      stored={stored}
      recovered={recovered}
      placeholder={state.placeholder}
      allowedEmpty={state.allowedEmpty}
      onSave={onSave}
      onSubmit={submit}
      inlineSuggestions={state.inlineSuggestions}
      onResetInlineSuggestions={() => store.dispatch(resetSuggestions(chatId, SuggestType.INLINE))}
      onSubmitInlineSuggest={item => store.dispatch(submitInlineSuggest(chatId, item))}
      onSelectFiles={canAttach ? files => store.dispatch(offerFiles(chatId, files)) : undefined}
      imagesOnly={!state.canAttachFiles}
      quote={<QuoteBlock chatId={chatId} />}
      onMoveReplyTarget={direction => store.dispatch(moveReplyTarget(chatId, direction))}
      onKey={event => handleComposeKey(event, store, chatId)}
    />
  );
}

/** The composer under a chat or thread. Another chat has another composer, with a text of its own. */
export const ComposeContainer = (props: { chatId: string }) => <ChatComposer key={props.chatId} {...props} />;
