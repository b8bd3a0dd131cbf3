/*
 * Recognises doubled markers such as "**" and turns them into tags in two passes. The rule first
 * writes every marker as a text token and notes a delimiter that points to it by index. Once
 * markdown-it has matched openers with closers, the post-process rewrites the matched tokens in
 * place, and unmatched ones stay text.
 */
import type { Delimiter, StateInline } from "markdown-it";
import type { InlineRule } from "./inline-rules.ts";

/** Two of a marker on both sides of a text; one alone is text. */
export const pairedMarkers = [
  { name: "bold", marker: "*", tag: "b" },
  { name: "italic", marker: "_", tag: "i" },
  { name: "strike", marker: "~", tag: "s" },
  { name: "underline", marker: "+", tag: "ins" },
] as const;

type PairedMarker = (typeof pairedMarkers)[number];

export const pairedMarkerRule =
  ({ marker }: PairedMarker): InlineRule =>
  (state, silent) => {
    if (silent || state.src.charAt(state.pos) !== marker) return false;
    // An underscore may not split a word, so "a__b__c" stays as typed, while "a**b**c" turns bold.
    const { length, can_open, can_close } = state.scanDelims(state.pos, marker !== "_");
    if (length < 2) return false;
    // An odd run gives up one marker as text first: "*****" becomes "*", "**" and "**".
    if (length % 2 === 1) state.push("text", "", 0).content = marker;
    for (let pair = 0; pair < Math.floor(length / 2); pair++) {
      state.push("text", "", 0).content = marker + marker;
      if (!can_open && !can_close) continue;
      const token = state.tokens.length - 1;
      // The token index must be that of the text just pushed. Length 0 switches off markdown-it's
      // rule about lengths divisible by three, and end stays -1 until a closer is found.
      state.delimiters.push({
        marker: marker.charCodeAt(0),
        length: 0,
        token,
        end: -1,
        open: can_open,
        close: can_close,
      });
    }
    state.pos += length;
    return true;
  };

function toTag({ tokens }: StateInline, index: number, { marker, tag }: PairedMarker, nesting: 1 | -1): void {
  const token = tokens[index];
  if (!token) return;
  token.type = nesting === 1 ? `${tag}_open` : `${tag}_close`;
  token.tag = tag;
  token.nesting = nesting;
  token.markup = marker + marker;
  token.content = "";
}

function closePairs(state: StateInline, delimiters: readonly Delimiter[], paired: PairedMarker): void {
  const { tokens } = state;
  const loneMarkers: number[] = [];
  for (const opener of delimiters) {
    // An end of -1 finds no delimiter, so unmatched openers and all closers are skipped here.
    const closer = opener.marker === paired.marker.charCodeAt(0) ? delimiters[opener.end] : undefined;
    if (!closer) continue;
    toTag(state, opener.token, paired, 1);
    toTag(state, closer.token, paired, -1);
    const before = tokens[closer.token - 1];
    if (before?.type === "text" && before.content === paired.marker) loneMarkers.push(closer.token - 1);
  }
  // "***a***" keeps one star outside on each side: the last one moves behind the closing tags.
  for (const index of loneMarkers.reverse()) {
    // For "***a***" the tokens are "*", open, "a", "*", close; the swap below makes the last two
    // close, "*".
    let last = index;
    while (tokens[last + 1]?.type === `${paired.tag}_close`) last += 1;
    const [lone, closing] = [tokens[index], tokens[last]];
    if (!lone || !closing) continue;
    tokens[index] = closing;
    tokens[last] = lone;
  }
}

export const pairedMarkerPostProcess =
  (paired: PairedMarker) =>
  (state: StateInline): void => {
    closePairs(state, state.delimiters, paired);
    // Text inside a nested tag, such as a link's label, keeps its delimiters in a list of its own.
    for (const meta of state.tokens_meta) if (meta?.delimiters) closePairs(state, meta.delimiters, paired);
  };
