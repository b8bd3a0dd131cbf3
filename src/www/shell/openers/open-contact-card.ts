/*
 * Opens the card of a user or of a chat as a modal, if the screen for it is built. A private chat
 * is turned into its partner's user card, so openContactCard hands over to openUserCard there and
 * passes the same extras on.
 */
import { isPrivateChatId } from "#www/chats/model/chat-id.ts";
import { getChat } from "#www/chats/selectors/chat-selectors.ts";
import { getPartnerUser } from "#www/chats/selectors/partner-selectors.ts";
import { isPavonaContactCardEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import type { AppThunk } from "#www/state/types.ts";
import { type ModalRequest, modalsManager } from "#www/uikit/services/modals/modals-manager.ts";

/**
 * Component and props are left out, since the openers set them.
 */
type ModalExtras = Partial<Omit<ModalRequest, "component" | "props">>;

/** Who a user is; from a chat, also what the two share. */
export const openUserCard =
  ({ guid, sourceChatId }: { guid: string; sourceChatId?: string | undefined }, extras?: ModalExtras): AppThunk =>
  (_, getState) => {
    if (!isScreenBuilt("userInfo")) return;
    // Extras are spread last, so options given there replace the whole options object,
    // pavonaContactCard included. An unknown source chat leaves chatId undefined.
    modalsManager.open({
      component: getScreenComponent("userInfo"),
      props: { userId: guid, chatId: getChat(getState(), sourceChatId)?.chat_id },
      options: { pavonaContactCard: isPavonaContactCardEnabled(getState()) },
      ...extras,
    });
  };

/** What a chat is about; for the chat of two people, who the other is. */
export const openContactCard =
  ({ chatId }: { chatId: string }, extras?: ModalExtras): AppThunk =>
  (dispatch, getState) => {
    // A private chat does not fall through to chatInfo: if no partner is found, nothing opens.
    if (isPrivateChatId(chatId)) {
      const partner = getPartnerUser(getState(), chatId);
      if (partner) dispatch(openUserCard({ guid: partner.guid, sourceChatId: chatId }, extras));
      return;
    }
    if (!isScreenBuilt("chatInfo")) return;
    modalsManager.open({
      component: getScreenComponent("chatInfo"),
      props: { chatId },
      options: { pavonaContactCard: isPavonaContactCardEnabled(getState()) },
      ...extras,
    });
  };
