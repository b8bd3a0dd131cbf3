/*
 * Shows the context menu of a message and decides whether it opens at all. The opener sends a
 * selected message to the selection menu, and opens this one for others only if some action is
 * offered. The component fixes its list of actions on mount, while the message itself stays live
 * from the store. Counters that are still unknown are requested once the menu is open, their lines
 * showing placeholders until the answer arrives or disappearing if there is nothing to show. If
 * the message goes away, the menu closes.
 */
import { useQuery } from "@tanstack/react-query";
import { useEffect, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { requestMessageCounters } from "#www/chats/commands/load-history.ts";
import { getReactionsTotal, getReadsCount } from "#www/chats/model/message-reactions.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { formatMessageDate } from "#www/chats/model/message-time.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { canReactToMessage, isReadsCountVisible } from "#www/chats/selectors/reaction-selectors.ts";
import type { UiHit } from "#www/foundations/ui-logger/ui-logger.tsx";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { MessageReactionsPicker } from "#www/message-view/reactions/message-reactions-picker.tsx";
import { getReactionTotals } from "#www/message-view/reactions/reaction-totals.ts";
import { isMessageSelected } from "#www/message-view/selection/message-selection.ts";
import { openContextMenu } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch, useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { SkeletonTextLine } from "#www/uikit/kit/typography/skeleton-text-line.tsx";
import { filterGroups } from "./action-groups.ts";
import { ActionItem } from "./action-item.tsx";
import { useFastForward } from "./fast-forward-menu.tsx";
import { FileMenuItems } from "./file-menu-items.tsx";
import { MenuGroups } from "./menu-groups.tsx";
import { runMessageMenuAction, stripContactScheme } from "./message-menu-actions.ts";
import { buildMessageMenuActions, getMenuItem, type MessageMenuAction } from "./message-menu-items.ts";
import { SelectionMenu } from "./selection-menu.tsx";
import { UserReactionsItem } from "./user-reactions-item.tsx";
import "./message-menu.css";

/** Asks how many read the message and when, where nothing is known yet; tells whether the answer is on its way. */
function useMissingCounters({ chatId, timestamp }: MessageKey, isMissing: boolean): boolean {
  const dispatch = useAppDispatch();
  // The query is used only to start the request and to follow its progress. Chat and timestamp are
  // in its key, so each message has a query of its own.
  const { isFetching } = useQuery({
    queryKey: ["message_reads_and_reactions", chatId, timestamp],
    // The counters are read from the store, not from the query. Null is returned because a query
    // function must not resolve to undefined.
    queryFn: async () => {
      await dispatch(requestMessageCounters({ chatId, timestamp }));
      return null;
    },
    enabled: isMissing,
    // The next menu asks anew.
    gcTime: 0,
  });
  // Turns false as soon as the value is known, even if the request is still marked as running.
  return isMissing && isFetching;
}

interface MessageMenuProps extends MessageKey {
  readonly meta: MessageMenuMeta;
}

/** What can be done with a message: a reaction, or one of its actions. */
function MessageMenu({ chatId, timestamp, meta }: MessageMenuProps) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { closeAll, updatePosition } = usePopup();
  const key = { chatId, timestamp };
  // The key is always given here, so the submenu forwards this message and not the selection.
  const fastForward = useFastForward(key);
  const message = useAppSelector(state => getMessage(state, key));
  // The parent shown above a thread gets no reaction picker, even where the message would allow
  // reactions.
  const canReact = useAppSelector(state => !!message && !meta.isThreadParent && canReactToMessage(state, message));
  const withReads = useAppSelector(state => isReadsCountVisible(state, key));
  // The items stay where they are while the pointer is on its way to one.
  const [groups] = useState(() => (message ? buildMessageMenuActions(store.getState(), message, meta) : []));

  const seenAt = message?.seenByPartnerMcs;
  // Only these two actions depend on loaded numbers. For the others the lookup gives undefined,
  // which is why the tests below compare with false and do not just negate.
  const isKnown: Partial<Record<MessageMenuAction, boolean>> = {
    USER_REACTIONS: getReactionsTotal(message) + getReadsCount(message) > 0,
    SEEN_TIME: !!seenAt,
  };
  // Nothing is requested unless an offered action lacks its value; a missing seen time does not
  // matter if SEEN_TIME is not in the groups.
  const isLoading = useMissingCounters(
    key,
    groups.flat().some(action => isKnown[action] === false),
  );
  // With 0 reactions and 0 reads the line stays as a placeholder during the request. If the sum is
  // still 0 afterwards the line goes, and with 1 read it stays for good.
  const shownGroups = filterGroups(groups, action => isLoading || isKnown[action] !== false);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the answer may take a line away
  useEffect(updatePosition, [isLoading, updatePosition]);

  const isGone = !message || !!message.deleted;
  // Closing changes the state of other components, so it is done in an effect and not while
  // rendering.
  useEffect(() => {
    if (isGone) closeAll();
  }, [isGone, closeAll]);
  // Must come after all the hooks. The effect above still runs in this case and closes the popup.
  if (!message) return null;

  // Draws one action of a group. Most use the plain item; the cases below add a submenu, live
  // content or a component of their own.
  const renderItem = (action: MessageMenuAction) => {
    const item = {
      menu: "message-menu",
      action,
      look: getMenuItem(action),
      // Uses the message of the latest render, although the list of actions was fixed on mount.
      onClick: () => dispatch(runMessageMenuAction(action, message, meta)),
    } as const;
    switch (action) {
      case "FORWARD":
        // The submenu is undefined while fast forwarding is switched off, and a click then runs
        // the ordinary forward action.
        return <ActionItem key={action} {...item} submenu={fastForward} />;
      case "FILE_ACTIONS":
        return <FileMenuItems key={action} message={message} meta={meta} />;
      case "USER_REACTIONS":
        return <UserReactionsItem key={action} message={message} withReads={withReads} isLoading={!isKnown[action]} />;
      case "SEEN_TIME":
        // The item is rendered before the time is known; the skeleton keeps its place until the
        // time arrives or the line is dropped.
        return (
          <ActionItem key={action} {...item}>
            {seenAt ? (
              i18n("menu.seen_time", { time: formatMessageDate(seenAt, { hours: true, inSentence: true }) })
            ) : (
              <SkeletonTextLine width="40%" />
            )}
          </ActionItem>
        );
      case "COPY_URL":
        // Shows the link itself in the item, without a mailto or tel scheme, the same way it will
        // be copied.
        return (
          <ActionItem key={action} {...item}>
            <span className="vesk-message-menu__link">{meta.url && stripContactScheme(meta.url)}</span>
          </ActionItem>
        );
      default:
        return <ActionItem key={action} {...item} />;
    }
  };
  return (
    <div className="vesk-message-menu">
      {canReact && <MessageReactionsPicker chatId={chatId} timestamp={timestamp} expandable />}
      <Menu ARIALabel={i18n("common.message")} testTag="message-menu">
        <MenuGroups groups={shownGroups} renderItem={renderItem} />
      </Menu>
    </div>
  );
}

/**
 * Taken from the second parameter of the opener, so the two cannot drift apart.
 */
type MenuEvent = Parameters<typeof openContextMenu>[1];

/**
 * Returns true if a menu was opened and false if there was nothing to open, so the caller can tell
 * the two apart.
 */
export const openMessageMenu =
  (key: MessageKey, event: MenuEvent, meta: MessageMenuMeta, hit?: UiHit): AppThunk<boolean> =>
  (dispatch, getState) => {
    const { chatId, timestamp } = key;
    // A selected message gets the menu for the whole selection, which needs only the chat. The
    // parent of a thread is exempt and keeps its own menu even while selected.
    if (isMessageSelected(getState(), key) && !meta.isThreadParent) {
      const props = { chatId };
      dispatch(openContextMenu({ component: SelectionMenu, props, uiLoggerScope: "menu_selected_messages" }, event));
      return true;
    }
    const message = getMessage(getState(), key);
    // Builds the actions once just to learn whether there are any, which avoids an empty popup.
    // The component builds its own list again when it mounts.
    if (!message || buildMessageMenuActions(getState(), message, meta).length === 0) return false;
    // Reached only when the message menu really opens; neither the selection menu nor a refused
    // opening is logged here.
    hit?.("open_message_menu", getReactionTotals(message, isReadsCountVisible(getState(), key)));
    const props = { chatId, timestamp, meta };
    dispatch(
      openContextMenu({ component: MessageMenu, props, name: "message-menu", uiLoggerScope: "menu_message" }, event),
    );
    return true;
  };
