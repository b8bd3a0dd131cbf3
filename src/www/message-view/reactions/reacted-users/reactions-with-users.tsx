/*
 * Shows the reactions picker together with a short list of those who reacted. A resize observer
 * places the list below or above the picker, depending on the room left in the window. Expanding
 * the picker hides the list for as long as the popup lives.
 */
import { useLayoutEffect, useRef, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { MessageReactionsPicker } from "#www/message-view/reactions/message-reactions-picker.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { ReactedUsersList } from "./reacted-users-list.tsx";
import "./reactions-with-users.css";

const block = appBlock("reactions-with-users");
/**
 * Pixels to be kept free between the list and the lower edge of the window.
 */
const windowMargin = 40;

/** The picker, and beside it who reacted so far. The list gives way once the picker needs its room. */
export function ReactionsWithUsers({ selectDelay, ...key }: MessageKey & { selectDelay: number }) {
  const [isExpanded, setIsExpanded] = useState(false);
  const [isAbove, setIsAbove] = useState(false);
  const list = useRef<HTMLDivElement>(null);
  // A layout effect starts the observer before the browser paints. Its first report comes without
  // any resize and gives the initial placement.
  useLayoutEffect(() => {
    const element = list.current;
    if (!element) return;
    const place = () => {
      // Where the list would end if it hung below the container, whichever side it is on now. With
      // the container ending at 500, a list 300 high and a window of 800, 800 + 40 exceeds 800 and
      // the list goes above.
      const bottom = (element.parentElement?.getBoundingClientRect().bottom ?? 0) + element.offsetHeight;
      setIsAbove(bottom + windowMargin > window.innerHeight);
    };
    // The list grows as people are loaded, so a place that was right for the loader may be too
    // small later.
    const observer = new ResizeObserver(place);
    observer.observe(element);
    return () => observer.disconnect();
  }, []);
  // The hidden list stays mounted, which keeps its ref and observer valid; inert takes it out of
  // focus and pointer reach meanwhile.
  return (
    <div className={block()}>
      <MessageReactionsPicker {...key} selectDelay={selectDelay} expandable onExpand={() => setIsExpanded(true)} />
      <div ref={list} className={block("list", { above: isAbove, hidden: isExpanded })} inert={isExpanded}>
        <Menu noScroll ARIALabel={i18n("settings.reactions.title")} testTag="reacted-list">
          <ReactedUsersList {...key} maxItems={8} withReads={false} />
        </Menu>
      </div>
    </div>
  );
}
