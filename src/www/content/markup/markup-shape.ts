/*
 * Tells from parsed tokens whether a message is nothing but emoji or nothing but one bare address.
 * Both checks need a single paragraph; other shapes give an empty list of parts and so false.
 */
import type { Token } from "markdown-it";

export const isAutoLink = ({ info }: Token): boolean => info === "auto";

/** The parts of a text that is one paragraph and nothing else. */
function getOnlyParagraph(tokens: readonly Token[]): readonly Token[] | undefined {
  const isParagraph = tokens.map(({ type }) => type).join() === "paragraph_open,inline,paragraph_close";
  return isParagraph ? (tokens[1]?.children ?? []) : undefined;
}

export function isEmojiOnlyMarkup(tokens: readonly Token[]): boolean {
  const parts = getOnlyParagraph(tokens) ?? [];
  // The length is checked because `every` is true for an empty list. A space between two emoji is
  // a text token and gives false.
  return parts.length > 0 && parts.every(({ type }) => type === "emoji");
}

export function isLinkOnlyMarkup(tokens: readonly Token[]): boolean {
  const parts = getOnlyParagraph(tokens) ?? [];
  const index = parts.findIndex(({ type }) => type === "link_open");
  const [link, text] = [parts[index], parts[index + 1]];
  return Boolean(link && text && isAutoLink(link) && text.content === parts.map(({ content }) => content).join(""));
}
