/*
 * Shows what stands in the place of the thread rows when there are none. ThreadListEmptyState
 * picks one of two bodies by the unread filter: a made-up sample message with an explanation, or a
 * notice with a button that takes the filter off. It keeps no state; the filter belongs to the
 * parent, which gets the click through onCancelFilterClick. Both bodies sit in the same logger
 * scope, next to a component that draws nothing and reports the showing.
 */
import { useEffect } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { makeAvatar } from "#www/chats/model/avatar-model.ts";
import { UiLoggerScope, useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { LegacyEmptyList } from "#www/shell/components/lists/legacy-empty-list.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import "./thread-list-empty-state.css";

const block = appBlock("thread-list-empty");

/**
 * A component of its own, so that its hook runs below UiLoggerScope; called in
 * ThreadListEmptyState, it would run outside the scope rendered there.
 */
function ShownLog() {
  const { hit } = useUiLogger();
  useEffect(() => hit("shown"), [hit]);
  return null;
}

/** What a thread begins with, for those who have none. */
function SampleMessage() {
  // One string makes the avatar and signs the balloon, as no real user stands behind the sample.
  // The sample is hidden from screen readers, which get the title and description of NoThreads
  // instead.
  const name = i18n("threads.zero_screen.name");
  return (
    <div className={block("sample")} aria-hidden="true">
      <Avatar {...makeAvatar(undefined, name, name)} size="s" />
      <div className={block("balloon")}>
        <b>{name}</b>
        <p>{i18n("threads.zero_screen.balloon")}</p>
        <span className={block("answers")}>
          <SpriteIcon id="chat-thread-solid" size="sm" />
          {i18n("common.plural_replies_to_thread_count", { count: 2 }, 2)}
        </span>
      </div>
    </div>
  );
}

const NoThreads = () => (
  <>
    <SampleMessage />
    <LegacyEmptyList title={i18n("threads.zero_screen.title")} description={i18n("threads.zero_screen.description")} />
  </>
);

const NoUnreadThreads = ({ onCancelFilterClick }: { onCancelFilterClick: () => void }) => (
  <>
    <SpriteIcon id="chat-thread-solid" size="md" color="secondary" />
    <LegacyEmptyList title={i18n("threadlist.filters.with_unread_threads_empty")}>
      <Button
        text={i18n("chatlist.filters.empty_list_cancel_filter_button")}
        onClick={onCancelFilterClick}
        uiLoggerScope="btn_cancel_filter"
      />
    </LegacyEmptyList>
  </>
);

interface ThreadListEmptyStateProps {
  readonly isUnreadFilterEnabled: boolean;
  readonly onCancelFilterClick: () => void;
}

export const ThreadListEmptyState = ({ isUnreadFilterEnabled, onCancelFilterClick }: ThreadListEmptyStateProps) => (
  <UiLoggerScope name="zero_screen">
    <ShownLog />
    <div className={block()}>
      {isUnreadFilterEnabled ? <NoUnreadThreads onCancelFilterClick={onCancelFilterClick} /> : <NoThreads />}
    </div>
  </UiLoggerScope>
);
