/*
 * Finds the first address in a text that a caller accepts. Strings are parsed as inline markup
 * first, while token lists are searched as they are. Without a match the result is an empty
 * string, since ensureUrlScheme turns undefined into one.
 */
import type { Token } from "markdown-it";
import { ensureUrlScheme } from "./link-rules.ts";
import { messageMarkupParser } from "./message-markup.ts";

/** All addresses but those of letters, depth first. */
export const collectLinks = (tokens: readonly Token[]): string[] =>
  tokens.flatMap(token => {
    const href = token.type === "link_open" ? String(token.attrGet("href") ?? "") : "";
    const own = href && !href.startsWith("mailto:") ? [href] : [];
    return [...own, ...collectLinks(token.children ?? [])];
  });

export const firstLinkFinder =
  (accept: (href: string) => boolean = () => true) =>
  (text: string | readonly Token[]): string => {
    const tokens = typeof text === "string" ? messageMarkupParser.parseInline(text, {}) : text;
    return ensureUrlScheme(collectLinks(tokens).find(accept));
  };
