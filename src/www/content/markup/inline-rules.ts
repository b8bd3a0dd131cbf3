/*
 * Inline rules for markdown-it that read messages from left to right. A rule looks at state.pos
 * and either returns false with the position untouched or moves it behind what it read. In silent
 * mode it still moves but adds no text or token. Mentions and commands share wordStartRule, which
 * first makes sure that a word begins there.
 */
import type { StateInline } from "markdown-it";
import { matchEmoji } from "./emoji-sequences.ts";

export type InlineRule = (state: StateInline, silent: boolean) => boolean;

// Stops where another rule may begin: at markers, brackets, mentions, commands, addresses and emoji.
const plainText =
  /(?:[^\n*_~+`[\]@/:\d#\u203c-\u3299\ud83c-\ud83e]+|[\u2190-\u2193\u2460-\u24c1\u2500-\u25a9\u2e80-\u302f\u3031-\u3096\u309b-\u3296]+|[\d#](?!\ufe0f?\u20e3))+/y;

export const messageTextRule: InlineRule = (state, silent) => {
  // A digit is plain text unless a keycap mark follows, so "12" is taken whole while "1⃣" is left
  // to the emoji rule.
  plainText.lastIndex = state.pos;
  // A failed test resets lastIndex to 0, hence the fallback to the current position. posMax may
  // lie before the end of the source, as inside a link's text.
  const end = Math.min(plainText.test(state.src) ? plainText.lastIndex : state.pos, state.posMax);
  if (end === state.pos) return false;
  if (!silent) state.pending += state.src.slice(state.pos, end);
  state.pos = end;
  return true;
};

/** Lines keep the spaces that they begin with: people indent lists and drawings by hand. */
export const lineBreakRule: InlineRule = (state, silent) => {
  if (state.src.charAt(state.pos) !== "\n") return false;
  if (!silent) state.push("softbreak", "br", 0);
  state.pos += 1;
  return true;
};

export const emojiSequenceRule: InlineRule = (state, silent) => {
  const emoji = matchEmoji(state.src, state.pos);
  if (!emoji) return false;
  state.pos += emoji.lastIndex + 1;
  if (silent) return true;
  const token = state.push("emoji", "span", 0);
  token.content = emoji.text;
  // Silent runs have returned by now, so looking ahead does not list an emoji twice.
  state.env.emojis ??= [];
  (state.env.emojis as string[]).push(emoji.text);
  return true;
};

/** Where the word begins: behind markers that have just opened, a word still stands at its start. */
function findBoundary({ src, pos, pending, delimiters, tokens }: StateInline): string {
  let boundary = pos;
  let token = tokens.length - 1;
  const isPending = pending === "" && delimiters.at(-1)?.token === token;
  if (isPending) {
    for (let index = delimiters.length - 1; index >= 0 && delimiters[index]?.token === token; index--) {
      boundary -= tokens[token]?.content.length ?? 0;
      token -= 1;
    }
  }
  return boundary > 0 ? src.charAt(boundary - 1) : "";
}

export function wordStartRule(
  state: StateInline,
  isSilent: boolean,
  pattern: RegExp,
  onMatch: (match: RegExpExecArray) => void,
): boolean {
  const boundary = findBoundary(state);
  if (boundary !== "" && !/\s/.test(boundary)) return false;
  pattern.lastIndex = state.pos;
  const match = pattern.exec(state.src);
  if (!match) return false;
  if (!isSilent) onMatch(match);
  state.pos += match[0].length;
  return true;
}

const mention = /@([\w-]{1,36})/y;
/**
 * The lookahead refuses paths: "/usr/bin" is no command, and `\w` in it stops the match from
 * shrinking to "/us".
 */
const command = /\/[a-z]\w*(?![\w/])/iy;

export const mentionRule: InlineRule = (state, silent) => {
  if (state.src.charAt(state.pos) !== "@") return false;
  return wordStartRule(state, silent, mention, ([, guid = ""]) => {
    const token = state.push("mention", "span", 0);
    token.attrSet("GUID", guid);
    token.content = guid;
  });
};

export const commandRule: InlineRule = (state, silent) => {
  if (!state.env.isCommandsEnabled || state.src.charAt(state.pos) !== "/") return false;
  return wordStartRule(state, silent, command, ([text]) => {
    state.push("command", "span", 0).content = text;
  });
};
