import type { ReactNode } from "react";
import { ChatBarLayout } from "#www/chat-screen/bars/chat-bar.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import type { Props } from "#www/uikit/props.ts";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";
import "./chat-header.css";

const block = appBlock("chat-header");

export type ChatHeaderProps = Props<{
  avatar?: ReactNode;
  /** Behind the title. */
  titleIcons?: ReactNode;
  description?: ReactNode;
  leftIcons?: ReactNode;
  rightIcons?: ReactNode;
  onClick?: PressHandler;
  /** What a press does, where it does not open a dialog. */
  roleDescription?: string;
}> & {
  readonly title: string;
  /** Of the chat or thread: two headers may be on the screen. */
  readonly id: string;
};

/** Who or what the chat is, and what can be done with it. */
export function ChatHeader({ avatar, title, id, onClick, roleDescription, ...header }: ChatHeaderProps) {
  const getTabIndex = useGetTabIndex();
  const ids = { title: `${id}_title`, description: `${id}_descr` };
  return (
    <ChatBarLayout
      className={block()}
      testTag="chat-header"
      leftAddon={header.leftIcons}
      rightAddon={header.rightIcons}
      onClick={onClick}
      opensDialog={!roleDescription}
      tabIndex={getTabIndex(TabIndexSlot.CHAT_HEADER)}
      labelledBy={roleDescription ? undefined : `${ids.title} ${ids.description}`}
      roleDescription={roleDescription}
    >
      <div className={block("content")}>
        {avatar}
        <div className={block("lines")}>
          <div id={ids.title} className={block("title")} data-test-tag="chat-header-title">
            <span dir="auto">{title}</span>
            {header.titleIcons}
          </div>
          <div id={ids.description} className={block("description")} dir="auto">
            {header.description}
          </div>
        </div>
      </div>
    </ChatBarLayout>
  );
}
