/*
 * Sets up one message and two ways to render it, ours and a plain markdown-it as the measure. Both
 * get the same text, with links, emoji, mentions and code in it.
 */
import MarkdownIt from "markdown-it";
import { renderMessageMarkup } from "./message-markup.ts";

const part = [
  "Hi @anna, the **goods lift** is booked for __Monday__, see https://example.org/plan?week=12 or example.com/plan 🚚",
  "and `const lift = 3;` 👍🏽. Ask @00000000-0000-4000-8000-000000000002 [for the key](https://example.org/key) by noon.",
  "The second floor is full, so please leave the crates at the gate and write to dock@example.org when you are done.",
  "",
].join("\n");
const code = "```js\nconst crates = load(12);\nunload(crates);\n```\n";
/**
 * The text is cut before the code is added, so the block at the end stays whole and the length is
 * exactly 4096 UTF-16 units.
 */
const message = `${part.repeat(12)}${code}`.slice(0, 4096 - code.length) + code;

const mentions = new Map([
  ["anna", "Anna Berg"],
  ["00000000-0000-4000-8000-000000000002", "Tomasz Wolny"],
]);
const bare = new MarkdownIt({ linkify: true, breaks: true });
bare.linkify.set({ fuzzyLink: true, fuzzyEmail: true });

export const name = "message of 4,096 characters to HTML, against bare markdown-it";
export const ours = (): string => renderMessageMarkup(message, { mentions, isCommandsEnabled: true });
export const yardstick = (): string => bare.render(message);
