/*
 * Mounts the settings navigator with a store and the popup root, and checks which moves ask before
 * an unsaved page is left. A stub page hands the navigation object to the test, which calls it
 * directly and answers the popup by clicking its buttons.
 */
import { Provider } from "react-redux";
import { expect, test } from "vitest";
import { PopupRoot } from "#www/shell/popups/popup-container.tsx";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { type SettingsNavigation, useSettingsNavigation } from "./settings-navigation-context.ts";
import { SettingsNavigator } from "./settings-navigator.tsx";

const unsaved = { title: "Leave?", subtitle: "Changes are lost", confirmLabel: "Leave", cancelLabel: "Stay" };

/**
 * Replaced at each render of `Page`, so after a move the test has to wait for the render before it
 * uses the new functions.
 */
let navigation: SettingsNavigation | undefined;
const Page = () => {
  navigation = useSettingsNavigation();
  return null;
};

test("a page with unsaved changes is left only when the user agrees, or when it has saved", async () => {
  const store = createAppStore();
  // The confirmation is dispatched through `getAppStore`, outside React, so the provider alone
  // would not be enough.
  setAppStore(store);
  mount(
    <Provider store={store}>
      <SettingsNavigator initialPageId="edit-folder" onClose={() => {}}>
        <Page />
      </SettingsNavigator>
      <PopupRoot />
    </Provider>,
  );
  const answer = async (label: string) => {
    const getButton = () =>
      [...document.querySelectorAll<HTMLElement>("[role=alertdialog] button")].find(
        ({ textContent }) => textContent === label,
      );
    // The popup may come and go with a delay. Waiting below until the button is gone keeps the
    // next answer from clicking the old popup.
    await expect.poll(() => getButton()).toBeDefined();
    getButton()?.click();
    await expect.poll(() => getButton()).toBeUndefined();
  };

  navigation?.setExitConfirm(unsaved);
  navigation?.openMenuPage("account");
  await answer("Stay");
  expect(navigation?.currentPageId).toBe("edit-folder");
  // Staying leaves the question in place, so the same move asks again.
  navigation?.openMenuPage("account");
  await answer("Leave");
  expect(navigation?.currentPageId).toBe("account");

  navigation?.openPage("edit-folder");
  await settle();
  navigation?.setExitConfirm(unsaved);
  // No subpage was left on the way here, so the history is empty and back ends at the parent
  // section, `folders`, not at `account`.
  navigation?.forceBack?.();
  await settle();
  expect(navigation?.currentPageId).toBe("folders");
});
