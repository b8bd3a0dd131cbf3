/*
 * Supplies the buttons of a chat's header: two that lead back and one that opens the chat menu.
 * The back buttons are thin wrappers round BackButton, which takes its navigation from
 * useViewControls and draws nothing when there is no way back. The menu button opens a popup
 * anchored to itself.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import { openPopup } from "#www/shell/popups/open-popup.ts";
import { selectUnreadTotal } from "#www/shell/selectors.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { CounterBadge } from "#www/uikit/kit/badge/badge.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { useGetTabIndex } from "#www/uikit/services/focus/tab-index-context.ts";

const block = appBlock("chat-header");

interface BackButtonProps {
  label: string;
  /** What waits there. */
  unread?: number;
  testTag?: string;
}

/** Leads back where the window has room for one column only. */
function BackButton({ label, unread = 0, testTag = "chat-header-back" }: BackButtonProps) {
  const { canBack, back, backMedia } = useViewControls();
  const getTabIndex = useGetTabIndex();
  // Must stay below the hooks, which React needs to run in the same order on every render.
  if (!canBack) return null;
  // With unread messages the count is added to the spoken label as well as shown in the badge; at
  // 0 the label stays plain and there is no badge.
  return (
    <SpriteIconButton
      className={block("back").mix(backMedia)}
      iconId="arrow-left-outline"
      rtlSupport
      notResponsive
      ARIALabel={unread ? `${label}, ${i18n("chat.plural_new_message", null, unread)}` : label}
      tabIndex={getTabIndex(TabIndexSlot.GO_TO_CHAT_LIST)}
      onClick={back}
      data-test-tag={testTag}
      uiLoggerScope="btn_back"
    >
      {unread ? <CounterBadge count={unread} /> : undefined}
    </SpriteIconButton>
  );
}

export const BackToChatButton = () => <BackButton label={i18n("common.back")} />;

/**
 * Only the test tag can be passed in, and leaving it out falls back to BackButton's default. The
 * unread total is selected here, so the plain back button doesn't depend on it.
 */
export const BackToListButton = (props: Pick<BackButtonProps, "testTag">) => (
  <BackButton {...props} label={i18n("chat_settings.title_chat_list")} unread={useAppSelector(selectUnreadTotal)} />
);

export function ChatMenuButton({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const getTabIndex = useGetTabIndex();
  if (!isScreenBuilt("chatMenu")) return null;
  // The anchor is the event's currentTarget, the element that handles the click, and not an icon
  // inside it that was hit.
  const open = (anchor: Element) => {
    // The component is asked for on click, not while the header renders.
    const component = getScreenComponent("chatMenu");
    const props = { chatId, scope: "header" };
    dispatch(openPopup({ component, props, uiLoggerScope: "menu_chat_header" }, anchor));
  };
  return (
    <SpriteIconButton
      iconId="more-vertical-outline"
      ARIALabel={i18n("chat.menu.name")}
      ARIAHasPopup="menu"
      tabIndex={getTabIndex(TabIndexSlot.CHAT_MENU_ENTRYPOINT)}
      onClick={({ currentTarget }) => open(currentTarget)}
      data-test-tag="chat-header-menu"
    />
  );
}
