import type { Token } from "markdown-it";

export type HighlightCode = (code: string, language: string, token: Token) => string;

/** What a text is rendered for. */
export interface MarkupEnv {
  /** False gives plain text: nothing in it is escaped, so it never goes into a page as HTML. */
  markup?: boolean | undefined;
  /** Written links keep their written form. */
  withFullMDLink?: boolean | undefined;
  currentLink?: string | undefined;
  isLinksTextOnly?: boolean | undefined;
  isLinksNonCopyable?: boolean | undefined;
  /** Display names by user id. */
  mentions?: ReadonlyMap<string, string> | undefined;
  /** Stands before a name in plain text; in a page the style sheet puts it there. */
  mentionSign?: string | undefined;
  /** Whose mentions stand out. */
  ownGuid?: string | undefined;
  copyCodeText?: string | undefined;
  highlightCode?: HighlightCode | undefined;
  /** The HTML only serves to compare texts. */
  disableCodeInteraction?: boolean | undefined;
  isCommandsEnabled?: boolean | undefined;
  /** Written while parsing: every emoji, in order. */
  emojis?: string[] | undefined;
}

export interface ParsedMarkup {
  children: Token[];
}
