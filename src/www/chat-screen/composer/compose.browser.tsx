import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { createAppStore } from "#www/state/create-app-store.ts";
import { mount } from "#www/uikit/testing/mount.ts";
import { Compose } from "./compose.tsx";

const stored = { text: "hello", mentions: [], historyId: "0", clearToken: undefined, disabled: false };

test("words for which Enter is pressed twice, while it is asked whether they may go, are sent once", async () => {
  const allowed: (() => void)[] = [];
  const onSubmit = vi.fn();
  const { host } = mount(
    <Provider store={createAppStore()}>
      <Compose
        chatId="a"
        stored={stored}
        submitByEnter
        allowedEmpty={false}
        rateLimit={{ waitForMs: 0, startTimestamp: 0 }}
        onChange={() => {}}
        onSave={() => {}}
        onTyping={() => {}}
        onSubmit={onSubmit}
        ensureCanSendMessage={onAllowed => allowed.push(onAllowed)}
        fetchSuggestions={async () => []}
        onEmojiChoose={() => {}}
        inlineSuggestions={[]}
        onResetInlineSuggestions={() => {}}
        onSubmitInlineSuggest={() => {}}
      />
    </Provider>,
  );
  await userEvent.type(host.querySelector("textarea") ?? expect.fail("there is no field"), "{Enter}{Enter}");
  expect(allowed).toHaveLength(2);
  for (const send of allowed) send();
  expect(onSubmit).toHaveBeenCalledOnce();
});
