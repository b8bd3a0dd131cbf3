/*
 * Writes parsed tokens as HTML or, with markup: false, as plain text. Each kind of token has a
 * rule that gets the token, the environment of this rendering and the token behind it. The
 * environment carries the options and also a little state: the opening of a written link leaves
 * its address there for the closing. configureRenderer installs the rules, together with simple
 * tags for the paired markers, on a markdown-it renderer.
 */
import type { Env, Renderer, Token } from "markdown-it";
import { i18n } from "#shared/i18n/i18n.ts";
import { escapeHtmlChars } from "#shared/text/html-escaping.ts";
import {
  CODE_LANGUAGE_ATTRIBUTE,
  COPY_NEXT_NODE_ATTRIBUTE,
  NOT_HIGHLIGHTABLE_ATTRIBUTE,
} from "./formatted-text-attributes.ts";
import type { MarkupEnv } from "./markup-env.ts";

type Rule = (token: Token, env: MarkupEnv, next: Token | undefined) => string;

/** Links that are no address: the keyboard reaches them all the same. */
const asLink = 'role="link" tabindex="-1"';
const uuid = /^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i;
/**
 * The space in front is part of the result, so attributes can be put together without separators.
 */
const attribute = (name: string, value: string) => ` ${name}="${escapeHtmlChars(value)}"`;

/** Plain text is shown as text, so that escaping it would show. */
const write = (text: string, { markup }: MarkupEnv) => (markup === false ? text : escapeHtmlChars(text));
/**
 * For tags without attributes; plain text drops them and keeps what is between them.
 */
const tag =
  (name: string): Rule =>
  (_token, { markup }) =>
    markup === false ? "" : `<${name}>`;

const renderText: Rule = ({ content }, env) => write(content, env);
const renderBreak: Rule = (_token, { markup }) => (markup === false ? "\n" : "<br>");

const renderEmoji: Rule = ({ content }, { markup }) =>
  markup === false ? content : `<span class="emoji">${content}</span>`;

const renderMention: Rule = ({ content: guid }, env) => {
  // An unknown name after "@" is what the writer typed; an unknown id is a user whom we could not load.
  const name = env.mentions?.get(guid) ?? (uuid.test(guid) ? i18n("chat.user") : undefined);
  if (name === undefined) return write(`@${guid}`, env);
  if (env.markup === false) return `${env.mentionSign ?? ""}${name}`;
  const isOwn = guid === env.ownGuid ? " vesk-mention_me" : "";
  return `<span ${asLink} class="vesk-mention${isOwn}"${attribute("data-guid", guid)}>${escapeHtmlChars(name)}</span>`;
};

/**
 * The command stands in the attribute as well as in the text, so it can be read without the
 * displayed content.
 */
const renderCommand: Rule = ({ content }, env) =>
  env.markup === false
    ? content
    : `<span ${asLink} class="vesk-command"${attribute("data-command", content)}>${escapeHtmlChars(content)}</span>`;

const renderInlineCode: Rule = ({ content }, { markup }) =>
  markup === false ? content : `<code class="vesk-code vesk-code_inline">${escapeHtmlChars(content)}</code>`;

/** The header is the copy control: what follows it is the code. */
const renderFence: Rule = (token, env) => {
  // A fence's content ends with a line break, which would show as an empty last line; only that
  // one is removed.
  const code = token.content.replace(/\n$/, "");
  // The break goes back on in plain text, to keep the code apart from what follows.
  if (env.markup === false) return `${code}\n`;
  const language = token.info;
  // What highlightCode returns is inserted as HTML without escaping, so it must have escaped the
  // code itself. Only null or undefined leads to the escaped plain code; an empty string is kept.
  const content = env.highlightCode?.(code, language, token) ?? escapeHtmlChars(code);
  const label = escapeHtmlChars(env.copyCodeText);
  // Texts that are compared keep the header: its words count on both sides.
  const copyAttribute = env.disableCodeInteraction ? "" : ` ${COPY_NEXT_NODE_ATTRIBUTE}`;
  const header =
    `<div class="vesk-code__header"${copyAttribute} ${NOT_HIGHLIGHTABLE_ATTRIBUTE}>` +
    `<span class="vesk-code__language">${escapeHtmlChars(language)}</span>` +
    `<button type="button" tabindex="-1" class="vesk-code__copy">${label}</button></div>`;
  const languageAttribute = attribute(CODE_LANGUAGE_ATTRIBUTE, language);
  return `<div class="vesk-code">${header}<pre class="vesk-code__text"${languageAttribute}>${content}</pre></div>`;
};

/**
 * markdown-it marks links that it made from a bare address with the info "auto"; a link written
 * with a label has none.
 */
const isAutoLink = ({ info }: Token) => info === "auto";

const renderLinkOpen: Rule = (token, env) => {
  // This option wins over all others, and the closing rule must test it first as well, or one half
  // of a link would remain.
  if (env.isLinksTextOnly) return "";
  const href = String(token.attrGet("href") ?? "");
  if (env.withFullMDLink && !isAutoLink(token)) {
    env.currentLink = href;
    return "[";
  }
  if (env.markup === false) return "";
  const className = isAutoLink(token) ? "link" : "link link_md";
  const nonCopyable = env.isLinksNonCopyable ? ' data-non-copyable="true"' : "";
  return `<a${attribute("href", href)} target="_blank" rel="noopener noreferrer" class="${className}"${nonCopyable}>`;
};

const renderLinkClose: Rule = (token, env) => {
  if (env.isLinksTextOnly) return "";
  // The address is user text, so it is escaped unless plain text is wanted.
  if (env.withFullMDLink && !isAutoLink(token)) return write(`](${env.currentLink ?? ""})`, env);
  return env.markup === false ? "" : "</a>";
};

const closeParagraph: Rule = (_token, { markup }, next) => {
  if (markup !== false) return "</p>";
  // Paragraphs in plain text are parted by one line break, and the last one adds none.
  return next ? "\n" : "";
};

/**
 * The keys are token types, so a rule that pushes a new type needs an entry here to be shown in
 * its own way.
 */
const rules: Readonly<Record<string, Rule>> = {
  text: renderText,
  softbreak: renderBreak,
  hardbreak: renderBreak,
  emoji: renderEmoji,
  mention: renderMention,
  command: renderCommand,
  code_inline: renderInlineCode,
  fence: renderFence,
  link_open: renderLinkOpen,
  link_close: renderLinkClose,
  paragraph_open: tag("p"),
  paragraph_close: closeParagraph,
};

export function configureRenderer(renderer: Renderer, pairedTags: readonly string[]): void {
  // "b" gives rules for "b_open" and "b_close", the types that the paired markers' post-process
  // writes into its tokens.
  const paired = pairedTags.flatMap(name => [
    [`${name}_open`, tag(name)] as const,
    [`${name}_close`, tag(`/${name}`)] as const,
  ]);
  for (const [type, rule] of [...Object.entries(rules), ...paired]) {
    // Fits the rules to markdown-it's signature: it passes the whole list and an index, from which
    // the token and its successor are taken.
    renderer.rules[type] = (tokens, index, _options, env: Env = {}) => {
      const token = tokens[index];
      return token ? rule(token, env as MarkupEnv, tokens[index + 1]) : "";
    };
  }
}
