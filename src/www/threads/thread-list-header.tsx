/*
 * Draws the header above the thread list: the title, a line on how many threads are followed, a
 * way back and the switch for unread threads. The filter state comes in through props and goes
 * untouched to UnreadFilter, which only reports that it was pressed. The count is read here from
 * the store.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { ChatHeader } from "#www/chat-screen/header/chat-header.tsx";
import { BackToListButton } from "#www/chat-screen/header/chat-header-buttons.tsx";
import { isPavonaTumblerEnabled } from "#www/foundations/flags/static-flags.ts";
import { UiLoggerScope } from "#www/foundations/ui-logger/ui-logger.tsx";
import { EntityBlock } from "#www/uikit/kit/entity-block/entity-block.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { Switch } from "#www/uikit/kit/switch/switch.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useFollowedThreadsCount } from "./use-thread-list.ts";

/**
 * Serves as id and name of the switch, as logger scope and as test tag, so a change here reaches
 * all of them.
 */
const filterName = "btn_filter_unread_threads";

interface ThreadListHeaderProps {
  readonly isUnreadFilterEnabled: boolean;
  readonly onUnreadFilterButtonClick: () => void;
}

/**
 * The label must point at the id of the real control. With isPavonaTumblerEnabled that is taken to
 * be "control-btn_filter_unread_threads", otherwise the plain name.
 */
function UnreadFilter({ isUnreadFilterEnabled, onUnreadFilterButtonClick }: ThreadListHeaderProps) {
  return (
    <EntityBlock
      labelFor={isPavonaTumblerEnabled() ? `control-${filterName}` : filterName}
      startPadding="s"
      contentStartPadding="xs"
      hideOverflow
      uiLoggerScope={filterName}
      testTag={filterName}
      leftAddon={
        <Switch
          mainSize="s"
          id={filterName}
          name={filterName}
          tabIndex={TabIndexSlot.UNREAD_THREAD_FILTER_BUTTON}
          checked={isUnreadFilterEnabled}
          onChange={onUnreadFilterButtonClick}
        />
      }
    >
      {i18n("chatlist.filters.with_unread_messages")}
    </EntityBlock>
  );
}

export function ThreadListHeader(filter: ThreadListHeaderProps) {
  // Counts the followed threads without regard to the filter, so the number stays when the switch
  // is turned.
  const count = useFollowedThreadsCount();
  // Zero has a text of its own instead of a plural form.
  const description =
    count > 0
      ? i18n("thread_list_header.description", { value: count }, count)
      : i18n("thread_list_header.description_unsubscribe");
  return (
    <UiLoggerScope name="header">
      <ChatHeader
        id="thread_list"
        avatar={<SpriteIcon id="chat-thread-outline" size="md" color="secondary" />}
        title={i18n("thread_list_header.title")}
        description={description}
        leftIcons={<BackToListButton testTag="thread-list-back" />}
        rightIcons={<UnreadFilter {...filter} />}
      />
    </UiLoggerScope>
  );
}
