import type { CancelToken } from "#shared/async/cancellation.ts";
import { chatFromUser } from "#www/chats/model/chat-from-user.ts";
import { makePrivateChatId } from "#www/chats/model/chat-id.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { getCurrentOrgId } from "#www/chats/selectors/chat-organizations.ts";
import { isChatLoaded } from "#www/chats/selectors/chat-selectors.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { chatsMetaActions } from "#www/state/slices/chats-meta.ts";
import { combineActions } from "#www/state/toolkit/actions.ts";
import type { AppThunk } from "#www/state/types.ts";
import { transport } from "#www/transport/proxy/transport.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";

/** A link that lets its reader write to a user once. */
export const resolveOneTimeToken =
  ({ token, cancelToken }: { token: string; cancelToken: CancelToken }): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const config = { cancelToken, waitOnlineTokenProvider: () => transport.waitUntilReady() };
    const { user } = await registryApi.resolveOneTimeUserToken(token, config);
    const { authId } = getState();
    const chatId = makePrivateChatId(authId, user.guid);
    if (isChatLoaded(getState(), chatId)) {
      navigateToChat({ chatId, redirect: true });
      return;
    }
    const chat = chatFromUser(user, authId, getCurrentOrgId(getState()));
    dispatch(
      combineActions(
        sharedActions.createPrivateChat({ chat, user }),
        chatsMetaActions.addOneTimeToken({ token, chatId }),
      ),
    );
  };
