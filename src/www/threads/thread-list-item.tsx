/*
 * Draws one row of the thread list as the message that the thread hangs on. The row state comes
 * from the store; while a known thread lacks its message, the row subscribes to threadParentLoader
 * and stays an empty list item until the store has it. A press opens the thread and a menu event
 * opens its menu, while clicks on links inside keep their own effect. Changes of height go to the
 * list through onUpdate with the index of the row.
 */
import { type SyntheticEvent, useEffect, useMemo, useRef } from "react";
import { openThreadById } from "#www/chats/commands/open-thread.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { chatPath } from "#www/chats/navigation/route-paths.ts";
import { closestAnchor } from "#www/foundations/dom/element-tests.ts";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { MessageUser } from "#www/message-view/frame/message-user.tsx";
import { MessageRow } from "#www/message-view/row/message-row.tsx";
import { openUserCard } from "#www/shell/openers/open-contact-card.ts";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { openThreadMenu } from "./thread-menu.tsx";
import { threadParentLoader } from "./thread-parent-loader.ts";
import { getThreadRowState } from "./thread-row-state.ts";
import "./thread-list-item.css";

const block = appBlock("thread-list-item");

/** Links in what the thread is about lead where they say. */
const isOnLink = ({ type, target }: SyntheticEvent): boolean =>
  type === "click" && target instanceof Node && closestAnchor(target) !== null;

/**
 * The anchor matters twice: it gives the browser a real address, and it is what isOnLink finds, so
 * that a click here goes to the chat without also opening the thread.
 */
function ChatLink({ chatId, title }: { chatId: string; title: string }) {
  return (
    <Pressable onPress={() => navigateToChat({ chatId })} uiLoggerScope="btn_open_chat">
      <a className={block("chat")} href={`#${chatPath(chatId)}`} tabIndex={-1} dir="auto">
        {title}
      </a>
    </Pressable>
  );
}

/** Tells the list when the row has another height than before. */
function useHeightReport(report: () => void) {
  const row = useRef<HTMLLIElement>(null);
  // Keeps the effect below from depending on the callback of each render, which would set up a new
  // observer every time.
  const reportLatest = useEventCallback(report);
  useEffect(() => {
    if (!row.current) return;
    // Nothing is known before the first measure, which an observer delivers soon after observe().
    // That one is only remembered: 72 first gives no report, 72 again gives none, 96 after it
    // gives one.
    let height: number | undefined;
    const sizes = new ResizeObserver(([entry]) => {
      const next = entry?.contentRect.height;
      if (height !== undefined && height !== next) reportLatest();
      height = next;
    });
    sizes.observe(row.current);
    // Stops the observer when the row goes away, so no report comes for a row that is gone.
    return () => sizes.disconnect();
  }, [reportLatest]);
  return row;
}

interface ThreadListItemProps {
  readonly chatId: string;
  /**
   * Place of the row in the list, handed back through onUpdate so that the list knows which row
   * changed.
   */
  readonly index: number;
  readonly onUpdate: (index: number) => void;
}

/** A thread, told by the message that it is about. */
export function ThreadListItem({ chatId: threadId, index, onUpdate }: ThreadListItemProps) {
  const dispatch = useAppDispatch();
  const { hit } = useUiLogger();
  const row = useHeightReport(() => onUpdate(index));
  // getThreadRowState builds a new object on each call, so the comparison has to be shallow.
  // Without a message only isKnown is filled in and the other fields are undefined.
  const { isKnown, message, isChannel, chatTitle, isOpen, authorName, avatar } = useShallowSelector(
    state => getThreadRowState(state, threadId),
    [threadId],
  );

  // A thread that the store does not know is not asked for; one that has its message needs nothing
  // more.
  const isAwaited = isKnown && !message;
  // Each subscribe is paired with an unsubscribe, which runs when the message arrives, when the
  // row gets another thread or when it unmounts.
  useEffect(() => {
    if (!isAwaited) return;
    threadParentLoader.subscribe(threadId);
    return () => threadParentLoader.unsubscribe(threadId);
  }, [threadId, isAwaited]);

  // Beside the open thread the list is narrower, and what was pressed may have slid out of view.
  useEffect(() => {
    // With "nearest" a row that is fully in view does not move.
    if (isOpen) row.current?.scrollIntoView({ block: "nearest" });
  }, [isOpen, row]);

  // Plain strings are taken out of the message so that the memo below survives a new message
  // object with the same chat and author.
  const chatId = message?.chatId;
  const authorGuid = message?.from.guid;
  const author = useMemo(() => {
    if (!chatId || !authorGuid) return undefined;
    // In a channel the chat stands as the author, so a press leads to that chat; elsewhere it
    // opens the card of the user, with the thread as the source chat.
    const openAuthor = () =>
      isChannel ? navigateToChat({ chatId }) : dispatch(openUserCard({ guid: authorGuid, sourceChatId: threadId }));
    return (
      <MessageUser
        name={authorName ?? ""}
        avatar={avatar}
        additionalText={!isChannel && <ChatLink chatId={chatId} title={chatTitle ?? ""} />}
        onClick={openAuthor}
      />
    );
  }, [dispatch, threadId, chatId, authorGuid, isChannel, authorName, avatar, chatTitle]);

  // The list item is there even without a message: useHeightReport looks at the ref when its
  // effect runs, and would never observe an element that came later.
  return (
    <li ref={row} className={block()} data-forward-focus-to-child>
      {message && (
        <Pressable
          onPress={event => {
            // Only a click counts as being on a link, so a press from the keyboard opens the
            // thread wherever the focus is.
            if (!isOnLink(event)) dispatch(openThreadById(threadId, undefined, hit));
          }}
          onMenu={event => dispatch(openThreadMenu(threadId, event))}
          shouldStopEvent={event => !isOnLink(event)}
          uiLoggerScope="thread_item"
        >
          {/* biome-ignore lint/a11y/useSemanticElements: a button element cannot hold the links of the message */}
          <div
            className={block("row", { open: isOpen })}
            role="button"
            tabIndex={-1}
            aria-current={isOpen || undefined}
            aria-haspopup="menu"
          >
            <MessageRow
              chatId={message.chatId}
              timestamp={message.timestamp}
              detachedMessage={message}
              authorOverride={author}
              compact
              inactive
              allowReactions
              disableInfo
              disableDateDivider
            />
          </div>
        </Pressable>
      )}
    </li>
  );
}
