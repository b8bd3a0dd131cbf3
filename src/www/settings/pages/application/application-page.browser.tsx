/*
 * Mounts the application page in a browser against fake host settings, and follows the autostart
 * switch through the first read, a write that succeeds and a write that fails.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { setHostSettings } from "#www/foundations/settings/host-settings.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { toastService } from "#www/uikit/services/toasts/toast-service.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { ApplicationPage } from "./application-page.tsx";

test("a switch shows what is stored, and goes back with a notice when the change was not kept", async () => {
  // The first write is kept and later ones are rejected, so the order of the two clicks below
  // matters.
  const setKeys = vi.fn().mockResolvedValueOnce(undefined).mockRejectedValue(new Error("Disk full"));
  setHostSettings({
    getKeys: async names => names.map(name => (name === "autostart" ? "enabled" : undefined)),
    setKeys,
  });
  const notice = vi.fn();
  toastService.onNewToast.addListener(notice);
  const { host } = mount(
    <Provider store={createAppStore()}>
      <ApplicationPage />
    </Provider>,
  );
  const getSwitch = () => host.querySelector<HTMLInputElement>("[name=autostart]");
  await expect.poll(() => getSwitch()?.checked).toBe(true);

  getSwitch()?.click();
  await expect.poll(() => getSwitch()?.checked).toBe(false);
  expect(setKeys).toHaveBeenCalledWith({ autostart: "disabled", autostartAsHidden: "disabled" });

  // The switch is off by now, so this click asks for on and the write fails. Waiting for the
  // notice first makes the last check look at the state after the failure.
  getSwitch()?.click();
  await expect.poll(() => notice).toHaveBeenCalledOnce();
  await expect.poll(() => getSwitch()?.checked).toBe(false);
});
