import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { createGroupChat } from "#www/chats/commands/group-chats.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { PeoplePicker } from "#www/dialogs/people/people-picker.tsx";
import { openConfirmPopup } from "#www/shell/popups/popup-openers.tsx";
import { useAppDispatch } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { FormSwitchField } from "#www/uikit/kit/form/form-switch-field.tsx";
import { Input } from "#www/uikit/kit/input/input.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { FormModel } from "#www/uikit/services/forms/form-model.ts";
import { useFormModel } from "#www/uikit/services/forms/use-form-model.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import "./create-chat.css";

const block = appBlock("create-chat");

export interface NewChatForm {
  name: string;
  description: string;
  /** Of channels alone. */
  isPublic: boolean;
  members: readonly UserRecord[];
}

interface CreateChatFormProps {
  model: FormModel<NewChatForm>;
  isChannel: boolean;
}

/** A group or channel needs a name; people can be chosen now or invited later. */
export function CreateChatForm({ model, isChannel }: CreateChatFormProps) {
  const dispatch = useAppDispatch();
  const { form, update } = useFormModel(model);
  const [isCreating, setIsCreating] = useState(false);
  const { name, description, isPublic, members } = form;

  const create = () => {
    setIsCreating(true);
    const fields = {
      name: name.trim(),
      description: description.trim(),
      permissions: { users: members.map(({ guid }) => guid) },
      ...(isChannel && { channel: true, is_public: isPublic }),
    };
    const open = ({ chat_id }: { chat_id: string }) => {
      model.setAccepted(true);
      modalsManager.closeAllModals();
      navigateToChat({ chatId: chat_id, logParams: { source: "create_group_chat_wizard" } });
    };
    void dispatch(createGroupChat(fields, undefined, open, () => setIsCreating(false)));
  };

  const nameLabel = i18n(isChannel ? "channel.name" : "common.name");
  const descriptionLabel = i18n(isChannel ? "channel.description" : "common.description");
  return (
    <ModalPanel title={i18n(isChannel ? "chat.create_channel" : "chat.create_group")} testTag="create-chat">
      <div className={block()}>
        <Input
          value={name}
          placeholder={nameLabel}
          aria-label={nameLabel}
          onTextChange={text => update("name", text)}
        />
        <Input
          value={description}
          placeholder={descriptionLabel}
          aria-label={descriptionLabel}
          onTextChange={text => update("description", text)}
        />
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

/** What has been filled in is not lost without a question. */
export const openCreateChatForm =
  (isChannel: boolean): AppThunk =>
  dispatch => {
    const model = new FormModel<NewChatForm>({ name: "", description: "", isPublic: true, members: [] });
    modalsManager.open({
      component: CreateChatForm,
      props: { model, isChannel },
      push: "top",
      options: { fullscreen: false },
      onBeforeClose: (_isNested, proceed) => {
        if (!model.dirty || model.accepted) {
          proceed(true);
          return;
        }
        dispatch(
          openConfirmPopup({
            head: i18n(isChannel ? "card.cancel_channel_warn_title" : "card.cancel_chat_warn_title"),
            children: i18n("card.cancel_chat_warn_message"),
            confirmText: i18n("card.cancel"),
            cancelText: i18n("card.dont_cancel"),
            onConfirm: () => proceed(true),
          }),
        );
      },
    });
  };
