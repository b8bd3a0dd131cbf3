/*
 * Builds the submenu that forwards messages with one press, to the user's saved messages or to one
 * of a short list of chats, with a last item that opens the full forward dialog. The hook at the
 * end hands the menu to the parent item as a submenu and passes on the message key. The menu
 * settles its messages and target chats once, when it mounts, and each later press uses that
 * snapshot. Every way of forwarding goes through the login gate first.
 */
import { type PointerEvent, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { requireLogin } from "#www/chats/commands/registration-gates.ts";
import { savedMessagesAvatar } from "#www/chats/model/avatar-model.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { savedMessagesTitle } from "#www/chats/model/chat-texts.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { getChatTitle } from "#www/chats/selectors/chat-selectors.ts";
import { forwardToChat, makeForward } from "#www/dialogs/forward/forward.ts";
import { getContentKinds } from "#www/dialogs/forward/forward-content.ts";
import { openForwardDialog } from "#www/dialogs/forward/forward-dialog.tsx";
import { getKnownTargets } from "#www/dialogs/forward/forward-targets.ts";
import { isFastForwardEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { getSelectedMessageKeys } from "#www/message-view/selection/message-selection.ts";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { useSubmenu } from "#www/shell/popups/use-submenu.ts";
import { useAppDispatch, useAppSelector, useAppStore } from "#www/state/store-hooks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { ListSeparator } from "#www/uikit/kit/list-item/list-separator.tsx";
import { Menu } from "#www/uikit/kit/menu/menu.tsx";
import { MenuItem } from "#www/uikit/kit/menu/menu-item.tsx";
import { usePopup } from "#www/uikit/kit/popup/popup-context.tsx";
import { breakpoints } from "#www/uikit/services/layout/breakpoints.ts";
import { useMinWindowWidth } from "#www/uikit/services/layout/window-size.ts";

/**
 * Goes to the target lookup as its limit. The saved messages item and the item for the full dialog
 * are rendered outside the list, so 10 found chats make a menu of 12 items.
 */
const mostChats = 10;

/**
 * A component of its own because avatar and title come from hooks, which cannot be called inside
 * the loop over the targets.
 */
function ChatItem({ chatId, onClick }: { chatId: string; onClick: () => void }) {
  const avatar = useChatAvatar(chatId);
  const title = useAppSelector(state => getChatTitle(state, chatId));
  return <MenuItem text={title} leftAddon={<Avatar {...avatar} view="circle" size="xxxs" />} onClick={onClick} />;
}

interface FastForwardMenuProps {
  /** Without it, the selected messages go. */
  readonly messageKey?: MessageKey | undefined;
}

/** One press takes the messages to one of the latest chats. */
function FastForwardMenu({ messageKey }: FastForwardMenuProps) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { close } = usePopup();
  // The related target of a leave event is the element that the pointer enters. It is null when
  // the pointer leaves the window, which counts as outside any menu, so the submenu closes then
  // too.
  const leave = ({ relatedTarget }: PointerEvent) => {
    // The menu that it belongs to decides for itself.
    const isInMenu = relatedTarget instanceof Element && relatedTarget.closest("[role=menu]");
    if (!isInMenu) close();
  };
  // The extra pixel makes the test strict: a window exactly as wide as the tablet breakpoint still
  // gets the narrow menu of 225.
  const isWide = useMinWindowWidth(breakpoints.tablet + 1);
  const savedMessagesId = useAppSelector(({ authId }) => makePrivateChatId(authId, authId));
  // The initializer runs once per mount and there is no setter, so a changed selection or a new
  // message in some chat neither moves the items under the pointer nor changes what is sent.
  const [{ keys, targets }] = useState(() => {
    const state = store.getState();
    const forwarded = messageKey ? [messageKey] : getSelectedMessageKeys(state);
    // Saved messages are left out of the list because they have a fixed item above it and would
    // otherwise appear twice.
    const options = { withSavedMessages: false, limit: mostChats };
    return {
      keys: forwarded,
      targets: getKnownTargets(state, getContentKinds(state, { messagesKeys: forwarded }), options),
    };
  });
  const withLogin = (run: () => void) => dispatch(requireLogin(run, { source: "web_messenger__forward_message" }));
  // Takes the chat first and returns the click handler, so nothing is sent while rendering. The
  // forward itself is dispatched inside the login callback.
  const forwardTo = (chatId: string) => () =>
    withLogin(() => dispatch(forwardToChat(chatId, makeForward({ messagesKeys: keys, source: "fast_forward" }))));
  return (
    <Menu
      width={isWide ? 260 : 225}
      onMouseLeave={leave}
      ARIALabel={i18n("common.forward")}
      testTag="fast-forward-menu"
    >
      <MenuItem
        text={savedMessagesTitle()}
        leftAddon={<Avatar {...savedMessagesAvatar} view="circle" size="xxxs" />}
        onClick={forwardTo(savedMessagesId)}
      />
      <ListSeparator padded />
      {targets.map(({ data: { chat_id: chatId } }) => (
        <ChatItem key={chatId} chatId={chatId} onClick={forwardTo(chatId)} />
      ))}
      <MenuItem
        text={i18n("common.forward_more")}
        leftAddon={<SpriteIcon id="more-horizontal-outline" size="sm" color="primary" />}
        onClick={() => withLogin(() => openForwardDialog({ messagesKeys: keys, source: "from_menu" }))}
      />
    </Menu>
  );
}

/** What leads an item for forwarding to the latest chats; nothing while that is switched off. */
export function useFastForward(messageKey?: MessageKey) {
  // The flag only decides what is returned. The submenu hook below runs either way, since hooks
  // must be called in the same order on each render.
  const isEnabled = useAppSelector(isFastForwardEnabled);
  const submenu = useSubmenu({
    component: FastForwardMenu,
    props: { messageKey },
    name: "fast-forward",
    uiLoggerScope: "btn_forward",
  });
  return isEnabled ? submenu : undefined;
}
