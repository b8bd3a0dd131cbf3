/*
 * Checks that an account without a phone is held back, and how: by the linking dialog, by a toast,
 * or not at all when discovery is off. Dialog and toast are replaced by mocks, so the tests count
 * calls and draw nothing.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { me } from "#www/state/test-support/records.ts";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { ensurePhoneConfirmWithPhoneLink, requirePhoneForAction } from "./phone-gates.ts";

/**
 * Mock factories are lifted above the imports, so what they use has to be created by vi.hoisted.
 */
const flags = vi.hoisted(() => ({ discovery: true }));
vi.mock("#www/foundations/flags/static-flags.ts", async original => ({
  ...(await original<object>()),
  // Reads the flag at each call, which lets a test switch it after the modules are loaded.
  isPhoneDiscoveryEnabled: () => flags.discovery,
}));

vi.mock("#www/uikit/services/modals/modals-manager.ts", () => ({ modalsManager: { open: vi.fn() } }));
vi.mock("./phone-link-modal.tsx", () => ({ PhoneLinkModal: () => null }));

const open = vi.mocked(modalsManager.open);
const show = vi.spyOn(toastService, "show").mockReturnValue(undefined as never);
const [action, onFailure] = [vi.fn(), vi.fn()];

/**
 * Each call also makes its store the app-wide one, replacing that of the call before.
 */
function storeOf(registration_status: "L" | "Lu" | "U") {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  store.dispatch(usersActions.updateUsers({ user: { guid: me, version: 1, registration_status } }));
  return store;
}

beforeEach(() => {
  // The mocks are shared by all tests, so their counts have to start from zero each time.
  vi.clearAllMocks();
});

test.each([
  ["completeRegistration", true, [0, 1, 0, 1]],
  ["toast", true, [0, 0, 1, 1]],
  ["toast", false, [1, 0, 0, 0]],
] as const)("an account without a phone, asked by %s with discovery %s", (failureMode, discovery, calls) => {
  flags.discovery = discovery;
  storeOf("Lu").dispatch(requirePhoneForAction(action, { failureMode, toastText: "Link it", onFailure }));
  // The counts stand in the order action, dialog, toast, failure: [0, 0, 1, 1] means a toast and
  // one failure, with the action not run.
  expect([action, open, show, onFailure].map(({ mock }) => mock.calls.length)).toEqual(calls);
});

test("a message of an account without a phone waits for it, that of a complete one goes", async () => {
  flags.discovery = true;
  const gate = { chatId: "g.0.one", onFailure };
  await storeOf("Lu").dispatch(ensurePhoneConfirmWithPhoneLink(action, gate));
  expect([action, open, onFailure].map(({ mock }) => mock.calls.length)).toEqual([0, 1, 1]);
  await storeOf("U").dispatch(ensurePhoneConfirmWithPhoneLink(action, gate));
  // The count covers both dispatches; as the first left it at 0, the one call comes from the "U"
  // account.
  expect(action).toHaveBeenCalledOnce();
});
