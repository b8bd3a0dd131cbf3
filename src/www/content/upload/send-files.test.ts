import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { getLastMessage, getOwnMessageStatus } from "#www/chats/selectors/message-selectors.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { retryMessage, sendFiles } from "./send-files.ts";

vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

const upload = vi.spyOn(registryApi, "uploadFile");
const sendMessage = vi.spyOn(messengerApi, "sendMessage");

beforeEach(() => {
  vi.spyOn(liveAnnouncer, "add").mockReturnValue();
  testConnection.start();
});
afterEach(() => testConnection.end());

test("a file that did not reach the backend stays in the chat, and goes with the next try", async () => {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  const histories = [makeHistory(groupId, [makeMessage(1)])];
  const user = { guid: me, display_name: "Me", version: 1 };
  store.dispatch(sharedActions.updateHistory({ authId: me, user, chats: [makeChat()], histories }));
  const getShown = () => getLastMessage(store.getState(), groupId, true) ?? expect.fail("the message is gone");
  const getStatus = () => getOwnMessageStatus(store.getState(), getShown());

  upload.mockRejectedValueOnce(new Error("The disk is full"));
  const callback = vi.fn();
  const files = [new File(["plan"], "plan.txt")];
  store.dispatch(sendFiles({ chatId: groupId, galleries: [], files, text: "", meta: {}, callback }));
  await vi.waitFor(() => expect(getStatus()).toBe("failed"));
  expect(callback).toHaveBeenCalledExactlyOnceWith();
  expect(sendMessage).not.toHaveBeenCalled();

  upload.mockResolvedValueOnce({ file_id: "7" });
  sendMessage.mockResolvedValue({ messageInfo: { timestamp: Date.now() * 1000, seqno: 2 } });
  store.dispatch(retryMessage(getShown()));
  await vi.waitFor(() => expect(getStatus()).toBe("sent"));
  expect(sendMessage.mock.calls.map(([message]) => message.data?.file?.file_info.id)).toEqual(["7"]);
});
