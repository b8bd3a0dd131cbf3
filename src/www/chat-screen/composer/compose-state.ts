/*
 * Flattens what the store knows of a chat's composer into one object and fills the gaps with
 * defaults, so a chat without any compose state still gives a complete answer. Besides the draft
 * it looks at the last message, whose custom input can disable the field or set its placeholder.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { isSendByEnter } from "#www/chats/selectors/local-settings-selectors.ts";
import { getLastMessage } from "#www/chats/selectors/message-selectors.ts";
import type { MentionRecord } from "#www/content/markup/mentions.ts";
import type { SuggestItem } from "#www/state/controllers/suggest-helpers.ts";
import { ComposeMode } from "#www/state/slices/compose.ts";
import type { RootState } from "#www/state/types.ts";
import { canAttachFiles, canAttachImages } from "./attach-files.ts";

/**
 * These defaults are shared on purpose: a new array or object on each call would differ by
 * identity, and the composer would render after every change of the store.
 */
const noMentions: readonly MentionRecord[] = [];
const noSuggestions: readonly SuggestItem[] = [];
const noRateLimit = { waitForMs: 0, startTimestamp: 0 };

/** All that the composer of a chat shows, in fields that compare by identity. */
export function composeStateSelector(state: RootState, chatId: string) {
  const compose = state.compose.get(chatId);
  const customInput = getLastMessage(state, chatId, true)?.customInput;
  const { mode = ComposeMode.NEW, messagesKeys = [] } = compose ?? {};
  const [onlyKey, ...otherKeys] = messagesKeys;
  const threadPlaceholder = isThreadId(chatId) ? i18n("chat.thread_msg_input_placeholder") : undefined;
  // Names the single message that the compose state points at: one key with timestamp 1700 gives
  // "1700", while no key or several give "0".
  const historyId = String(otherKeys.length === 0 ? (onlyKey?.timestamp ?? 0) : 0);
  return {
    mode,
    text: compose?.text ?? "",
    mentions: compose?.mentions ?? noMentions,
    historyId,
    /** The words of an answer are there for a new message, too: a new page begins with one. */
    editedId: mode === ComposeMode.EDIT ? historyId : "0",
    clearToken: compose?.clearToken,
    disabled: !!compose?.uploadMode || customInput?.format === "hidden",
    /** What a bot asked for. */
    dataType: customInput?.format === "hidden" ? undefined : customInput?.format,
    placeholder: customInput?.placeholder ?? threadPlaceholder,
    allowedEmpty: mode !== ComposeMode.NEW && mode !== ComposeMode.QUOTE,
    canAttachFiles: canAttachFiles(state, chatId),
    canAttachImages: canAttachImages(state, chatId),
    inlineSuggestions: compose?.suggestions ?? noSuggestions,
    submitByEnter: isSendByEnter(state),
    rateLimit: state.rateLimit.get(chatId) ?? noRateLimit,
    draftDate: compose?.draftDate ?? 0,
  };
}

/**
 * Taken from the selector, so a field added there appears here by itself.
 */
export type ComposeState = ReturnType<typeof composeStateSelector>;
