/*
 * Lays out the settings dialog from its props: menu and page side by side in a wide window, one of
 * the two in a narrow one. Choosing a section, going back and closing are handed to the owner's
 * callbacks, so the frame keeps no navigation state. `useDialogName` gets the frame element and
 * the id of the heading that is present in either layout.
 */
import { type ReactNode, useId, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import type { SettingsSection } from "#www/settings/navigation/settings-page-ids.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { srOnlyBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import { useDialogName } from "#www/uikit/kit/modal-panel/use-dialog-name.ts";
import { useResponsiveMode } from "#www/uikit/services/layout/responsive.tsx";
import { SettingsMenu } from "./settings-menu.tsx";
import type { SettingsMenuSection } from "./settings-menu-sections.ts";
import "./settings-frame.css";

const block = appBlock("settings");

export type SettingsScreen = "menu" | "view";

interface SettingsFrameProps {
  menu: readonly SettingsMenuSection[];
  activeSection: SettingsSection;
  /** A narrow window has room for one of the two. */
  narrowScreen: SettingsScreen;
  onSelect: (section: SettingsSection) => void;
  /**
   * The button shows only in a narrow window with the page open; without a callback it is left out
   * there too.
   */
  onBack: (() => void) | undefined;
  /**
   * Undefined removes the close button.
   */
  onClose: (() => void) | undefined;
  children: ReactNode;
}

export function SettingsFrame(props: SettingsFrameProps) {
  const { menu, activeSection, narrowScreen, onSelect, onBack, onClose, children } = props;
  const isNarrow = useResponsiveMode();
  const frame = useRef<HTMLDivElement>(null);
  // Shared by the title inside the menu and the hidden heading below. They are never drawn
  // together, so the id stays unique.
  const titleId = useId();
  useDialogName(frame, titleId);
  // In a wide window both flags are true and `narrowScreen` is ignored. In a narrow one "view"
  // gives false here and true below, so the menu goes and the hidden heading takes over its title.
  const isMenuShown = !isNarrow || narrowScreen === "menu";
  const isPageShown = !isNarrow || narrowScreen === "view";
  return (
    <div className={block()} ref={frame}>
      {!isMenuShown && (
        <h2 id={titleId} className={srOnlyBlock()}>
          {i18n("common.settings")}
        </h2>
      )}
      {isMenuShown && <SettingsMenu titleId={titleId} sections={menu} activeId={activeSection} onSelect={onSelect} />}
      {isPageShown && (
        <div className={block("page")} role="tabpanel" data-test-tag="settings-page">
          {isNarrow && onBack && (
            <SpriteIconButton
              className={block("back")}
              iconId="arrow-left-outline"
              rtlSupport
              ARIALabel={i18n("common.back")}
              tabIndex={0}
              uiLoggerScope="btn_back"
              onClick={onBack}
            />
          )}
          {children}
        </div>
      )}
      {onClose && (
        <SpriteIconButton
          className={block("close")}
          iconId="close-outline"
          ARIALabel={i18n("common.close")}
          tabIndex={0}
          uiLoggerScope="btn_close"
          onClick={onClose}
        />
      )}
    </div>
  );
}
