/*
 * Checks the input in a browser, because focus, computed styles and measured widths need a real
 * layout. The tests mount the component, act on it or render it again with other props, and then
 * read the page.
 */
import { expect, test, vi } from "vitest";
import { userEvent } from "vitest/browser";
import { mount } from "#www/uikit/testing/mount.ts";
import { Input } from "./input.tsx";

test("the clear button comes with the text, empties the field and leaves the focus in it", async () => {
  const onTextChange = vi.fn();
  const onChange = vi.fn();
  const onClear = vi.fn();
  const { host } = mount(
    <Input aria-label="Search" clearable onTextChange={onTextChange} onChange={onChange} onClear={onClear} />,
  );
  const input = host.querySelector("input") as HTMLInputElement;
  // An empty field has nothing to clear, so the button is missing until text is typed.
  expect(host.querySelector("[role=button]")).toBeNull();
  await userEvent.type(input, "ab");
  await userEvent.click(host.querySelector("[role=button]") as HTMLElement);
  expect(input.value).toBe("");
  expect(document.activeElement).toBe(input);
  // Each key reports the whole text so far, and clearing adds the empty string.
  expect(onTextChange.mock.calls.flat()).toEqual(["a", "ab", ""]);
  expect(onClear).toHaveBeenCalledOnce();
  // `onTextChange` takes the place of `onChange`, for typing as well as clearing.
  expect(onChange).not.toHaveBeenCalled();
});

test("an error is announced and described; an empty one is none", () => {
  const { host, render } = mount(<Input id="alias" aria-describedby="hint" error="Too short" />);
  const input = host.querySelector("input") as HTMLInputElement;
  // The caller's own description stays first, and the error's id is built from the field's id.
  expect(input.getAttribute("aria-describedby")).toBe("hint alias-error");
  expect(host.querySelector("#alias-error")?.textContent).toBe("Too short");
  // An empty string is falsy, so the invalid mark goes away with the message.
  render(<Input id="alias" error="" />);
  expect(input.ariaInvalid).toBeNull();
});

test("text never runs under the addons, and grows behind a fixed placeholder", () => {
  const { host, render } = mount(<Input addonStart={<span style={{ width: 32 }}>@</span>} />);
  expect(getComputedStyle(host.querySelector("input") as Element).paddingLeft).not.toBe("12px");
  render(<Input staticPlaceholder placeholder="To: " value="" onTextChange={() => {}} />);
  const width = () => (host.querySelector("input") as HTMLInputElement).offsetWidth;
  // The empty text measures 0, which leaves just the 20 pixels for the caret.
  expect(width()).toBe(20);
  render(<Input staticPlaceholder placeholder="To: " value="Anna and Ben" onTextChange={() => {}} />);
  expect(width()).toBeGreaterThan(60);
});
