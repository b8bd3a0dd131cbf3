/*
 * Creates private chats through the registry and puts the results into the store. Callers go
 * through the one shared instance, whose create method hands out a promise that is already running
 * for the same guid, or starts a request. A failure shows a toast and also rejects the promise.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { chatsMetaActions } from "#www/state/slices/chats-meta.ts";
import type { AppDispatch, GetState } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { isRegistryErrorCode, PrivacyBlockedChatCreationError } from "#www/transport/registry/registry-error.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";

interface CreatedChat {
  user: UserRecord;
  chat: ChatRecord;
}

const invalidTokenCode = "invalid_one_time_user_token";

/** Makes private chats on the backend, each one once however many ask for it at a time. */
class PrivateChatCreation {
  /**
   * Keyed by the partner's guid; an entry lives only as long as its request.
   */
  readonly #running = new Map<string, Promise<CreatedChat>>();

  create(guid: string, dispatch: AppDispatch, getState: GetState, extra?: object): Promise<CreatedChat> {
    // A later caller joins the running request, so the extra data sent is that of the first
    // caller.
    const running = this.#running.get(guid);
    if (running) {
      return running;
    }
    // The entry goes on success and failure alike, so a failed creation can be tried again. The
    // finally callback runs asynchronously, after the set below.
    const creation = this.#request(guid, dispatch, getState, extra).finally(() => this.#running.delete(guid));
    this.#running.set(guid, creation);
    return creation;
  }

  async #request(guid: string, dispatch: AppDispatch, getState: GetState, extra?: object): Promise<CreatedChat> {
    const { authId, chatsMeta } = getState();
    const chatId = makePrivateChatId(guid, authId);
    try {
      // The token that resolveOneTimeToken stored under this chat id goes along with the request.
      const created = await registryApi.createPrivateChat(guid, extra, chatsMeta.chatIdToOneTimeToken.get(chatId));
      dispatch(sharedActions.createPrivateChat(created));
      return created;
    } catch (error) {
      if (isRegistryErrorCode(error, invalidTokenCode)) {
        dispatch(chatsMetaActions.invalidateOneTimeToken({ chatId }));
      }
      // This error brings a text of its own.
      toastService.showError(error, PrivacyBlockedChatCreationError.is(error) ? undefined : i18n("error.create_chat"));
      // Passed on after the toast, so callers still have to handle the rejection but need not show
      // it again.
      throw error;
    }
  }
}

export const privateChatCreation = new PrivateChatCreation();
