import { generateRandomId } from "#shared/random/random-id.ts";
import { forwardWithMessage, leaveEdit, shareWithMessage } from "#www/chats/commands/compose-commands.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import type { SharedMedia } from "#www/chats/model/shared-media.ts";
import { getCurrentChatId, navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { tallyxCounter } from "#www/foundations/telemetry/tallyx-counter.ts";
import { draftCommitController } from "#www/state/persistence/draft-commit-controller.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { selectionActions } from "#www/state/slices/selection.ts";
import type { AppThunk } from "#www/state/types.ts";

/** What is passed on: messages, a text of its own, or a picture or file without its message. */
export interface Forward {
  readonly messagesKeys: readonly MessageKey[];
  readonly text?: string | undefined;
  readonly media?: SharedMedia | undefined;
  /** The place where it began. */
  readonly source: "from_menu" | "from_menu_multi" | "fast_forward" | "share_channel" | "lightbox_action_panel";
  /** Under which its steps are counted. */
  readonly id: string;
}

export const makeForward = (forward: Omit<Forward, "id" | "messagesKeys"> & Partial<Forward>): Forward => ({
  ...forward,
  id: generateRandomId(),
  messagesKeys: (forward.messagesKeys ?? []).map(({ chatId, timestamp }) => ({ chatId, timestamp })),
});

const report = (stage: string, { text, source, id }: Forward, fields: Record<string, unknown>) =>
  tallyxCounter.params({ event: "forward", stage, isText: text !== undefined, source, id, ...fields });

export const reportForwardBegun = (forward: Forward): void =>
  report("recipient_list", forward, { timestamp: forward.messagesKeys[0]?.timestamp, chatId: getCurrentChatId() });

/** A shared text stands behind what the user has begun to write there. */
const addToDraft =
  (chatId: string, text: string): AppThunk =>
  (dispatch, getState) => {
    dispatch(leaveEdit(chatId));
    void draftCommitController.saveDrafts();
    const { text: draft } = getCompose(getState(), chatId);
    dispatch(composeActions.update({ chatId, text: draft ? `${draft}\n${text}` : text }));
  };

/** Opens the chat with the forward in its composer, where a word can be added before it is sent. */
export const forwardToChat =
  (chatId: string, forward: Forward): AppThunk =>
  dispatch => {
    const { messagesKeys, text, media } = forward;
    if (messagesKeys.length > 0) dispatch(forwardWithMessage(chatId, [...messagesKeys]));
    if (text) dispatch(addToDraft(chatId, text));
    if (media) dispatch(shareWithMessage(chatId, media));
    dispatch(selectionActions.clear());
    navigateToChat({ chatId, logParams: { source: "forward" } });
    const messageIds = messagesKeys.map(key => `${key.chatId}:${key.timestamp}`).join(",");
    report("set_to_input", forward, { chatId, messageIds });
  };
