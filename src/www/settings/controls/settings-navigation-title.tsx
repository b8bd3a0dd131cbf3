/*
 * Draws the title of a settings page with a back button beside it where one applies. The
 * navigation context supplies the way back, and the width of the window decides whether the button
 * is shown.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { useSettingsNavigation } from "#www/settings/window/settings-navigation-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Text } from "#www/uikit/design/text/text.tsx";
import { SpriteIconButton } from "#www/uikit/kit/icon-button/sprite-icon-button.tsx";
import { useResponsiveMode } from "#www/uikit/services/layout/responsive.tsx";
import "./settings-navigation-title.css";

const block = appBlock("settings-title");

/** Heads a subpage and leads back from it. In a narrow window the dialog has a way back of its own. */
export function SettingsNavigationTitle({ title }: { title: string }) {
  // Where the context gives no back, the title stands alone in any window.
  const { back } = useSettingsNavigation();
  // Also picks the larger heading, by the same rule as the section titles.
  const isNarrow = useResponsiveMode();
  return (
    <header className={block()}>
      {back && !isNarrow && (
        <SpriteIconButton
          iconId="arrow-left-outline"
          rtlSupport
          ARIALabel={i18n("common.back")}
          tabIndex={0}
          uiLoggerScope="btn_back"
          onClick={back}
        />
      )}
      <Text as="h3" typography={isNarrow ? "heading-md" : "heading-xs"}>
        {title}
      </Text>
    </header>
  );
}
