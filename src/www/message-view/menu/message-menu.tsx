import { Fragment, useEffect, useState, useSyncExternalStore } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { requestMessageCounters } from "#www/chats/commands/load-history.ts";
import { formatReactionsCounter, getReactionsTotal, getReadsCount } from "#www/chats/model/message-reactions.ts";
import type { MessageKey, MessageRecord } from "#www/chats/model/message-record.ts";
import { formatMessageDate } from "#www/chats/model/message-time.ts";
import { getMessage } from "#www/chats/selectors/message-selectors.ts";
import { canReactToMessage, isReadsCountVisible } from "#www/chats/selectors/reaction-selectors.ts";
import { connectionState } from "#www/foundations/connection/connection-state.ts";
import type { MessageMenuMeta } from "#www/message-view/context/message-context.ts";
import { MessageReactionsPicker } from "#www/message-view/reactions/message-reactions-picker.tsx";
import { ReactedUsersMenu } from "#www/message-view/reactions/reacted-users/reacted-users-menu.tsx";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import { openContextMenu } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch, useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { ListSeparator } from "#www/uikit/kit/list-item/list-separator.tsx";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { runMessageMenuAction } from "./message-menu-actions.ts";
import { buildMessageMenuActions, getMenuItem, type MessageMenuAction } from "./message-menu-items.ts";
import "./message-menu.css";

interface MessageMenuProps extends MessageKey {
  readonly meta: MessageMenuMeta;
}

const subscribeToConnection = (notify: () => void) => {
  connectionState.onStatusChanged.addListener(notify);
  return () => void connectionState.onStatusChanged.removeListener(notify);
};
const useIsConnected = () => useSyncExternalStore(subscribeToConnection, () => connectionState.isReady);

/** How many reacted and how many read, in one phrase. */
function getUserReactionsText(message: MessageRecord, withReads: boolean): string {
  const reactionsCount = getReactionsTotal(message);
  const readsCount = withReads ? getReadsCount(message) : 0;
  if (!readsCount) return i18n("menu.enable_reads.user_reactions", { n: reactionsCount }, reactionsCount);
  if (!reactionsCount) return i18n("menu.enable_reads.user_reads", { n: readsCount }, readsCount);
  return i18n("menu.enable_reads.user_reactions_and_reads", {
    n: formatReactionsCounter({ reactionsCount, readsCount }),
  });
}

function getItemText(action: MessageMenuAction, message: MessageRecord, withReads: boolean): string {
  if (action === "USER_REACTIONS") return getUserReactionsText(message, withReads);
  if (action !== "SEEN_TIME") return i18n(getMenuItem(action).textKey);
  const time = formatMessageDate(message.seenByPartnerMcs ?? 0, { hours: true });
  return i18n("menu.seen_time", { time: time.toLowerCase() });
}

/** What can be done with a message: a reaction, or one of its actions. */
function MessageMenu({ chatId, timestamp, meta }: MessageMenuProps) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { closeAll, closeSubpopup, updatePosition, depth } = usePopup();
  const isConnected = useIsConnected();
  const key = { chatId, timestamp };
  const message = useAppSelector(state => getMessage(state, key));
  const canReact = useAppSelector(state => !!message && canReactToMessage(state, message));
  const withReads = useAppSelector(state => isReadsCountVisible(state, key));
  // The items stay where they are while the pointer is on its way to one.
  const [groups] = useState(() => (message ? buildMessageMenuActions(store.getState(), message, meta) : []));

  const hasNoUsers = !!message && getReactionsTotal(message) + getReadsCount(message) === 0;
  useEffect(() => {
    if (withReads && hasNoUsers) void dispatch(requestMessageCounters({ chatId, timestamp }));
  }, [dispatch, chatId, timestamp, withReads, hasNoUsers]);
  useEffect(() => {
    if (!hasNoUsers) updatePosition();
  }, [hasNoUsers, updatePosition]);
  const shownGroups = groups
    .map(group => (hasNoUsers ? group.filter(action => action !== "USER_REACTIONS") : group))
    .filter(({ length }) => length > 0);

  const showReactedUsers = (anchor: Element) =>
    dispatch(openPopup({ component: ReactedUsersMenu, props: key, pivot: "submenu" }, { anchor, parentDepth: depth }));

  const isGone = !message || !!message.deleted;
  useEffect(() => {
    if (isGone) closeAll();
  }, [isGone, closeAll]);
  if (!message) return null;

  return (
    <div className="vesk-message-menu">
      {canReact && <MessageReactionsPicker chatId={chatId} timestamp={timestamp} expandable />}
      <Menu ARIALabel={i18n("common.message")} testTag="message-menu">
        {shownGroups.map((group, index) => (
          <Fragment key={group[0]}>
            {index > 0 && <ListSeparator padded />}
            {group.map(action => {
              const { icon, destructive, needsConnection } = getMenuItem(action);
              const hasSubmenu = action === "USER_REACTIONS";
              return (
                <MenuItem
                  key={action}
                  text={getItemText(action, message, withReads)}
                  leftAddon={<SpriteIcon id={icon} size="sm" />}
                  destructive={destructive}
                  disabled={needsConnection && !isConnected}
                  withSubmenu={hasSubmenu}
                  onMouseEnter={({ currentTarget }) => (hasSubmenu ? showReactedUsers(currentTarget) : closeSubpopup())}
                  onClick={() => dispatch(runMessageMenuAction(action, message, meta))}
                  testTag={`message-menu-${action.toLowerCase().replaceAll("_", "-")}`}
                />
              );
            })}
          </Fragment>
        ))}
      </Menu>
    </div>
  );
}

type MenuEvent = Parameters<typeof openContextMenu>[1];

export const openMessageMenu =
  (key: MessageKey, event: MenuEvent, meta: MessageMenuMeta): AppThunk<boolean> =>
  (dispatch, getState) => {
    const message = getMessage(getState(), key);
    if (!message || buildMessageMenuActions(getState(), message, meta).length === 0) return false;
    const { chatId, timestamp } = key;
    const props = { chatId, timestamp, meta };
    dispatch(
      openContextMenu({ component: MessageMenu, props, name: "message-menu", uiLoggerScope: "menu_message" }, event),
    );
    return true;
  };
