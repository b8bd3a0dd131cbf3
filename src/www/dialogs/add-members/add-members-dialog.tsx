/*
 * Lets the user pick people and adds them to a chat, behind a phone confirmation step. The
 * picker's choice lives in the dialog's own state, while the progress of the request comes from
 * the store. The chat id alone decides between the wording and role for a channel and those for a
 * group.
 */
import { useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { addChatMembers } from "#www/chats/commands/chat-members.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { PeoplePicker } from "#www/dialogs/people/people-picker.tsx";
import { useChatMembers } from "#www/dialogs/people/use-chat-members.ts";
import { ensurePhoneConfirmWithPhoneLink } from "#www/dialogs/phone-link/phone-gates.ts";
import { useAppDispatch, useAppSelector } from "#www/state/store-hooks.ts";
import type { AppThunk } from "#www/state/types.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import "./add-members-dialog.css";

/** Asks who else is to belong to a group or channel. */
function AddMembersDialog({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  // The same dialog can lie on top of another view or stand alone. Where there is a view to go
  // back to, back is handed to addChatMembers, otherwise close.
  const { canBack, back, close } = useViewControls();
  // Their ids go to the picker as without, so that present members are not offered again.
  const { members } = useChatMembers(chatId);
  // The status belongs to the store and not to this dialog, and it puts the button into its
  // loading state.
  const isAdding = useAppSelector(state => state.ui.requestStatus.addMembers === "pending");
  const [chosen, setChosen] = useState<readonly UserRecord[]>([]);
  const isChannel = isChannelId(chatId);
  const role = isChannel ? "subscriber" : "member";
  return (
    <ModalPanel title={i18n(isChannel ? "channel.add_subscribers" : "chat.add_members")} testTag="add-members">
      <div className={appBlock("add-members")()}>
        <PeoplePicker chosen={chosen} onChange={setChosen} without={members.map(({ guid }) => guid)} />
        <Button
          primary
          expanded
          text={i18n("common.add")}
          disabled={chosen.length === 0}
          loading={isAdding}
          onClick={() => void dispatch(addChatMembers(chatId, { users: chosen, role }, canBack ? back : close))}
        />
      </div>
    </ModalPanel>
  );
}

/**
 * The modal is opened from the callback given to the phone check, so that check decides whether it
 * appears.
 */
export const openAddMembersDialog = (chatId: string, push?: "top"): AppThunk<Promise<void>> =>
  ensurePhoneConfirmWithPhoneLink(
    () =>
      modalsManager.open({
        component: AddMembersDialog,
        props: { chatId },
        push,
        options: { autofocus: true, fullscreen: false },
      }),
    { chatId, source: "web_messenger__add_members" },
  );
