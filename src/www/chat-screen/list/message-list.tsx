/*
 * Draws the messages of one chat or thread, with loading, date label and read marking tied to what
 * is in view. The controller holds the timestamps that serve as rows, and the list reports each
 * change of its view back through one callback. That callback passes the view on to the
 * controller, the date label, the loading of more rows and the read markers, in that order. A
 * preview takes the same path with read markers and the navigation hotkey switched off.
 */
import { useCallback, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { isThreadId } from "#www/chats/model/chat-id.ts";
import { MessageListControllerProvider } from "#www/message-view/context/message-list-controller.tsx";
import { MessageRow } from "#www/message-view/row/message-row.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Loader } from "#www/uikit/kit/loader/loader.tsx";
import { EphemeralMessages } from "./ephemeral-messages.tsx";
import { InfiniteList, type InfiniteListState } from "./infinite-list.tsx";
import { MessageListScrollControls } from "./scroll-controls.tsx";
import type { MessageListDataSource } from "./source/message-list-data-source.ts";
import { useMessagesListController } from "./source/use-messages-list-controller.ts";
import { type StickyDateHandle, StickyDateLabel } from "./sticky-date-label.tsx";
import { ThinkingBubble } from "./thinking-bubble.tsx";
import { ThreadParentMessage } from "./thread-parent-message.tsx";
import { useAttention } from "./use-attention.ts";
import { useReadMarkers } from "./use-read-markers.ts";
import { useRowNavigation } from "./use-row-navigation.ts";
import "./message-list.css";

const block = appBlock("message-list");

/** Rows left before the end of what is loaded at which the next page is asked for. */
const prefetchRows = 30;

/**
 * Both ends are tested separately, so a short list can ask for both at once. With 100 rows loaded,
 * a last visible index of 71 leaves 29 and asks for newer ones, while 70 leaves 30 and does not.
 * Nothing here remembers an earlier request, so loadMore is called again on each change while the
 * view stays near an end.
 */
function loadNeighbours(controller: MessageListDataSource, view: InfiniteListState) {
  if (view.firstVisibleIndex < prefetchRows) controller.loadMore("before");
  if (controller.state.timestamps.length - view.lastVisibleIndex < prefetchRows) controller.loadMore("after");
}

/** What stands above the first message. */
const ListHead = ({ chatId }: { chatId: string }) => (
  <>
    {isThreadId(chatId) && <ThreadParentMessage threadId={chatId} />}
    <EphemeralMessages chatId={chatId} />
  </>
);

interface MessageListProps {
  readonly chatId: string;
  readonly isThread?: boolean;
  /** Shows the chat without reading it. */
  readonly preview?: boolean;
}

function ChatMessages({ chatId, preview = false }: MessageListProps) {
  const { state, controller } = useMessagesListController(chatId, preview);
  const { timestamps, unreadMarker } = state;
  // Kept here rather than in the list, so the measured heights outlive the list when the loader
  // takes its place. They are keyed by timestamp, not by index, because indexes shift when older
  // messages are added above.
  const heights = useRef(new Map<number, number>()).current;
  useAttention(controller);
  const markRead = useReadMarkers(chatId, controller, !preview);
  const navigation = useRowNavigation({ hasHotkey: !preview && !isThreadId(chatId) });

  const stickyDate = useRef<StickyDateHandle>(null);
  // Rows are read from the controller and not from the rendered state, so the callback keeps its
  // identity when messages arrive and still sees the current ones. The controller learns of the
  // view first, before the later steps read its state.
  const onChange = useCallback(
    (view: InfiniteListState, isUserScroll: boolean) => {
      controller.updateView(view, isUserScroll);
      stickyDate.current?.handleScroll(controller.state.timestamps, view, isUserScroll);
      loadNeighbours(controller, view);
      markRead();
    },
    [controller, markRead],
  );

  // Has to stay below the hooks: React needs them called in the same order on every render,
  // loading or not.
  if (state.isLoading) {
    return (
      <div className={block()}>
        <Loader visible appearanceDelay={200} conversation ARIALabel={i18n("common.loading")} />
      </div>
    );
  }
  return (
    <MessageListControllerProvider controller={controller}>
      <div className={block()} {...navigation}>
        <StickyDateLabel ref={stickyDate} />
        <InfiniteList
          rows={timestamps}
          getKey={controller.getKey}
          heights={heights}
          anchor={state.anchor}
          hasLastItem={state.isLast}
          onChange={onChange}
          className={block("rows")}
          ariaLabel={i18n("common.messages")}
          renderHeader={state.isFirst ? () => <ListHead chatId={chatId} /> : undefined}
          renderFooter={() => <ThinkingBubble chatId={chatId} />}
          renderScrollToBottom={isFar => <MessageListScrollControls chatId={chatId} isFarFromEnd={isFar} />}
          renderRow={(timestamp, index) => (
            <MessageRow
              chatId={chatId}
              timestamp={timestamp}
              prevTimestamp={timestamps[index - 1]}
              nextTimestamp={timestamps[index + 1]}
              newMessages={isFirstNew(timestamps, index, unreadMarker?.timestamp) ? unreadMarker?.count : undefined}
              inactive={preview}
            />
          )}
        />
      </div>
    </MessageListControllerProvider>
  );
}

/**
 * True for the row where the list crosses the last seen timestamp. For rows 10, 20, 30 and last
 * seen 20 that is index 2, as 30 is above 20 and its neighbour is not. A missing neighbour counts
 * as 0, so the first loaded row can qualify too.
 */
const isFirstNew = (timestamps: readonly number[], index: number, lastSeen: number | undefined) =>
  lastSeen !== undefined && (timestamps[index] ?? 0) > lastSeen && (timestamps[index - 1] ?? 0) <= lastSeen;

/** The messages of a chat or thread. Another chat is another list. */
export const MessageList = (props: MessageListProps) => <ChatMessages key={props.chatId} {...props} />;
