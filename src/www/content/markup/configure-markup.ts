/*
 * Changes a markdown-it parser in place into the messenger's dialect by replacing, adding and
 * enabling rules in its core, block and inline chains, then setting up its renderer. Call it once
 * per parser: `push`, `before` and `after` do not look for an earlier rule of the same name, so a
 * second call would add them twice.
 */
import type { MarkdownIt } from "markdown-it";
import { codeFenceRule, emptyLinesRule, messageParagraphRule, normalizeCodeFences } from "./block-rules.ts";
import {
  commandRule,
  emojiSequenceRule,
  type InlineRule,
  lineBreakRule,
  mentionRule,
  messageTextRule,
} from "./inline-rules.ts";
import { configureLinkDetection, linkWithoutTitleRule } from "./link-rules.ts";
import { pairedMarkerPostProcess, pairedMarkerRule, pairedMarkers } from "./paired-markers.ts";
import { PunctuationFlankingState } from "./punctuation-flanking-state.ts";
import { configureRenderer } from "./renderer-rules.ts";

const findRule = (parser: MarkdownIt, name: string): InlineRule => {
  // markdown-it has no public way to fetch one rule by name, hence the internal list. Throwing
  // makes a renamed rule fail at setup, not while a message is parsed.
  const rule = parser.inline.ruler.__rules__.find(each => each.name === name);
  if (!rule) throw new Error(`The markdown parser has no rule "${name}"`);
  return rule.fn;
};

/**
 * The one dialect of messages, drafts and previews. A parser made with the preset "zero" reads after this what every
 * other one reads: mentions, commands, emoji, bold, italic, strike, underline, code, links and soft breaks.
 */
export function configureMarkup<Parser extends MarkdownIt>(parser: Parser): Parser {
  const { core, block, inline } = parser;
  configureLinkDetection(parser);
  parser.set({ breaks: true });

  // Needs the unified line breaks that "normalize" leaves, and must finish before the block rules
  // split the text into lines.
  core.ruler.after("normalize", "normalize_code_fences", normalizeCodeFences);
  core.ruler.enable("linkify");

  block.ruler.before("fence", "empty_lines", emptyLinesRule);
  // The `alt` entry puts the fence among the rules that may interrupt a paragraph; without it,
  // `messageParagraphRule` would swallow a code block that follows text.
  block.ruler.at("fence", codeFenceRule, { alt: ["paragraph"] });
  block.ruler.at("paragraph", messageParagraphRule);
  // Replacing a rule with `at` does not switch it on, and the preset "zero" leaves this one off.
  block.ruler.enable("fence");

  inline.State = PunctuationFlankingState;
  inline.ruler.at("text", messageTextRule);
  inline.ruler.at("newline", lineBreakRule);
  // The argument is evaluated before `at` replaces the rule, so the wrapper receives the parser's
  // own "link" rule.
  inline.ruler.at("link", linkWithoutTitleRule(findRule(parser, "link")));
  inline.ruler.enable(["linkify", "newline", "backticks", "link"]);
  inline.ruler.push("mention", mentionRule);
  inline.ruler.push("command", commandRule);
  for (const paired of pairedMarkers) {
    inline.ruler.push(paired.name, pairedMarkerRule(paired));
    // Pairs must become tags before "fragments_join" merges neighbouring text tokens and
    // recalculates the nesting levels.
    inline.ruler2.before("fragments_join", paired.name, pairedMarkerPostProcess(paired));
  }
  inline.ruler.push("emoji", emojiSequenceRule);

  const tags = pairedMarkers.map(({ tag }) => tag);
  configureRenderer(parser.renderer, tags);
  return parser;
}
