/*
 * Offers the ways to begin a conversation: two rows open the form for a group or a channel, and a
 * list of people below leads straight to a private chat. Choosing a person closes the wizard and
 * navigates by guid. Choosing a group or channel leaves the wizard open beneath the form, which
 * closes both once the chat has been created.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getUserDisplayName } from "#www/chats/model/user-names.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { PeopleList } from "#www/dialogs/people/people-list.tsx";
import { UserListItem } from "#www/shell/components/user-list-item/user-list-item.tsx";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { ListItem } from "#www/uikit/kit/list-item/list-item.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { openCreateChatForm } from "./create-chat-form.tsx";
import "./create-chat.css";

const block = appBlock("create-chat");

/** Where a conversation begins: with somebody, in a group or in a channel. */
export function CreateChatWizard() {
  // Closes the view that this wizard is shown in, whatever container that is.
  const { close } = useViewControls();
  // No chat is created here: navigation gets the person's guid instead of a chat id, so the wizard
  // need not know whether a conversation with them exists.
  const write = (guid: string) => {
    // The wizard goes first, so that it does not cover the chat being opened.
    close();
    navigateToChat({ guid, logParams: { source: "create_chat_wizard" } });
  };
  return (
    <ModalPanel title={i18n("chat.write_message")} testTag="create-chat-wizard">
      <div className={block()}>
        <div>
          <ListItem
            iconId="chat-group-outline"
            text={i18n("chat.create_group")}
            ARIARole="button"
            ARIAHasPopup="dialog"
            testTag="create-group-chat-btn"
            onClick={() => openCreateChatForm(false)}
          />
          <ListItem
            iconId="newspaper-outline"
            text={i18n("chat.create_channel")}
            ARIARole="button"
            ARIAHasPopup="dialog"
            testTag="create-channel-btn"
            onClick={() => openCreateChatForm(true)}
          />
        </div>
        <PeopleList
          label={i18n("common.users")}
          renderPerson={user => (
            <UserListItem
              key={user.guid}
              guid={user.guid}
              name={getUserDisplayName(user)}
              onClick={() => write(user.guid)}
            />
          )}
        />
      </div>
    </ModalPanel>
  );
}
