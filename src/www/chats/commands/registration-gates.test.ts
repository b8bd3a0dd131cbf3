/*
 * Tests who may write, who may react, and how requests for users are gathered. Each test signs in
 * with a registration status, which builds a new store, and runs a command against it. The ports
 * for the popup and the phone prompt are replaced by recorders, so most tests just compare the
 * recorded outcomes with the expected ones. The last test uses fake timers to look at the batching
 * of requestUsers.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import type { RegistrationStatus } from "#shared/protocol/wire-enums.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { type ConfirmPopup, setChatsPorts } from "#www/chats/ports.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import type { AppStore } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { ensureCanReact, ensurePhoneConfirm } from "./registration-gates.ts";
import { requestUsers } from "./user-commands.ts";

// Vitest hoists this above the imports, so the modules loaded here see a fixed location at the
// root.
vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

/**
 * The gate takes the partner's guid out of this id; the sign-in test below expects it to be
 * friend.
 */
const privateId = "friend_me";
let store: AppStore;
/**
 * Outcomes in the order they happen. Comparing the whole list also catches an action that runs in
 * addition to a prompt.
 */
let shown: string[] = [];
let popup: ConfirmPopup | undefined;
/**
 * Makes a callback that records its label, used both for the guarded action and for the phone
 * prompt.
 */
const note = (what: string) => () => void shown.push(what);

/**
 * The status is part of the first history update, so the store has to be built anew for each
 * status. The group also gets one message, which the reaction tests need.
 */
function signIn(registration_status: RegistrationStatus): void {
  store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(
    sharedActions.updateHistory({
      authId: me,
      user: { guid: me, registration_status, version: 1 },
      chats: [makeChat(), makeChat(privateId), makeChat("g.3.exempt")],
      histories: [makeHistory(groupId, [makeMessage(1)])],
    }),
  );
}

beforeEach(() => {
  shown = [];
  popup = undefined;
  setChatsPorts({
    // The popup is kept so that a test can confirm it by hand; opening it alone does not sign in.
    openConfirmPopup: opened => () => {
      popup = opened;
      shown.push("sign in");
    },
    openPhoneConfirm: () => note("confirm phone"),
  });
});

describe("writing", () => {
  // Sets what the registry answers about the partner. The gate asks for that only in private
  // chats, so in the group rows it has no effect.
  const partner = (user: Partial<UserRecord> | undefined) =>
    vi.spyOn(registryApi, "getUser").mockResolvedValue(user && { guid: friend, version: 1, ...user });

  // The columns are status, chat, partner fields and outcome. The last two rows differ only in
  // is_robot, so they show that the partner lookup decides between the prompt and the action.
  it.each<[RegistrationStatus, string | undefined, Partial<UserRecord>, string]>([
    ["U", groupId, {}, "written"],
    ["U", undefined, {}, "written"],
    ["Lu", groupId, {}, "confirm phone"],
    ["Lu", "g.3.exempt", {}, "written"],
    ["L", groupId, {}, "sign in"],
    ["L", privateId, {}, "sign in"],
    ["L", privateId, { is_robot: true }, "written"],
  ])("as %s in %s, to %j: %s", async (status, chatId, user, outcome) => {
    signIn(status);
    partner(user);
    await store.dispatch(ensurePhoneConfirm(note("written"), { chatId }));
    expect(shown).toEqual([outcome]);
  });

  it("takes the text along to the sign-in", async () => {
    signIn("L");
    partner({});
    // The draft has to be there before the gate runs, since the gate reads the text while it
    // builds the sign-in parameters.
    store.dispatch(composeActions.update({ chatId: privateId, text: "hello" }));
    await store.dispatch(ensurePhoneConfirm(note("written"), { chatId: privateId }));
    // Replaced only now, so that the check sees the confirmation, and mocked so that no real login
    // event goes out.
    const emit = vi.spyOn(appEmitter, "emit").mockReturnValue(true as never);
    popup?.onConfirm?.();
    expect(emit).toHaveBeenCalledWith("ipc", { type: "login", data: { guid: friend, cgiParams: { text: "hello" } } });
    emit.mockRestore();
  });

  it("leaves the way on to the caller who asks for that", async () => {
    signIn("L");
    // The refusal is answered with preventDefault, so neither the action nor the popup may be
    // recorded.
    await store.dispatch(ensurePhoneConfirm(note("written"), { chatId: groupId }, () => ({ preventDefault: true })));
    expect(shown).toEqual([]);
  });
});

// Lu can react in the same group where the table above has it confirm the phone before writing.
it.each<[RegistrationStatus, string]>([
  ["Lu", "reacted"],
  ["L", "sign in"],
])("reacting as %s: %s", (status, outcome) => {
  signIn(status);
  // The key has to name a message that signIn stored, since ensureCanReact does nothing for an
  // unknown one.
  store.dispatch(ensureCanReact({ chatId: groupId, timestamp: 1000 }, note("reacted")));
  expect(shown).toEqual([outcome]);
});

it("asks once for the last 100 users that came up within a moment", async () => {
  vi.useFakeTimers();
  signIn("U");
  const getUsers = vi.spyOn(registryApi, "getUsers").mockResolvedValue([{ guid: "user-149", version: 1 }]);
  const update = vi.spyOn(usersActions, "updateUsers");
  // Each id is passed twice, so the 100 requested ids also show that duplicates are dropped.
  for (let index = 0; index < 150; index++) store.dispatch(requestUsers([`user-${index}`, `user-${index}`]));
  await vi.runAllTimersAsync();
  expect(getUsers).toHaveBeenCalledOnce();
  const [guids = []] = getUsers.mock.calls[0] ?? [];
  // Of 150 users the first 50 fall away: 150 - 100 = 50, so the batch runs from user-50 to
  // user-149.
  expect([guids.length, guids[0], guids.at(-1)]).toEqual([100, "user-50", "user-149"]);
  expect(update).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
