import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { ChatAccessDeniedError, ChatNotFoundError } from "#www/chats/model/chat-access-errors.ts";
import { makeThreadId } from "#www/chats/model/chat-id.ts";
import { getChatBadge } from "#www/chats/selectors/conversation-selectors.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { liveAnnouncer } from "#www/foundations/a11y/live-announcer.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { asideActions } from "#www/state/slices/aside.ts";
import { bucketsActions } from "#www/state/slices/buckets.ts";
import { currentOrgIdActions } from "#www/state/slices/current-org-id.ts";
import { groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { closeAsideIfOverlaying } from "./aside-layers.ts";
import { deleteMessage } from "./change-message.ts";
import { openChatWithUser } from "./open-chat-with-user.ts";
import { reorderPinnedChat, toggleChatPin } from "./pin-chats.ts";
import { markChatSeen, markChatUnseen } from "./read-state.ts";
import { resolveChat } from "./resolve-chat.ts";

vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

let store: AppStore;

beforeEach(() => {
  vi.restoreAllMocks();
  vi.spyOn(liveAnnouncer, "add").mockReturnValue();
  testConnection.start();
  store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(
    sharedActions.updateHistory({
      authId: me,
      user: { guid: me, registration_status: "U", version: 1 },
      chats: [makeChat()],
      histories: [makeHistory(groupId, [makeMessage(1), makeMessage(2), makeMessage(3)], 1)],
    }),
  );
});

afterEach(testConnection.end);

describe("pinned chats", () => {
  const getPins = () => store.getState().buckets.pinned_chats?.data.pinned_chats;
  const setBucket = () => vi.spyOn(registryApi, "setBucket");
  const answer = (ids: string[], version: number) => ({
    buckets: [{ bucket_name: "pinned_chats", bucket_value: { pinned_chats: ids }, version }],
  });

  beforeEach(() => {
    store.dispatch(bucketsActions.update(answer(["a", "b", "c"], 1).buckets));
  });

  it("show the change at once, and take in what another device pinned meanwhile", async () => {
    setBucket().mockImplementation(async (_name, _value, _version, options) => {
      expect(getPins()).toEqual(["new", "a", "b", "c"]);
      const rebased = options?.rebase?.({ pinned_chats: ["other", "a"] });
      return { buckets: [{ bucket_name: "pinned_chats", bucket_value: rebased, version: 3 }] };
    });
    await store.dispatch(toggleChatPin("new"));
    expect(getPins()).toEqual(["new", "other", "a"]);
  });

  it("go back to what they were when the backend refuses", async () => {
    const showError = vi.spyOn(toastService, "showError");
    setBucket().mockRejectedValue(new Error("no"));
    expect(await store.dispatch(reorderPinnedChat("c", "a"))).toBe(false);
    expect(getPins()).toEqual(["a", "b", "c"]);
    expect(showError).toHaveBeenCalledOnce();
  });

  it("are asked for before they are first written", async () => {
    store.dispatch(bucketsActions.delete("pinned_chats"));
    vi.spyOn(registryApi, "getBucket").mockResolvedValue(answer(["x", "y"], 5));
    const write = setBucket().mockResolvedValue(answer(["y", "x"], 6));
    await store.dispatch(reorderPinnedChat("y", "x"));
    expect(write.mock.calls[0]?.slice(1, 3)).toEqual([{ pinned_chats: ["y", "x"] }, 5]);
  });
});

it("a message that may not be deleted comes back, and the user is told", async () => {
  const showError = vi.spyOn(toastService, "showError");
  vi.spyOn(messengerApi, "deleteMessage").mockRejectedValue(new Error("no"));
  vi.spyOn(messengerApi, "requestMessage").mockResolvedValue(makeMessage(2));
  const isDeleted = () => store.getState().messages.chats.get(groupId)?.cache.get(2000)?.deleted;
  const deletion = store.dispatch(deleteMessage({ chatId: groupId, timestamp: 2000 }));
  expect(isDeleted()).toBe(true);
  await deletion;
  expect(isDeleted()).toBeFalsy();
  expect(showError).toHaveBeenCalledOnce();
});

it("a thread stays beside another chat where there is room for both", () => {
  store.dispatch(asideActions.open({ id: "thread" }));
  expect(store.dispatch(closeAsideIfOverlaying(980))).toBe(false);
  expect(store.dispatch(closeAsideIfOverlaying(979))).toBe(true);
  expect(store.getState().aside.layers).toEqual([]);
});

describe("the read position", () => {
  it("goes back before the last message also where none is loaded", () => {
    vi.spyOn(messengerApi, "sendSeenMarker").mockResolvedValue();
    const unopened = { ...makeHistory("g.0.two", [], 3), last_seqno: 3, last_timestamp: 3000 };
    store.dispatch(sharedActions.updateHistory({ authId: me, chats: [makeChat("g.0.two")], histories: [unopened] }));
    store.dispatch(markChatUnseen("g.0.two"));
    expect(getChatBadge(store.getState(), "g.0.two")).toBe(1);
  });

  it("goes back to any message and forward again, and an older marker does not undo that", async () => {
    const send = vi.spyOn(messengerApi, "sendSeenMarker").mockResolvedValue();
    const settle = () => new Promise(resolve => setTimeout(resolve));
    store.dispatch(markChatSeen(groupId));
    expect(getChatBadge(store.getState(), groupId)).toBe(0);
    store.dispatch(markChatUnseen(groupId, 2000));
    expect(getChatBadge(store.getState(), groupId)).toBe(2);
    await settle();
    expect(send).toHaveBeenLastCalledWith(groupId, { timestamp: 1000, seqno: 1, version: 2 });
    store.dispatch(
      sharedActions.updateSeenMarker({
        chat_id: groupId,
        last_seen_by_me_seqno: 3,
        last_seen_by_me_timestamp: 3000,
        last_seen_by_me_version: 1,
      }),
    );
    expect(getChatBadge(store.getState(), groupId)).toBe(2);
  });
});

describe("a chat that a link names", () => {
  const notFound = () =>
    vi.spyOn(messengerApi, "getChatWithHistory").mockResolvedValue({ chats: [], histories: [], users: [] } as never);

  it("is a new private chat for a person to whom nothing was written yet", async () => {
    notFound();
    vi.spyOn(registryApi, "getUser").mockResolvedValue({ guid: "zoe", display_name: "Zoe", version: 1 });
    await store.dispatch(resolveChat({ guid: "zoe" }));
    expect(store.getState().chats.get("me_zoe")).toMatchObject({ name: "Zoe", version: -1, private: true });
  });

  it("stays closed to guests who do not know the person", async () => {
    notFound();
    const organizations = { 1: { organization_id: 1, is_guest: true, disabled: false, public: false } };
    store.dispatch(sharedActions.updateHistory({ user: { guid: me, version: 2, organizations } }));
    store.dispatch(currentOrgIdActions.set(1));
    await expect(store.dispatch(openChatWithUser({ guid: "zoe" }))).rejects.toBeInstanceOf(ChatNotFoundError);
  });

  it("is no thread of a chat that the user may not read", async () => {
    notFound();
    const threadId = makeThreadId({ chatId: groupId, timestamp: 2000 });
    await expect(store.dispatch(resolveChat({ chatId: threadId }))).rejects.toBeInstanceOf(ChatAccessDeniedError);
  });
});
