/*
 * Shows a small section when phoneBoundPopover signals that it is visible, with one button that
 * confirms and, if the shell has a settings opener, one that leads to the account settings. Both
 * buttons hide it through phoneBoundPopover, and the signal then brings the change back into local
 * state.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { phoneBoundPopover } from "#www/chats/phone/apply-discovery-status.ts";
import { useSignal } from "#www/foundations/react/signal-hooks.ts";
import { shellPorts } from "#www/shell/ports.ts";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ButtonsRow } from "#www/uikit/kit/button/buttons-row.tsx";
import "./phone-changed-popover.css";

const block = appBlock("phone-changed");

/** People find the account by its new number from now on; whoever does not want that gets to the setting from here. */
export function PhoneChangedPopover() {
  const dispatch = useAppDispatch();
  const [isVisible, setIsVisible] = useState(false);
  // Visibility is only mirrored here, so hiding has to go through phoneBoundPopover and not
  // through setIsVisible.
  useSignal(phoneBoundPopover.onVisibilityChange, setIsVisible);
  // The port is optional: without it the change button is not drawn.
  const { openSettings } = shellPorts;
  // Stands after the hooks, which React needs to run in the same order on each render.
  if (!isVisible) return null;
  const title = i18n("discovery_onboarding.phone_changed_title");
  const change = () => {
    phoneBoundPopover.hide();
    if (openSettings) dispatch(openSettings("account"));
  };
  return (
    <section className={block()} aria-label={title}>
      <p className={block("title")}>{title}</p>
      <ButtonsRow topGap="small">
        {openSettings && <Button text={i18n("common.change")} onClick={change} />}
        <Button
          primary
          text={i18n("discovery_onboarding.phone_changed_confirm_button")}
          onClick={phoneBoundPopover.hide}
        />
      </ButtonsRow>
    </section>
  );
}
