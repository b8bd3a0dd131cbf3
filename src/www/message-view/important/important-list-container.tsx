/*
 * Shows a chat's important messages in a modal panel, loading them in pages from the newest back
 * to the oldest. The hook turns the pages into one flat list, and the container chooses between
 * the loading, error, empty and list states. A press on a message closes the panel and then goes
 * to that message in the chat. Older pages are loaded only when the button at the end is pressed.
 */
import { useInfiniteQuery } from "@tanstack/react-query";
import { i18n } from "#shared/i18n/i18n.ts";
import { goToMessage } from "#www/chats/commands/go-to-message.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getRequestInviteHash } from "#www/chats/selectors/chat-selectors.ts";
import { MessageRow } from "#www/message-view/row/message-row.tsx";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { useAppDispatch, useAppStore } from "#www/state/store-hooks.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./important-list.css";

const block = appBlock("important-list");
const pageSize = 20;

/** Page by page, the newest first. */
function useImportantMessages(chatId: string) {
  // The store itself is taken, not a selected value: the invite hash is read at the moment of each
  // request, and changes in the state do not render the list again.
  const store = useAppStore();
  // With gcTime at 0 the pages are dropped once nothing uses them, so reopening the panel starts
  // again from the newest page.
  const { data, ...query } = useInfiniteQuery({
    queryKey: ["important-messages", chatId],
    // Pages are asked for backwards from a pivot in microseconds. The pivot lies one below the
    // page parameter: if the oldest message held has timestamp 5000, the next request uses 4999,
    // which leaves that message above the pivot. The first page starts from the current time.
    queryFn: ({ pageParam, signal }) =>
      registryApi.getMediaMessages(
        {
          chatId,
          types: ["important"],
          pivotId: pageParam - 1,
          prevNum: pageSize,
          nextNum: 0,
          inviteHash: getRequestInviteHash(store.getState(), chatId),
        },
        { signal },
      ),
    initialPageParam: Date.now() * 1000,
    // Within a page the oldest message comes first, so the first one marks where the next page
    // continues. Undefined ends the paging, which also happens when a page is empty although
    // has_prev is set.
    getNextPageParam: ({ info, messages }) => (info.has_prev ? messages[0]?.timestamp : undefined),
    gcTime: 0,
  });
  // Pages arrive newest first, but their messages oldest first, so each page is turned round
  // before joining: [[3, 4], [1, 2]] becomes [4, 3, 2, 1]. toReversed makes a copy and leaves the
  // cached page untouched. Before the first answer the list is empty.
  return { ...query, messages: data?.pages.flatMap(page => page.messages.toReversed()) ?? [] };
}

interface ImportantMessageProps {
  readonly message: MessageRecord;
  /** The one above it in the list. */
  readonly previous: MessageRecord | undefined;
  readonly onClick: () => void;
}

/**
 * The record is handed to the row directly as a detached message. Since the list runs from new to
 * old, the previous timestamp passed along belongs to a newer message, not an older one.
 */
const ImportantMessage = ({ message, previous, onClick }: ImportantMessageProps) => (
  <li>
    <Pressable onPress={onClick} uiLoggerScope="message_item">
      {/* biome-ignore lint/a11y/useSemanticElements: a button cannot hold the links of the message */}
      <div className={block("message")} role="button" tabIndex={0}>
        <MessageRow
          chatId={message.chatId}
          timestamp={message.timestamp}
          prevTimestamp={previous?.timestamp}
          detachedMessage={message}
          compact
          inactive
          disableThreadData
          disableReactions
          hideImportant
        />
      </div>
    </Pressable>
  </li>
);

/** The important messages of a chat; each leads to its place. */
export function ImportantListContainer({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const { close } = useViewControls();
  // An error can come with data: when a later page fails, the messages already loaded stay below
  // the error notice. The empty notice therefore waits until there is neither an error nor a
  // pending first load.
  const { messages, isPending, isError, isFetching, hasNextPage, fetchNextPage, refetch } =
    useImportantMessages(chatId);
  // The panel is closed first, so that the jump happens in the chat and not behind an open modal.
  const open = ({ timestamp }: MessageRecord) => {
    close();
    dispatch(goToMessage({ chatId, timestamp, align: "top" }));
  };
  return (
    <ModalPanel title={i18n("common.important_messages")} loading={isPending} testTag="important-messages">
      {isError && (
        <LegacyEmptyList
          title={i18n("important_messages.error_title")}
          description={i18n("important_messages.error_description")}
        >
          <Button text={i18n("common.retry")} loading={isFetching} onClick={() => void refetch()} />
        </LegacyEmptyList>
      )}
      {!isError && !isPending && messages.length === 0 && (
        <LegacyEmptyList
          title={i18n("important_messages.empty_title")}
          description={i18n("important_messages.empty_description")}
        />
      )}
      <ul className={block()}>
        {messages.map((message, index) => (
          <ImportantMessage
            key={message.timestamp}
            message={message}
            previous={messages[index - 1]}
            onClick={() => open(message)}
          />
        ))}
      </ul>
      {hasNextPage && (
        <Button expanded loading={isFetching} text={i18n("voice.yet")} onClick={() => void fetchNextPage()} />
      )}
    </ModalPanel>
  );
}
