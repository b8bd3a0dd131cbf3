/*
 * Runs the focus traps in a real browser, with genuine keys and clicks. Nested dialogs show how
 * traps and Escape layers stack up and unwind, and a small composer shows how clicks, Tab and
 * typing share the focus. Each step waits for the page to settle, because autofocus runs only in a
 * later animation frame.
 */
import { useState } from "react";
import { expect, test } from "vitest";
import { userEvent } from "vitest/browser";
import { Hotkey } from "#www/uikit/services/hotkeys/use-hotkey.ts";
import { useLayer } from "#www/uikit/services/layers/use-layer.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { FocusTrap } from "./focus-trap.tsx";

const press = async (keys: string) => {
  await userEvent.keyboard(keys);
  await settle();
};
/**
 * An input has an empty text, not null, so `||` is needed to fall through to its label.
 */
const focused = () => document.activeElement?.textContent || document.activeElement?.getAttribute("aria-label");

/**
 * Each dialog can open another inside its own element, and the name grows by a plus sign: A, then
 * A+.
 */
function Dialog({ name, onClose }: { name: string; onClose: () => void }) {
  const [isNestedOpen, setNestedOpen] = useState(false);
  useLayer({ onEscape: onClose, blocksScroll: true });
  return (
    <FocusTrap baseTabIndex={2000}>
      {ref => (
        <div ref={ref} role="dialog" aria-label={name} tabIndex={-1}>
          <button type="button" onClick={() => setNestedOpen(true)}>{`In ${name}`}</button>
          {isNestedOpen && <Dialog name={`${name}+`} onClose={() => setNestedOpen(false)} />}
        </div>
      )}
    </FocusTrap>
  );
}

function Page({ onEscape }: { onEscape: () => void }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <Hotkey keyCode="Escape" listener={onEscape} />
      <button type="button" onClick={() => setOpen(true)}>
        Open
      </button>
      {isOpen && <Dialog name="A" onClose={() => setOpen(false)} />}
    </>
  );
}

test("one Escape closes one layer, and the focus returns to where it was", async () => {
  let escapes = 0;
  const { host } = mount(<Page onEscape={() => ++escapes} />);
  // The opener needs the focus before Enter, as that is the element the trap must later return to.
  host.querySelector("button")?.focus();
  await press("{Enter}");
  expect(focused()).toBe("In A");
  await press("{Enter}");
  expect(focused()).toBe("In A+");
  expect(document.documentElement.style.overflow).toBe("hidden");

  // The nested dialog goes first, and the focus returns to the button in A that opened it.
  await press("{Escape}");
  expect(focused()).toBe("In A");
  await press("{Escape}");
  expect(focused()).toBe("Open");
  expect(host.querySelector("[role=dialog]")).toBeNull();
  expect(document.documentElement.style.overflow).toBe("");
  // Both Escapes were used up by the dialogs; only the third, with no layer left, may reach the
  // page's own hotkey.
  expect(escapes).toBe(0);
  await press("{Escape}");
  expect(escapes).toBe(1);
});

test("the composer keeps the focus under the mouse and gets it back for typing", async () => {
  mount(
    <FocusTrap>
      {ref => (
        <div ref={ref} tabIndex={-1}>
          <input aria-label="Message" />
          <p tabIndex={-1}>A message</p>
          <button type="button" aria-disabled="true">
            Send
          </button>
          <button type="button">Later</button>
        </div>
      )}
    </FocusTrap>,
  );
  await settle();
  expect(focused()).toBe("Message");
  // The paragraph can take the focus by itself because of its tab index, so a plain click would
  // move it away from the input.
  for (const button of ["left", "right"] as const) {
    await userEvent.click(document.querySelector("p") as HTMLElement, { button });
    await settle();
    expect(focused()).toBe("Message");
  }

  await press("{Tab}");
  // A button with `aria-disabled` is still a stop for Tab, unlike one with the `disabled`
  // attribute.
  expect(focused()).toBe("Send");
  await press("{Tab}");
  expect(focused()).toBe("Later");
  expect(document.body.classList.contains("keyboard-navigation")).toBe(true);
  // The key is pressed while a button has the focus. Both the focus and the character have to
  // arrive in the input, hence the check of its value.
  await press("k");
  expect(focused()).toBe("Message");
  expect(document.querySelector("input")?.value).toBe("k");
});

test("what several clicks select stays selected", async () => {
  const { host } = mount(
    <FocusTrap>
      {ref => (
        <div ref={ref} tabIndex={-1}>
          <input aria-label="Message" />
          <article tabIndex={-1}>
            <p className="text">Several words</p>
          </article>
        </div>
      )}
    </FocusTrap>,
  );
  await settle();
  const text = host.querySelector("p") ?? host;
  // A double click selects a word and a triple click the whole paragraph. Giving the focus back to
  // the input must not clear either.
  for (const click of [userEvent.dblClick, userEvent.tripleClick]) {
    await click(text, { position: { x: 8, y: 8 } });
    await settle();
    // An empty string is contained in any text, so an empty selection is replaced by a word that
    // makes the check fail.
    expect("Several words").toContain(document.getSelection()?.toString().trim() || "nothing");
  }
});

test("Tab stays inside the topmost trap", async () => {
  mount(
    <>
      <button type="button">Outside</button>
      <Dialog name="B" onClose={() => {}} />
    </>,
  );
  await settle();
  // The dialog holds a single button, so four presses go past its end several times.
  for (let count = 0; count < 4; count++) {
    await press("{Tab}");
    expect(focused()).not.toBe("Outside");
  }
});
