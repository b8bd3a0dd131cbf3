/*
 * Parses HTML into a document of its own and writes it back as markup, from the leaves up. A
 * node's tag picks its writer, and most writers first write their children through the same
 * lookup. Elements without a writer leave just their content, and comments leave nothing.
 */
import { CODE_LANGUAGE_ATTRIBUTE } from "./formatted-text-attributes.ts";
import { pairedMarkers } from "./paired-markers.ts";

type Writer = (element: Element) => string;

/** Markers hug their words: the spaces at both ends stay outside. */
function wrap(text: string, mark: string): string {
  const words = text.trim();
  // The replacement is a function because a string would have "$&" and the like in the message
  // expanded. " d " becomes " **d** ".
  return words ? text.replace(words, () => `${mark}${words}${mark}`) : text;
}

const writeChildren: Writer = ({ childNodes }) => Array.from(childNodes, writeNode).join("");

const normalizeAddress = (address: string) => address.replace(/^https?:\/\//, "").replace(/\/$/, "");

const writeLink: Writer = element => {
  const text = writeChildren(element);
  const href = element.getAttribute("href") ?? "";
  const title = element.getAttribute("title");
  const isBare = !title && /^\w+:/.test(href) && normalizeAddress(href) === normalizeAddress(text.trim());
  if (isBare || href.startsWith("mailto:")) return text;
  // Unescaped parentheses could end the address too early: "b(1)" is written as "b\(1\)".
  const address = href.replace(/[()]/g, "\\$&");
  return `[${text}](${address}${title ? ` "${title}"` : ""})`;
};

const writeInlineCode: Writer = element => {
  const text = writeChildren(element);
  if (element.parentElement?.localName === "pre") return text;
  return text.includes("`") ? `\`\` ${text} \`\`` : wrap(text, "`");
};

const writeCodeBlock: Writer = element => {
  // Reading textContent drops elements inside the code. One final line break goes, since the
  // closing fence brings its own.
  const code = (element.querySelector("code") ?? element).textContent.replace(/\n$/, "");
  return `\`\`\`${element.getAttribute(CODE_LANGUAGE_ATTRIBUTE) ?? ""}\n${code}\n\`\`\`\n`;
};

const writers = new Map<string, Writer>([
  ...pairedMarkers.map(({ tag, marker }): [string, Writer] => [
    tag,
    element => wrap(writeChildren(element), marker + marker),
  ]),
  ["code", writeInlineCode],
  ["a", writeLink],
  ["pre", writeCodeBlock],
  ["br", () => "\n"],
  ["p", element => `${writeChildren(element)}\n`],
]);

function writeNode(node: Node): string {
  if (node instanceof Element) return (writers.get(node.localName) ?? writeChildren)(node);
  return node instanceof Text ? node.data : "";
}

/** The way back from a rendered message to what its writer typed. */
export const htmlToMarkup = (html: string): string =>
  writeChildren(new DOMParser().parseFromString(html, "text/html").body).trim();
