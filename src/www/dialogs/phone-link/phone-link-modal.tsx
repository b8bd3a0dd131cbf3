/*
 * Sends the user to the account page and learns the outcome from two sides: the callback given to
 * openPhoneEditWindow and the focus event of this window. Both end in handleEdited, which
 * dispatches linkPhone and closes the modal when that yields true, so it may run several times for
 * one visit. A false result leaves the modal open for another try, while an error shows a toast
 * and closes it.
 */
import { useEffect, useRef } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { buildPhoneEditUrls, openPhoneEditWindow, type PhoneEditWindow } from "#www/chats/phone/phone-edit.ts";
import { getUserByGuid } from "#www/chats/selectors/user-selectors.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { useEventCallback } from "#www/uikit/design/hooks/use-event-callback.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { linkPhone } from "./link-phone.ts";
import "./phone-link-modal.css";

const block = appBlock("phone-link-modal");

/** Leads to the page of the account service where a phone is added, and waits for it. */
export function PhoneLinkModal() {
  const dispatch = useAppDispatch();
  const { close } = useViewControls();
  const login = useAppSelector(state => getUserByGuid(state, state.authId)?.nickname ?? "");
  // Undefined until the button is first clicked, which is how the focus listener tells a return
  // from an ordinary focus.
  const editing = useRef<PhoneEditWindow>(undefined);
  const isOpen = useRef(false);
  useEffect(() => {
    // Set here and not as the initial value, so that an effect React runs again after its cleanup
    // turns it back on.
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      editing.current?.stop();
    };
  }, []);

  const handleEdited = useEventCallback(async () => {
    try {
      const isLinked = await dispatch(linkPhone());
      // The dispatch may outlast the modal, and close must not be called once it is gone.
      if (isLinked && isOpen.current) close();
    } catch (error) {
      logAppError(error, { source: "backend", sourceMethod: "PhoneLinkModal:handlePhoneEdited" });
      if (!isOpen.current) return;
      toastService.showError(error, i18n("settings.link_number_error"));
      close();
    }
  });
  useEffect(() => {
    // The page opens in the browser, which cannot tell when it is done: whoever comes back may have a phone by now.
    const handleReturn = () => void (editing.current && handleEdited());
    window.addEventListener("focus", handleReturn);
    return () => window.removeEventListener("focus", handleReturn);
  }, [handleEdited]);
  const openAccountPage = () => {
    // A second click gives up the former wait first, so that one wait is held at a time.
    editing.current?.stop();
    editing.current = openPhoneEditWindow(buildPhoneEditUrls({ mode: "add", login }), () => void handleEdited());
  };
  return (
    <ModalPanel title={i18n("settings.link_number")} autoheight testTag="phone-link-modal">
      <div className={block()}>
        <p>{i18n("phone_discovery.link_number_description")}</p>
        <Button
          primary
          expanded
          text={i18n("settings.link_number")}
          onClick={openAccountPage}
          data-test-tag="phone-link-modal-link"
          uiLoggerScope="btn_confirm"
        />
      </div>
    </ModalPanel>
  );
}
