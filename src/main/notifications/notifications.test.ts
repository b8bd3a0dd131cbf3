/*
 * Checks which icon file is removed when the limit is exceeded, and that foreign text in a toast
 * stays text.
 */
import { existsSync } from "node:fs";
import { afterEach, expect, test } from "vitest";
import { IconFiles } from "./icon-files.ts";
import { buildToastXml } from "./toast-xml.ts";

const icons = new IconFiles(2);
afterEach(() => icons.clear());

test("the picture used longest ago makes room, and nothing stays after the end", async () => {
  const [first, second] = [await icons.save("1", new Uint8Array()), await icons.save("2", new Uint8Array())];
  // Reading counts as use: it moves "1" behind "2", so the third save, one over the limit of 2,
  // removes "2".
  expect(icons.get("1")).toBe(first);
  const third = await icons.save("3", new Uint8Array());
  expect([first, second, third].map(existsSync)).toEqual([true, false, true]);
  expect(icons.get("2")).toBeUndefined();
  icons.clear();
  expect([first, third].some(existsSync)).toBe(false);
});

test("what people write cannot change the description of a toast", () => {
  const xml = buildToastXml({
    protocol: "zwchat",
    chatId: "a&b/1",
    title: "Tom & <Jerry>",
    body: '"</text>',
    iconUrl: undefined,
    silent: true,
  });
  // The chat id is encoded twice: first for the address, where "&" becomes "%26", then for XML,
  // where the "&" between parameters becomes "&amp;".
  expect(xml).toContain('launch="zwchat://?target=chat&amp;chatId=a%26b%2F1"');
  expect(xml).toContain(">Tom &amp; &lt;Jerry&gt;</text>");
  expect(xml).toContain("<text>&quot;&lt;/text&gt;</text>");
  expect(xml).not.toContain("<image");
});
