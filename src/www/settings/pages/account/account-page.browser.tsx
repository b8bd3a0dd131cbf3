/*
 * Mounts the account page over a store of its own and checks what it offers to a person with an
 * account and to one without. The helper stores a single user, makes them the current one and
 * mounts the page, while the registration status it is given sets the two cases apart.
 */
import { Provider } from "react-redux";
import { expect, test } from "vitest";
import type { UserOrganization } from "#www/chats/model/user-record.ts";
import { setGlobalParam } from "#www/foundations/page/global-params.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { authIdActions } from "#www/state/slices/auth-id.ts";
import { usersActions } from "#www/state/slices/users.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { AccountPage } from "./account-page.tsx";

const workspace = (organization_id: number, organization_name: string, disabled = false): UserOrganization => ({
  organization_id,
  organization_name,
  disabled,
  is_guest: false,
  public: false,
});

function showAccount(registration_status: "U" | "L") {
  const store = createAppStore();
  setAppStore(store);
  // Keyed by organization id. Only 9 is disabled, which the first test relies on.
  const organizations = { 7: workspace(7, "Joinery"), 8: workspace(8, "Library"), 9: workspace(9, "Closed", true) };
  store.dispatch(
    usersActions.updateUsers({ users: [{ guid: "anna", display_name: "Anna", registration_status, organizations }] }),
  );
  // Must be the guid of the user stored above.
  store.dispatch(authIdActions.set("anna"));
  const { host } = mount(
    <Provider store={store}>
      <AccountPage />
    </Provider>,
  );
  return { store, host };
}

test("a person goes from one workspace to another, but not to a closed one", () => {
  setGlobalParam("staticFlags", { base: { enableWorkplace: "1" }, runtime: {} });
  const { store, host } = showAccount("U");
  const radio = (id: number) => host.querySelector<HTMLInputElement>(`input[value="${id}"]`);
  // A missing radio would pass unnoticed here, but the checks below would then fail on undefined.
  radio(8)?.click();
  expect(store.getState().currentOrgId).toBe(8);
  expect(radio(8)?.checked).toBe(true);
  expect(radio(9)?.disabled).toBe(true);
});

test("who has no account is asked to log in, and sees nothing else", () => {
  const { host } = showAccount("L");
  // Comparing the whole list also rules out other buttons, such as those for editing and logging
  // out.
  expect([...host.querySelectorAll("button")].map(({ textContent }) => textContent)).toEqual(["Log in"]);
  expect(host.querySelector("section")).toBeNull();
});
