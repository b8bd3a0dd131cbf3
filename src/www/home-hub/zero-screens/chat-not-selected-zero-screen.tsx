/*
 * Fills the place of a chat while none is selected: a hint, a button to create a chat and links to
 * the mobile application. Everything comes in by props, and ZeroScreenFrame puts the picture and
 * the hint above the rest.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { TabIndexSlot } from "#www/uikit/services/focus/keyboard-order.ts";
import { StoreLinkButton } from "./store-link-button.tsx";
import { ZeroScreenFrame } from "./zero-screen-frame.tsx";

/**
 * The same block name as in ZeroScreenFrame, whose stylesheet is loaded there and not here.
 */
const block = appBlock("zero-screen");

interface ChatNotSelectedZeroScreenProps {
  /** Absent for users who may not create chats. */
  onCreateChatButtonClick?: (() => void) | undefined;
  /**
   * An empty address leaves out its link, as StoreLinkButton then draws nothing.
   */
  googlePlayUrl: string;
  appStoreUrl: string;
}

export function ChatNotSelectedZeroScreen(props: ChatNotSelectedZeroScreenProps) {
  const { onCreateChatButtonClick, googlePlayUrl, appStoreUrl } = props;
  // Made at each render, but shown just where there is a handler for the button.
  const label = (
    <>
      <SpriteIcon id="create-outline" size="md" />
      {i18n("chat.not_selected.create_new_chat")}
    </>
  );
  return (
    <ZeroScreenFrame text={i18n("chat.not_selected.select_chat")}>
      {onCreateChatButtonClick && (
        <Button
          text={label}
          onClick={onCreateChatButtonClick}
          uiLoggerScope="btn_create_chat"
          tabIndex={TabIndexSlot.MESSAGES}
        />
      )}
      <div className={block("download")}>
        <StoreLinkButton store="google-play" url={googlePlayUrl} />
        <StoreLinkButton store="appstore" url={appStoreUrl} />
      </div>
    </ZeroScreenFrame>
  );
}
