/*
 * Tries the composer in a real browser, with real keys, undo and clipboard. Each test mounts it
 * with harmless defaults, replaces the few props it is about, and then looks at the field and at
 * the calls the mocks received. The props stand in for the chat's commands, so no server is
 * needed.
 */
import { Provider } from "react-redux";
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { SuggestType } from "#www/foundations/suggest/suggest-type.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { HotkeyScopesProvider } from "#www/uikit/services/hotkeys/hotkey-scopes.tsx";
import { mount } from "#www/uikit/testing/mount.ts";
import { Compose, type ComposeProps } from "./compose.tsx";

const anna = { guid: "id-anna", display_name: "Anna Berg", version: 1 };

/**
 * The given props are spread last and so win over the defaults: the text "hello", Enter that
 * sends, and a permission granted at once.
 */
function mountComposer(props: Partial<ComposeProps> = {}) {
  const { host } = mount(
    <Provider store={createAppStore()}>
      <HotkeyScopesProvider>
        <Compose
          chatId="a"
          stored={{ text: "hello", mentions: [], historyId: "0", clearToken: undefined, disabled: false }}
          submitByEnter
          allowedEmpty={false}
          rateLimit={{ waitForMs: 0, startTimestamp: 0 }}
          onChange={() => {}}
          onSave={() => {}}
          onTyping={() => {}}
          onSubmit={() => {}}
          ensureCanSendMessage={onAllowed => onAllowed()}
          fetchSuggestions={async () => []}
          onEmojiChoose={() => {}}
          inlineSuggestions={[]}
          onResetInlineSuggestions={() => {}}
          onSubmitInlineSuggest={() => {}}
          {...props}
        />
      </HotkeyScopesProvider>
    </Provider>,
  );
  // The fail throws, so the tests get a field that cannot be null.
  return { host, field: host.querySelector("textarea") ?? expect.fail("there is no field") };
}

test("words for which Enter is pressed twice, while it is asked whether they may go, are sent once", async () => {
  // Collects the permissions without granting them, which leaves both presses of Enter waiting at
  // the same time.
  const allowed: (() => void)[] = [];
  const onSubmit = vi.fn();
  const { field } = mountComposer({ onSubmit, ensureCanSendMessage: onAllowed => allowed.push(onAllowed) });
  await userEvent.type(field, "{Enter}{Enter}");
  expect(allowed).toHaveLength(2);
  // The first permission belongs to an attempt that the second has replaced, so it sends nothing;
  // the second sends.
  for (const send of allowed) send();
  expect(onSubmit).toHaveBeenCalledOnce();
});

test("somebody who was mentioned is still mentioned after undo and redo, and after the words were moved", async () => {
  const onChange = vi.fn<ComposeProps["onChange"]>();
  const item = { type: SuggestType.MENTION, key: anna.guid, title: anna.display_name, user: anna };
  const { host, field } = mountComposer({ onChange, fetchSuggestions: async () => [item] });
  // Reads where the mentions start from the latest call of onChange, the one place where they are
  // visible from outside.
  const getMentioned = () => onChange.mock.lastCall?.[0]?.mentions.map(({ startOffset }) => startOffset);

  await userEvent.type(field, " @an");
  // Suggestions come asynchronously. Enter pressed before the list is there would send the message
  // instead of choosing Anna.
  await expect.poll(() => host.querySelector("[role=option]")).not.toBeNull();
  await userEvent.keyboard("{Enter}");
  expect(field.value).toBe("hello @Anna Berg ");
  await userEvent.keyboard("{Control>}z{/Control}");
  // Undo takes the name out of the text, and its mention has to go with it.
  expect(getMentioned()).toEqual([]);
  await userEvent.keyboard("{Control>}{Shift>}z{/Shift}{/Control}");
  // "hello " has 6 characters, so the mention that redo brings back starts at 6.
  expect(getMentioned()).toEqual([6]);
  // Selects and cuts everything; the next line writes other words first and pastes the old ones
  // behind them.
  await userEvent.keyboard("{Control>}ax{/Control}");
  await userEvent.keyboard("Well, {Control>}v{/Control}");
  expect(field.value).toBe("Well, hello @Anna Berg ");
  // "Well, " puts 6 more characters in front, so the start moves from 6 to 12.
  expect(getMentioned()).toEqual([12]);
});

test("Enter sends what is written, not what a bot offers, until somebody walks into the offers", async () => {
  const [onSubmit, onSubmitInlineSuggest] = [vi.fn(), vi.fn()];
  const offers = ["I need a key", "I need a lamp"].map(title => ({ type: SuggestType.INLINE, key: title, title }));
  const { field } = mountComposer({ inlineSuggestions: offers, onSubmit, onSubmitInlineSuggest });
  field.focus();
  // No offer is active yet, so Enter belongs to the text.
  await userEvent.keyboard("{Enter}");
  expect(onSubmit).toHaveBeenCalledOnce();
  // The first ArrowUp enters the list from below, which makes the last offer the active one.
  await userEvent.keyboard("{ArrowUp}{Enter}");
  expect(onSubmitInlineSuggest).toHaveBeenLastCalledWith(offers[1]);
  // Control with a digit takes an offer by its place, whichever is active: 1 is the first.
  await userEvent.keyboard("{Control>}1{/Control}");
  expect(onSubmitInlineSuggest).toHaveBeenLastCalledWith(offers[0]);
  // Still the one call from the beginning: neither choice of an offer sent the text as well.
  expect(onSubmit).toHaveBeenCalledOnce();
});

test("a text that is too long is not sent, and says by how much", async () => {
  const onSubmit = vi.fn();
  const { host, field } = mountComposer({ onSubmit });
  // The notice must say 3, which fits a limit of 4096: 4099 - 4096 = 3. Filling the field at once
  // spares typing each character.
  await userEvent.fill(field, "x".repeat(4099));
  await userEvent.type(field, "{Enter}");
  expect(onSubmit).not.toHaveBeenCalled();
  expect(host.querySelector("[role=status]")?.textContent).toContain("3");
  expect(field.getAttribute("aria-invalid")).toBe("true");
});
