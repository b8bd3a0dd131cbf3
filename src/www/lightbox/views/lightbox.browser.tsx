/*
 * Runs the lightbox in a real browser with a real store and goes through it by keys: open, step,
 * zoom, zoom back and close. Only the request for further media is replaced. Focus is checked at
 * both ends, since it must enter the dialog and return to the button that had it.
 */
import { QueryClientProvider } from "@tanstack/react-query";
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import { openMessageLightbox } from "#www/chats/commands/lightbox.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { makeMessage, me } from "#www/state/test-support/records.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { HotkeyScopesProvider } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { queryClient } from "#www/uikit/services/queries/query-client.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { LightboxContainer } from "./lightbox-container.tsx";

/**
 * Drawn from the address itself, so no server is needed and the size is known.
 */
const drawing = "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' width='800' height='400'/>";
/**
 * The name serves as id too, which keeps the two pictures apart, and it is what the dialog and the
 * image are labelled with.
 */
const picture = (name: string) => ({
  width: 800,
  height: 400,
  preview_url: drawing,
  file_info: { id: name, name, size: 1, source: FileSource.STOVRA },
});

test("pictures are walked, zoomed and left by keys alone, and the focus is back where it was", async () => {
  // An empty answer without earlier pages leaves the gallery at the two pictures of the message.
  vi.spyOn(registryApi, "getMediaMessages").mockResolvedValue({
    info: { has_prev: false },
    messages: [],
    metadata: [],
  });
  const store = createAppStore({ authId: me });
  setAppStore(store);
  const message = makeMessage(1, { data: { gallery: { items: [picture("plan"), picture("lamp")] } } });
  mount(
    <Provider store={store}>
      <QueryClientProvider client={queryClient}>
        <HotkeyScopesProvider>
          <button type="button">Picture</button>
          <LightboxContainer />
        </HotkeyScopesProvider>
      </QueryClientProvider>
    </Provider>,
  );
  const opener = page.getByRole("button", { name: "Picture" });
  // Has to come before the opening, as this is the focus to be restored.
  opener.element().focus();
  store.dispatch(openMessageLightbox({ message }));
  await expect.element(page.getByRole("dialog", { name: "plan" })).toHaveFocus();

  // The second press finds no further picture and must leave the lamp in place.
  await userEvent.keyboard("{ArrowRight}{ArrowRight}");
  const lamp = page.getByRole("img", { name: "lamp" });
  await expect.element(lamp).toBeVisible();
  const { width } = lamp.element().getBoundingClientRect();
  await userEvent.keyboard("=");
  // One key press adds 0.5 to the scale of 1; polled because the new size comes with a later
  // render.
  await expect.poll(() => lamp.element().getBoundingClientRect().width / width).toBeCloseTo(1.5);
  // The bar is hidden while zoomed, and a search by role passes over hidden elements.
  await expect.element(page.getByRole("button", { name: "Forward" })).not.toBeInTheDocument();
  await userEvent.keyboard("0");
  await expect.element(page.getByRole("button", { name: "Forward" })).toBeInTheDocument();

  await userEvent.keyboard("{Escape}");
  await expect.element(page.getByRole("dialog")).not.toBeInTheDocument();
  await expect.element(opener).toHaveFocus();
});
