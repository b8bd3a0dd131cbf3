/*
 * Lets the user edit the name and description of an existing chat. `openChatSettings` fills a
 * `FormModel` from the state and shares it between the dialog and its close guard. Saving
 * dispatches `updateChatInfo`, whose callback either reports the failure and leaves the dialog
 * open, or marks the model accepted and closes it.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { updateChatInfo } from "#www/chats/commands/group-chats.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { askBeforeLosing } from "#www/dialogs/chat-form/ask-before-losing.ts";
import { ChatTextFields, type ChatTexts } from "#www/dialogs/chat-form/chat-text-fields.tsx";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { FormModel } from "#www/uikit/services/forms/form-model.ts";
import { useFormModel } from "#www/uikit/services/forms/use-form-model.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import "./chat-settings.css";

interface ChatSettingsProps {
  chatId: string;
  model: FormModel<ChatTexts>;
}

function ChatSettings({ chatId, model }: ChatSettingsProps) {
  const dispatch = useAppDispatch();
  // `changed` keeps the save button disabled while there is nothing new to save; a name of spaces
  // alone disables it too.
  const { form, changed } = useFormModel(model);
  const [isSaving, setIsSaving] = useState(false);
  const isChannel = isChannelId(chatId);
  const save = () => {
    setIsSaving(true);
    // Runs with an error or with nothing. Loading ends in both cases, so after a failure the user
    // can try again with the texts still in place.
    const done = (error?: { code: string }) => {
      setIsSaving(false);
      if (error) {
        toastService.show({ text: i18n("error.changes_not_saved") });
        return;
      }
      // Must come before the close: the guard reads `accepted`, and a dirty model without it would
      // bring up the question about losing changes.
      model.setAccepted(true);
      modalsManager.close();
    };
    // Trimmed copies are sent and the inputs keep what was typed: " Readers " is saved as
    // "Readers".
    const fields = { name: form.name.trim(), description: form.description.trim() };
    void dispatch(updateChatInfo(chatId, fields, done));
  };
  return (
    <ModalPanel
      title={i18n(isChannel ? "chat_settings.title_channel" : "chat_settings.title_chat")}
      testTag="chat-settings"
    >
      <div className={appBlock("chat-settings")()}>
        <ChatTextFields model={model} isChannel={isChannel} />
        <Button
          primary
          expanded
          text={i18n("common.save_changes")}
          disabled={!changed || !form.name.trim()}
          loading={isSaving}
          onClick={save}
        />
      </div>
    </ModalPanel>
  );
}

export const openChatSettings =
  (chatId: string): AppThunk =>
  (_dispatch, getState) => {
    // A chat that is not in the state, or one without these fields, starts with empty texts
    // instead of undefined.
    const { name = "", description = "" } = getChat(getState(), chatId) ?? {};
    // Made once per opening and outside the component, because the guard needs the very model that
    // the inputs write to.
    const model = new FormModel<ChatTexts>({ name, description });
    modalsManager.open({
      component: ChatSettings,
      props: { chatId, model },
      push: "top",
      options: { fullscreen: false },
      onBeforeClose: askBeforeLosing(
        model,
        isChannelId(chatId) ? "chat_settings.cancel_channel_title" : "chat_settings.cancel_chat_title",
      ),
    });
  };
