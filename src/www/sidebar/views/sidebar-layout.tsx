import { type ReactNode, useEffect, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import type { ClassMixin } from "#www/uikit/class-names/class-text.ts";
import { useIsDesktopWidth, windowSize } from "#www/uikit/services/layout/window-size.ts";
import "./sidebar.css";

const block = appBlock("sidebar");

export interface SidebarLayoutProps {
  visible: boolean;
  /** Absent: the width and the route decide. */
  chatListVisible?: boolean | undefined;
  touchSidebarStack?: boolean | undefined;
  hideWhenInvisible?: boolean | undefined;
  messengerReady: boolean;
  renderChatListHeader?: ((ready: boolean) => ReactNode) | undefined;
  renderGlobalSearchEntrypoint?: ((ready: boolean) => ReactNode) | undefined;
  renderSearchFeed: (ready: boolean, onResultVisibilityChange: (visible: boolean) => void) => ReactNode;
  renderThreadListEntrypoint: (shown: boolean) => ReactNode;
  renderChatList: (ready: boolean, className: ClassMixin, shown: boolean) => ReactNode;
}

/** Places the pieces of the column; which of them exist is the container's decision. */
export function SidebarLayout(props: SidebarLayoutProps) {
  const { visible, chatListVisible, hideWhenInvisible, messengerReady } = props;
  const isDesktopWidth = useIsDesktopWidth();
  const [searchResultsVisible, setSearchResultsVisible] = useState(false);
  const chatListShown = !searchResultsVisible && (chatListVisible ?? (isDesktopWidth || visible));

  // biome-ignore lint/correctness/useExhaustiveDependencies: what depends on the size measures again when the column comes or goes
  useEffect(() => {
    windowSize.get().updateLayout();
    return () => windowSize.get().updateLayout();
  }, [visible]);

  if (hideWhenInvisible && !visible) return null;
  return (
    <section
      // In one column the list is all that there is.
      role={isDesktopWidth ? undefined : "main"}
      className={block({ visible, "touch-sidebar-stack": props.touchSidebarStack })}
      aria-label={i18n("a11y.sidebar")}
    >
      <header className={block("header")}>
        {props.renderChatListHeader?.(messengerReady)}
        {props.renderGlobalSearchEntrypoint?.(messengerReady)}
      </header>
      <div className={block("content")}>
        {props.renderSearchFeed(messengerReady, setSearchResultsVisible)}
        {props.renderThreadListEntrypoint(chatListShown)}
        {props.renderChatList(messengerReady, block("chat-list"), chatListShown)}
      </div>
    </section>
  );
}
