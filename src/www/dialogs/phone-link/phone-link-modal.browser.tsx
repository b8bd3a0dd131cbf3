/*
 * Plays a user's way through the modal in a real browser: click the button, leave, and come back,
 * where coming back is a focus event on the window. The account request is spied on, so the first
 * return finds a user without a phone and the modal stays, while the second finds a phone_id and
 * the modal closes.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { page } from "vitest/browser";
import { phoneDiscoveryService } from "#www/chats/phone/phone-discovery-service.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { me } from "#www/state/test-support/records.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { ViewControlsProvider } from "#www/uikit/contexts/view-controls.tsx";
import { mount } from "#www/uikit/testing/mount.ts";
import { PhoneLinkModal } from "./phone-link-modal.tsx";

test("whoever comes back from the account service with a phone is let go, others may try again", async () => {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  const user = { guid: me, version: 1 };
  const request = vi.spyOn(registryApi, "requestUser").mockResolvedValueOnce({ user } as never);
  vi.spyOn(phoneDiscoveryService, "getDiscoveryStatus").mockResolvedValue({ status: "bound_to_current" } as never);
  const close = vi.fn();
  mount(
    <Provider store={store}>
      <ViewControlsProvider close={close}>
        <PhoneLinkModal />
      </ViewControlsProvider>
    </Provider>,
  );
  const comeBack = () => window.dispatchEvent(new Event("focus"));
  comeBack();
  // Before the click no account page was opened, so a focus means nothing yet.
  expect(request).not.toHaveBeenCalled();
  await page.getByRole("button", { name: "Link phone number" }).click();
  comeBack();
  // Waits for the first answer to settle, or the next check would pass before anything could have
  // called close.
  await expect.poll(() => request.mock.settledResults.length).toBe(1);
  expect(close).not.toHaveBeenCalled();
  request.mockResolvedValueOnce({ user: { ...user, phone_id: "1" } } as never);
  comeBack();
  await expect.poll(() => close.mock.calls.length).toBe(1);
});
