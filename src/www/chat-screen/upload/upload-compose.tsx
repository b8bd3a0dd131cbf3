/*
 * Wraps the common composer for the words that accompany files, working on the same compose record
 * as the chat's own composer. Text comes from the store as `stored` and goes back through
 * `onSave`, whose last call also ends upload mode.
 */
import { useMemo } from "react";
import { Compose } from "#www/chat-screen/composer/compose.tsx";
import { composeStateSelector } from "#www/chat-screen/composer/compose-state.ts";
import { useComposeProps } from "#www/chat-screen/composer/use-compose-props.tsx";
import type { SaveText } from "#www/chat-screen/composer/use-composer-text.ts";
import { sendUploadTyping } from "#www/chats/commands/typing-notices.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { useAppStore, useShallowSelector } from "#www/state/store-hooks.ts";

interface UploadComposeProps {
  readonly chatId: string;
  readonly onSelectFiles: (files: File[]) => void;
  readonly onSubmit: () => void;
}

/**
 * Kept outside the component, so that each render passes the same references.
 */
const none: readonly never[] = [];
const nothing = () => {};

/** The words that go with files. They are those of the chat's composer, which rests meanwhile. */
export function UploadCompose({ chatId, onSelectFiles, onSubmit }: UploadComposeProps) {
  const store = useAppStore();
  const state = useShallowSelector(current => composeStateSelector(current, chatId), [chatId]);
  const shared = useComposeProps(chatId, state, sendUploadTyping);
  const { text, mentions, historyId, clearToken } = state;
  // Changes only with one of its four fields, so other changes in the state do not hand the
  // composer a new object.
  const stored = useMemo(
    () => ({ text, mentions, historyId, clearToken, disabled: false }),
    [text, mentions, historyId, clearToken],
  );

  // Asks the store at the moment of the call, not the rendered state: the last save can come after
  // the record was cleared, and writing then would turn sent words into a draft.
  const onSave: SaveText = (written, reason, isLast) => {
    // They were sent, and the chat's composer is at work again.
    if (!getCompose(store.getState(), chatId).uploadMode) return;
    // An empty object equals only itself, so each release carries a token that differs from the
    // one before even if the text does not.
    const release = isLast ? { uploadMode: false, clearToken: {} } : {};
    store.dispatch(composeActions.update({ chatId, ...written, reason, ...release }, isLast));
  };
  return (
    <Compose
      {...shared}
      uploadMode
      stored={stored}
      allowedEmpty
      onSave={onSave}
      onSubmit={onSubmit}
      inlineSuggestions={none}
      onResetInlineSuggestions={nothing}
      onSubmitInlineSuggest={nothing}
      onSelectFiles={onSelectFiles}
      imagesOnly={!state.canAttachFiles}
    />
  );
}
