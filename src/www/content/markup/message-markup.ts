/*
 * Turns message text into tokens or HTML with one configured parser that all callers share. Text
 * can be rendered at once, or parsed first and rendered later from its tokens. Each call builds a
 * fresh environment from the caller's options.
 */
import type { Env } from "markdown-it";
import { i18n } from "#shared/i18n/i18n.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { configureMarkup } from "./configure-markup.ts";
import { GuardedMarkdownParser } from "./guarded-markdown-parser.ts";
import type { MarkupEnv, ParsedMarkup } from "./markup-env.ts";

export const messageMarkupParser = configureMarkup(new GuardedMarkdownParser("zero"));
messageMarkupParser.onError = logAppError;

// The parser and its rules write into the environment: each text gets one of its own.
const makeEnv = (env: MarkupEnv): Env => ({ markup: true, ...env });

export const parseMarkup = (text = "", env: MarkupEnv = {}): ParsedMarkup => ({
  children: messageMarkupParser.parse(text, makeEnv(env)),
});

/**
 * Only markup: false gives plain text, since the renderer's rules compare with false. The end is
 * trimmed because a code block in plain text closes with a line break.
 */
export const renderMarkup = (text = "", env: MarkupEnv = {}): string =>
  messageMarkupParser.render(text, makeEnv(env)).trimEnd();

export function renderMarkupTokens({ children }: ParsedMarkup, env: MarkupEnv = {}): string {
  const { renderer, options, utils } = messageMarkupParser;
  try {
    return renderer.render(children, options, makeEnv(env)).trimEnd();
  } catch (error) {
    logAppError(error, { sourceMethod: "renderMarkupTokens" });
    // If a rule throws, the reader still gets the contents of the tokens, escaped and without
    // formatting.
    return utils.escapeHtml(children.map(({ content }) => content).join(""));
  }
}

/**
 * The options come last, so a caller can put its own label in place of the translated one.
 */
export const renderMessageMarkup = (text?: string, options: MarkupEnv = {}): string =>
  renderMarkup(text, { copyCodeText: i18n("common.copy"), ...options });
