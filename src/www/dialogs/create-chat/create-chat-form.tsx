/*
 * Collects what a new group or channel needs and creates it. `openCreateChatForm` makes an empty
 * `FormModel` and opens the form with a close guard on that same model. Text fields, the switch
 * and the people picker write into it, and `create` turns its values into the request. Success
 * closes the modals and goes to the new chat; otherwise the form stays with its contents.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { createGroupChat } from "#www/chats/commands/group-chats.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { askBeforeLosing } from "#www/dialogs/chat-form/ask-before-losing.ts";
import { ChatTextFields, type ChatTexts } from "#www/dialogs/chat-form/chat-text-fields.tsx";
import { PeoplePicker } from "#www/dialogs/people/people-picker.tsx";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { FormSwitchField } from "#www/uikit/kit/form/form-switch-field.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { FormModel } from "#www/uikit/services/forms/form-model.ts";
import { useFormModel } from "#www/uikit/services/forms/use-form-model.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import "./create-chat.css";

const block = appBlock("create-chat");

export interface NewChatForm extends ChatTexts {
  /** Of channels alone. */
  isPublic: boolean;
  /**
   * Whole records and not guids, because the picker gets them back as its `chosen` people;
   * `create` reduces them to guids.
   */
  members: readonly UserRecord[];
}

interface CreateChatFormProps {
  model: FormModel<NewChatForm>;
  isChannel: boolean;
}

/** A group or channel needs a name; people can be chosen now or invited later. */
export function CreateChatForm({ model, isChannel }: CreateChatFormProps) {
  const dispatch = useAppDispatch();
  // `form` is the current state of the model, so the name check on the button follows the typing
  // in `ChatTextFields`.
  const { form, update } = useFormModel(model);
  const [isCreating, setIsCreating] = useState(false);
  const { name, description, isPublic, members } = form;

  // Builds the request from the values of the latest render. `isCreating` puts the button into its
  // loading state until the command reports back.
  const create = () => {
    setIsCreating(true);
    // Spreading false adds nothing, so a group is sent without `channel` and `is_public`, though
    // its model holds `isPublic: true`. A group " Readers " with nobody chosen gives the name
    // "Readers" and an empty `users` list.
    const fields = {
      name: name.trim(),
      description: description.trim(),
      permissions: { users: members.map(({ guid }) => guid) },
      ...(isChannel && { channel: true, is_public: isPublic }),
    };
    const open = ({ chat_id }: { chat_id: string }) => {
      // Set before closing, so that the close guard finds an accepted form and has no reason to
      // ask.
      model.setAccepted(true);
      // The form is pushed on top of the dialog it was opened from, and closing them all keeps
      // that one from staying over the new chat.
      modalsManager.closeAllModals();
      navigateToChat({ chatId: chat_id, logParams: { source: "create_group_chat_wizard" } });
    };
    // The last callback only ends the loading state. `open` does not need to, because it takes the
    // whole form away.
    void dispatch(createGroupChat(fields, undefined, open, () => setIsCreating(false)));
  };

  return (
    <ModalPanel title={i18n(isChannel ? "chat.create_channel" : "chat.create_group")} testTag="create-chat">
      <div className={block()}>
        <ChatTextFields model={model} isChannel={isChannel} />
        {isChannel && (
          <FormSwitchField
            controller={model}
            fieldName="isPublic"
            text={i18n("channel.public_channel")}
            description={i18n("channel.public_info")}
          />
        )}
        <PeoplePicker chosen={members} onChange={chosen => update("members", chosen)} />
        <Button
          primary
          expanded
          text={i18n(isChannel ? "card.create_new_channel" : "card.create_new_chat")}
          disabled={!name.trim()}
          loading={isCreating}
          onClick={create}
        />
      </div>
    </ModalPanel>
  );
}

/**
 * The kind is fixed at opening: `isChannel` picks the fields and the wording and is not part of
 * the form, so it never makes the model dirty.
 */
export const openCreateChatForm = (isChannel: boolean): void => {
  // These values are the starting point for the guard, which closes an untouched form without a
  // question. A channel starts out public.
  const model = new FormModel<NewChatForm>({ name: "", description: "", isPublic: true, members: [] });
  modalsManager.open({
    component: CreateChatForm,
    props: { model, isChannel },
    push: "top",
    options: { fullscreen: false },
    onBeforeClose: askBeforeLosing(model, isChannel ? "card.cancel_channel_warn_title" : "card.cancel_chat_warn_title"),
  });
};
