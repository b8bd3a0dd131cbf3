/*
 * Runs the sending of files against a real store, with the backend calls replaced by spies and the
 * connection under the test's control. Each test dispatches a command, waits for the status of the
 * last message to change, and then checks what reached the backend. The spies live for the whole
 * module, so they are reset before each test, and the store is built anew.
 */
import type { AxiosProgressEvent } from "axios";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import { shareWithMessage } from "#www/chats/commands/compose-commands.ts";
import { submitCompose } from "#www/chats/commands/submit-compose.ts";
import { DiskInsufficientStorageError, diskInsufficientStorageCode } from "#www/chats/model/disk-errors.ts";
import { setChatsPorts } from "#www/chats/ports.ts";
import { getLastMessage, getOwnMessageStatus } from "#www/chats/selectors/message-selectors.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { setStatePorts } from "#www/state/ports.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { ComposeMode, composeActions } from "#www/state/slices/compose.ts";
import { flagsActions } from "#www/state/slices/flags.ts";
import { messagesActions } from "#www/state/slices/messages.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { releaseFiles, retryMessage, sendFiles } from "./send-files.ts";
import { uploads } from "./uploads.ts";

vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

const upload = vi.spyOn(registryApi, "uploadFile");
const sendMessage = vi.spyOn(messengerApi, "sendMessage");

const user = { guid: me, display_name: "Me", version: 1 };
let store: AppStore;
/**
 * Reads the store afresh at each call, so a record needed after its message is removed has to be
 * saved first.
 */
const getShown = () => getLastMessage(store.getState(), groupId, true) ?? expect.fail("the message is gone");
const getStatus = () => getOwnMessageStatus(store.getState(), getShown());

beforeEach(() => {
  vi.spyOn(liveAnnouncer, "add").mockReturnValue();
  upload.mockReset();
  sendMessage.mockReset();
  // Chat commands such as submitCompose reach sendFiles through this port and do not import it.
  setChatsPorts({ sendFiles });
  testConnection.start();
  store = createAppStore({ authId: me });
  setAppStore(store);
  // One message is there from the start. Once a local message is removed, getShown falls back to
  // this one instead of failing.
  const histories = [makeHistory(groupId, [makeMessage(1)])];
  store.dispatch(sharedActions.updateHistory({ authId: me, user, chats: [makeChat()], histories }));
});
afterEach(() => testConnection.end());

test("a file that did not reach the backend stays in the chat, and goes with the next try", async () => {
  upload.mockRejectedValueOnce(new Error("The disk is full"));
  const callback = vi.fn();
  const files = [new File(["plan"], "plan.txt")];
  store.dispatch(sendFiles({ chatId: groupId, galleries: [], files, text: "", meta: {}, callback }));
  await vi.waitFor(() => expect(getStatus()).toBe("failed"));
  // The callback gets no error although the upload fails: it reports that the messages are shown,
  // and the failure appears in the status.
  expect(callback).toHaveBeenCalledExactlyOnceWith();
  expect(sendMessage).not.toHaveBeenCalled();

  upload.mockResolvedValueOnce({ file_id: "7" });
  sendMessage.mockResolvedValue({ messageInfo: { timestamp: Date.now() * 1000, seqno: 2 } });
  // The files still wait under the message id, so this try uploads again before it sends.
  store.dispatch(retryMessage(getShown()));
  await vi.waitFor(() => expect(getStatus()).toBe("sent"));
  // Comparing the whole list also proves that the message went out once, with the id from the
  // second upload.
  expect(sendMessage.mock.calls.map(([message]) => message.data?.file?.file_info.id)).toEqual(["7"]);
});

test("a picture of another chat is opened to this one and goes without being uploaded", async () => {
  const share = vi.spyOn(registryApi, "shareFile").mockResolvedValue({ file_id: "here" });
  sendMessage.mockResolvedValue({ messageInfo: { timestamp: Date.now() * 1000, seqno: 2 } });
  // The picture brings its own width and height, so nothing is decoded and createImageBitmap needs
  // no stub here.
  const image = { width: 4, height: 3, file_info: { id: "there", name: "a.png", size: 9, source: FileSource.STOVRA } };
  store.dispatch(shareWithMessage(groupId, { srcChatId: "elsewhere", image }));
  store.dispatch(composeActions.update({ chatId: groupId, text: "Look" }));
  store.dispatch(submitCompose(groupId));
  await vi.waitFor(() => expect(getStatus()).toBe("sent"));
  // Sharing takes the place of the upload: "there" is the id in the source chat, and "here" is
  // what the message must carry afterwards.
  expect(share).toHaveBeenCalledExactlyOnceWith({ chatId: groupId, shareChatId: "elsewhere", fileId: "there" });
  expect(upload).not.toHaveBeenCalled();
  expect(sendMessage.mock.calls[0]?.[0].data?.gallery).toMatchObject({
    text: "Look",
    items: [{ file_info: { id: "here" } }],
  });
  expect(store.getState().compose.get(groupId)).toMatchObject({ mode: ComposeMode.NEW, sharedAsset: undefined });
});

test("where the chat keeps its files on the user's disk they go there, and a full disk says so until there is room", async () => {
  // With this flag the local file infos get the disk as their source, which leads uploadFiles to
  // uploadToDisk.
  store.dispatch(flagsActions.applyExperiments({ enableDiskIntegration: "1" }));
  const findPlace = vi.spyOn(registryApi, "getDiskUploadUrl");
  findPlace.mockRejectedValueOnce(new DiskInsufficientStorageError("disk.failed_upload.title"));
  const files = [new File(["plan"], "plan.txt")];
  store.dispatch(sendFiles({ chatId: groupId, galleries: [], files, text: "", meta: {}, callback: vi.fn() }));
  await vi.waitFor(() => expect(getStatus()).toBe("failed"));
  expect(getShown().errorCode).toBe(diskInsufficientStorageCode);

  // The three answers follow the steps of a disk upload: a URL to write to, the location of the
  // written file, and the id the chat gives that location.
  findPlace.mockResolvedValueOnce({ files: [{ upload_url: "https://disk/1" }] });
  vi.spyOn(registryApi, "uploadFileToDisk").mockResolvedValueOnce("/1");
  const tellChat = vi.spyOn(registryApi, "createFileByLocation").mockResolvedValueOnce({ file_id: "disk/1" });
  sendMessage.mockResolvedValue({ messageInfo: { timestamp: Date.now() * 1000, seqno: 2 } });
  store.dispatch(retryMessage(getShown()));
  await vi.waitFor(() => expect(getStatus()).toBe("sent"));
  expect(tellChat.mock.calls[0]?.[0]).toEqual({ chatId: groupId, files: [{ location: "/1" }] });
  expect(sendMessage.mock.calls[0]?.[0].data?.file?.file_info).toMatchObject({ id: "disk/1", source: FileSource.DISK });
  // The new try sets the status without an error code, which clears the one from the full disk.
  expect(getShown().errorCode).toBeUndefined();
  expect(upload).not.toHaveBeenCalled();
});

test("a file on its way when the connection is lost goes when that is back", async () => {
  // The first upload never settles, so only the lost connection can end it. Later calls succeed.
  upload.mockReturnValueOnce(new Promise(() => {})).mockResolvedValue({ file_id: "7" });
  sendMessage.mockResolvedValue({ messageInfo: { timestamp: Date.now() * 1000, seqno: 2 } });
  const files = [new File(["plan"], "plan.txt")];
  store.dispatch(sendFiles({ chatId: groupId, galleries: [], files, text: "", meta: {}, callback: vi.fn() }));
  await vi.waitFor(() => expect(upload).toHaveBeenCalled());
  testConnection.drop();
  await vi.waitFor(() => expect(getStatus()).toBe("failed"));
  // No retry is dispatched here: the interrupted uploadAndSend waits for the connection and starts
  // again by itself.
  testConnection.open();
  await vi.waitFor(() => expect(getStatus()).toBe("sent"));
});

test("a file tells how far it has come, and is held back by a press", async () => {
  const signal = vi.fn();
  // Reports 3 bytes and then hangs until it is canceled. signal returns undefined, so the
  // rejection carries the original reason, which must still count as a cancellation.
  upload.mockImplementationOnce((_file, { onUploadProgress, cancelToken } = {}) => {
    onUploadProgress?.({ loaded: 3 } as AxiosProgressEvent);
    return new Promise((_, reject) => void cancelToken?.then(reason => reject(signal(reason) ?? reason)));
  });
  const files = [new File(["plan"], "plan.txt")];
  store.dispatch(sendFiles({ chatId: groupId, galleries: [], files, text: "", meta: {}, callback: vi.fn() }));
  await vi.waitFor(() => expect(upload).toHaveBeenCalled());
  const { messageId } = getShown();
  // The total is 4 because "plan" has four bytes.
  expect(uploads.get(messageId)).toMatchObject({ loaded: 3, total: 4 });
  uploads.get(messageId)?.cancel();
  await vi.waitFor(() => expect(uploads.get(messageId)).toBeUndefined());
  expect(signal).toHaveBeenCalledOnce();
  // Canceling removes the message as well, so the last one shown is now the one from the history.
  expect(getShown().messageId).not.toBe(messageId);
});

test("a picture that is withdrawn while it is on its way is not sent, and the page lets go of it", async () => {
  setStatePorts({ releaseFiles });
  // A local picture is decoded for its size before its message is shown; this stub answers with a
  // picture of 1 by 1.
  vi.stubGlobal("createImageBitmap", async () => ({ width: 1, height: 1, close() {} }));
  const revoke = vi.spyOn(URL, "revokeObjectURL");
  // The promise below puts its resolver here at once, so the test decides when the upload ends.
  let arrive = (_: { file_id: string }) => {};
  upload.mockReturnValueOnce(new Promise(resolve => (arrive = resolve)));
  const galleries = [[new File(["x"], "x.png", { type: "image/png" })]];
  store.dispatch(sendFiles({ chatId: groupId, galleries, files: [], text: "", meta: {}, callback: vi.fn() }));
  await vi.waitFor(() => expect(upload).toHaveBeenCalled());
  const picture = getShown();
  // The removal comes while the upload is pending and the answer after it, so the check just
  // before sending is what has to stop the message.
  store.dispatch(messagesActions.remove([picture]));
  arrive({ file_id: "8" });
  // The URL is let go 1000 ms after the removal, which is as long as waitFor waits by default,
  // hence the longer limit.
  await vi.waitFor(() => expect(revoke).toHaveBeenCalledWith(picture.data?.gallery?.items[0]?.preview_url), 3000);
  expect(sendMessage).not.toHaveBeenCalled();
  expect(getShown().messageId).not.toBe(picture.messageId);
});
