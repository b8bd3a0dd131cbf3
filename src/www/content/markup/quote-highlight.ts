import { NOT_HIGHLIGHTABLE_ATTRIBUTE } from "./formatted-text-attributes.ts";

export const textHighlightClass = "vesk-text-highlight";

/** The text as it is compared: case and kinds of white space do not count. */
export function normalizeForQuoteMatch(text: string): { normalized: string; charMap: number[] } {
  const characters: string[] = [];
  const charMap: number[] = [];
  for (let index = 0; index < text.length; index++) {
    const isSpace = /\s/.test(text.charAt(index));
    if (isSpace && (characters.length === 0 || characters.at(-1) === " ")) continue;
    // Some lower-case forms are longer than their letter; only the first unit keeps the texts aligned.
    characters.push(isSpace ? " " : text.charAt(index).toLowerCase().charAt(0));
    charMap.push(index);
  }
  if (characters.at(-1) === " ") {
    characters.pop();
    charMap.pop();
  }
  return { normalized: characters.join(""), charMap };
}

const isBreak = (node: Node) => node.nodeName === "BR";
const isDecoration = (node: Node) => node instanceof Element && node.hasAttribute(NOT_HIGHLIGHTABLE_ATTRIBUTE);

/** Decoration is no text: a quote may begin in the middle of a code block, behind its header. */
function collectTextWithBreaks(node: Node): string {
  if (node.nodeType === Node.TEXT_NODE) return node.textContent ?? "";
  if (isDecoration(node)) return "";
  return isBreak(node) ? "\n" : Array.from(node.childNodes, collectTextWithBreaks).join("");
}

interface TextRange {
  start: number;
  end: number;
}

/** Gives the offset behind the node. Both walks must count alike, or the wrong letters light up. */
function wrapTextRange(node: Node, offset: number, range: TextRange, className: string): number {
  const length = collectTextWithBreaks(node).length;
  const end = offset + length;
  const isOutside = range.start >= end || range.end <= offset;
  if (isOutside || isBreak(node)) return end;
  if (node instanceof Text) {
    const text = node.data;
    const from = Math.max(range.start - offset, 0);
    const to = Math.min(range.end - offset, length);
    const highlight = document.createElement("span");
    highlight.className = className;
    highlight.textContent = text.slice(from, to);
    node.replaceWith(...[text.slice(0, from), highlight, text.slice(to)].filter(part => part !== ""));
  } else if (!isDecoration(node)) {
    let position = offset;
    for (const child of [...node.childNodes]) position = wrapTextRange(child, position, range, className);
  }
  return end;
}

/** The message's HTML with the quoted text lit up, wherever its markup begins and ends. */
export function highlightQuoteInHtml(
  html: string,
  quoteHtml: string | undefined,
  className = textHighlightClass,
): string {
  if (!quoteHtml) return html;
  const parser = new DOMParser();
  const { body } = parser.parseFromString(html, "text/html");
  const quote = normalizeForQuoteMatch(collectTextWithBreaks(parser.parseFromString(quoteHtml, "text/html").body));
  const message = normalizeForQuoteMatch(collectTextWithBreaks(body));
  const index = quote.normalized ? message.normalized.indexOf(quote.normalized) : -1;
  const start = message.charMap[index];
  const last = message.charMap[index + quote.normalized.length - 1];
  if (index < 0 || start === undefined || last === undefined) return body.innerHTML;
  wrapTextRange(body, 0, { start, end: last + 1 }, className);
  return body.innerHTML;
}
