/*
 * Mounts the caption composer over a real store, types into it and unmounts it, to check what this
 * leaves in the chat's compose state. Unsent words are kept while upload mode ends; after a clear,
 * nothing is written back.
 */
import { Provider } from "react-redux";
import { expect, test } from "vitest";
import { userEvent } from "vitest/browser";
import { createAppStore } from "#www/state/create-app-store.ts";
import { composeActions } from "#www/state/slices/compose.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { UploadCompose } from "./upload-compose.tsx";

const chatId = "a";

/**
 * Puts "hello" in the store and types " there" after it, so the result shows both the stored and
 * the typed part. Calling `close` renders null, which unmounts the composer.
 */
async function writeCaption() {
  const store = createAppStore();
  store.dispatch(composeActions.update({ chatId, text: "hello", uploadMode: true }));
  const { host, render } = mount(
    <Provider store={store}>
      <UploadCompose chatId={chatId} onSelectFiles={() => {}} onSubmit={() => {}} />
    </Provider>,
  );
  await userEvent.type(host.querySelector("textarea") ?? expect.fail("there is no field"), " there");
  return { store, close: () => render(null), getCompose: () => store.getState().compose.get(chatId) };
}

test("what was written beside files that are not sent after all goes back to the chat's composer", async () => {
  const { close, getCompose } = await writeCaption();
  const before = getCompose()?.clearToken;
  close();
  expect(getCompose()).toMatchObject({ text: "hello there", uploadMode: false });
  // Compared by identity, since a new token may look just like the old one.
  expect(getCompose()?.clearToken).not.toBe(before);
});

test("what was sent with files does not come back as a draft", async () => {
  const { store, close, getCompose } = await writeCaption();
  store.dispatch(composeActions.clear({ chatId, restorePrevState: false }));
  close();
  expect(getCompose()?.text).toBe("");
});
