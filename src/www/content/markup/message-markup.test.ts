/*
 * Checks the markup code from text to result: the shared cases run through formatMessageText,
 * while links, shapes, failures and running time have tests of their own. Most of it goes through
 * the shared parser behind parseMarkup and renderMarkup. The test of a failing rule builds its own
 * parser, because it replaces a rule and the error handler. The tests of running time use fixed
 * limits in milliseconds.
 */
import { expect, test, vi } from "vitest";
import { configureMarkup } from "./configure-markup.ts";
import { formatMessageText } from "./format-message-text.ts";
import { GuardedMarkdownParser } from "./guarded-markdown-parser.ts";
import { firstLinkFinder } from "./link-finder.ts";
import { annaGuid, markupCases } from "./markup-cases.ts";
import { isEmojiOnlyMarkup, isLinkOnlyMarkup } from "./markup-shape.ts";
import { parseMarkup, renderMarkup } from "./message-markup.ts";

const mentioned = [{ guid: annaGuid, display_name: "Anna <3" }];

test.each(markupCases)("shows $markup", ({ markup, html, plain }) => {
  expect(formatMessageText(markup, { mentioned })).toBe(html);
  // Tokens parsed beforehand must give the same HTML as the raw text.
  expect(formatMessageText(parseMarkup(markup), { mentioned })).toBe(html);
  expect(formatMessageText(markup, { mentioned, markup: false })).toBe(plain);
});

test("writes links as the reader needs them", () => {
  const text = "[a](https://a.example) https://b.example";
  expect(renderMarkup(text, { withFullMDLink: true, markup: false })).toBe(text);
  expect(renderMarkup(text, { isLinksTextOnly: true })).toBe("<p>a https://b.example</p>");
  expect(renderMarkup(text, { isLinksNonCopyable: true })).toContain('class="link link_md" data-non-copyable="true"');
  expect(renderMarkup("/start", { isCommandsEnabled: true })).toContain('data-command="/start"');
  // Without isCommandsEnabled a command is ordinary text, and neither slash may change the result.
  expect(renderMarkup("/start a/b")).toBe("<p>/start a/b</p>");
});

test("finds the first link that is wanted", () => {
  const text = "me@example.org [a](https://a.example) b.org/x";
  // The mail address comes first in the text, yet the finder passes over it and takes the web
  // link.
  expect(firstLinkFinder()(text)).toBe("https://a.example");
  expect(firstLinkFinder(href => href.includes("b."))(parseMarkup(text).children)).toBe("https://b.org/x");
  expect(firstLinkFinder()("none")).toBe("");
});

test("knows texts that are emoji or a link and nothing else", () => {
  // The last text is a written link whose label equals its address; it still does not count as a
  // bare link.
  const shapes = ["👍", "👍👎", "👍 ok", "https://a.example", "[https://a.example](https://a.example)"].map(text => {
    const { children } = parseMarkup(text);
    return [isEmojiOnlyMarkup(children), isLinkOnlyMarkup(children)];
  });
  expect(shapes).toEqual([
    [true, false],
    [true, false],
    [false, false],
    [false, true],
    [false, false],
  ]);
});

test("shows the text around a rule that fails", () => {
  const parser = configureMarkup(new GuardedMarkdownParser("zero"));
  parser.onError = vi.fn();
  parser.inline.ruler.at("mention", () => {
    throw new Error("broken");
  });
  expect(parser.render("a **b** @c", {})).toBe("<p>a <b>b</b> @c</p>");
  expect(parser.onError).toHaveBeenCalled();
});

test.each([
  ["[", "]("],
  ["**", "a "],
  ["`", "``"],
  ["```", "\n"],
  ["a.", "b"],
  ["@a", ".b"],
  ["http://", "a"],
  ["\ud83c", "\u200d"],
])("never takes long over %j and %j", (first, second) => {
  // Each text has about 4096 UTF-16 units whatever the pair: "[" and "](" make three, so each is
  // repeated 1365 times, as repeat drops the fraction.
  const length = 4096 / (first.length + second.length);
  // Processor time in milliseconds, from microseconds; waiting for other processes does not count.
  const getProcessorTime = () => process.cpuUsage().user / 1000;
  const start = getProcessorTime();
  renderMarkup((first + second).repeat(length));
  // All first parts before all second parts gives the deepest nesting, where the line above
  // alternates them.
  renderMarkup(first.repeat(length) + second.repeat(length));
  expect(getProcessorTime() - start).toBeLessThan(400);
});

test("a message of thousands of emoji does not hold up the window", () => {
  const start = performance.now();
  renderMarkup("👍".repeat(20_000));
  expect(performance.now() - start).toBeLessThan(4000);
});
