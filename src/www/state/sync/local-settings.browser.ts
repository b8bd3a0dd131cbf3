/*
 * Plays two windows as two stores over one `localStorage`: the first saves a look for one user,
 * the second restores it and then loads another user.
 */
import { afterEach, expect, test } from "vitest";
import { createAppStore } from "#www/state/create-app-store.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { loadLocalSettings, restoreLook, updateLocalSettings } from "./local-settings.ts";

afterEach(() => localStorage.clear());

test("a window begins in the look that its user chose, and another user does not inherit it", async () => {
  const first = createAppStore();
  first.dispatch(authIdActions.set("anna"));
  first.dispatch(loadLocalSettings({ guid: "anna", version: 1 }));
  await first.dispatch(updateLocalSettings({ theme: "dark", fontScaleFactor: 1.5 }));

  const next = createAppStore();
  const look = () => [next.getState().localSettings.theme, next.getState().localSettings.fontScaleFactor];
  next.dispatch(restoreLook());
  expect(look()).toEqual(["dark", 1.5]);
  // Nothing is stored for "boris", so the default look has to replace what `restoreLook` brought:
  // no theme and a factor of 1.
  next.dispatch(loadLocalSettings({ guid: "boris", version: 1 }));
  expect(look()).toEqual([undefined, 1]);
});
