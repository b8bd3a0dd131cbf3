/*
 * Checks in a real browser that the group form can be filled in without the mouse once the name
 * has focus. The people search is stubbed to return one person, and the form is mounted with the
 * store and query client that its hooks need.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { friend, me } from "#www/state/test-support/records.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { FormModel } from "#www/uikit/services/forms/form-model.ts";
import { queryClient } from "#www/uikit/services/queries/query-client.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { CreateChatForm, type NewChatForm } from "./create-chat-form.tsx";

test("a group is named and its people are chosen by keyboard alone", async () => {
  // The stub has to be in place before mounting, since the picker may search as soon as it
  // appears.
  vi.spyOn(registryApi, "suggest").mockResolvedValue({ users: [{ guid: friend, display_name: "Ann", version: 1 }] });
  const store = createAppStore({ authId: me });
  // Code that calls `getAppStore` gets the same store as the components below the Provider.
  setAppStore(store);
  const model = new FormModel<NewChatForm>({ name: "", description: "", isPublic: true, members: [] });
  mount(
    <Provider store={store}>
      <QueryClientProvider client={queryClient}>
        <CreateChatForm model={model} isChannel={false} />
      </QueryClientProvider>
    </Provider>,
  );
  // Waiting for the row matters: ArrowDown would have nowhere to go in a list still empty.
  const person = page.getByRole("checkbox", { name: "Ann" });
  await expect.element(person).toBeVisible();
  await userEvent.click(page.getByRole("textbox", { name: "Name" }));
  // Three Tabs lead from the name past the description and into the list; ArrowDown goes to Ann's
  // row and the final space ticks it.
  await userEvent.keyboard("Readers{Tab}{Tab}{Tab}{ArrowDown} ");
  await expect.element(person).toBeChecked();
  // One Tab leaves the list for the button, which shows that the rows form a single tab stop.
  await userEvent.keyboard("{Tab}");
  await expect.element(page.getByRole("button", { name: "Create chat" })).toHaveFocus();
});
