/*
 * Checks in a real browser that a quote taken from the selection keeps its markup and leaves out
 * neighbouring text. Each case renders the same message between a name and a time, selects from
 * one word to another, and compares both forms of the quote.
 */
import { expect, test } from "vitest";
import { formatMessageText } from "#www/content/markup/format-message-text.ts";
import { getSelectedQuote } from "./selected-words.ts";

function select(html: string, from: string, to: string) {
  document.body.innerHTML = `<i>Ann</i><span data-copyable="true">${html}</span><time>10:05</time>`;
  // Looks in one text node at a time, so the words must not be split by formatting.
  const find = (words: string): [Text, number] => {
    const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    for (let text = texts.nextNode() as Text | null; text; text = texts.nextNode() as Text | null) {
      if (text.data.includes(words)) return [text, text.data.indexOf(words)];
    }
    throw new Error(`No "${words}"`);
  };
  const [start, end] = [find(from), find(to)];
  getSelection()?.setBaseAndExtent(...start, end[0], end[1] + to.length);
}

const html = formatMessageText("one **two three**\n```js\na;\nb;\n```\n  four");

// The last case starts in the name and ends in the time, yet neither may appear in the quote.
test.each([
  ["three", "three", "**three**", "three"],
  ["b;", "four", "```js\nb;\n```\n  four", "b;\n  four"],
  ["Ann", "10:05", "one **two three**\n```js\na;\nb;\n```\n  four", "one two three\na;\nb;\n  four"],
])("a quote from %j to %j keeps its formatting and nothing else", (from, to, md, plain) => {
  select(html, from, to);
  expect(getSelectedQuote()).toEqual({ md, plain });
});
