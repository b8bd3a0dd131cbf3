import type { MarkdownIt, StateInline } from "markdown-it";
import tlds from "tlds";
import type { InlineRule } from "./inline-rules.ts";

const scheme = /^(?:[a-z][a-z\d+.-]*:\/\/|tel:)/i;
const allowedAddress = /^(?:https?:\/\/[^\s/]|mailto:|tel:)/i;
const anyHost = /\/\/[^\s/<>"'`]+(?:\/[^\s<>"'`]*)?/y;
const mayHoldLink = /[^\s.]\.[^\s.]|:\/\/|@/;
const trailingPunctuation = /[.,:;!?)\]}*_~]+$/;

export function ensureUrlScheme(url: string | null | undefined): string {
  if (!url) return "";
  return scheme.test(url) || url.includes("mailto:") ? url : `https://${url}`;
}

/** What a message may lead to. Scripts, data, files and parts of the client's own pages are none of it. */
const validateLink = (url: string): boolean => allowedAddress.test(url) && (!/^http/i.test(url) || URL.canParse(url));

// Most addresses are written as they are sent; taking them apart and together again costs more than all else.
const isPlainAddress = (url: string) =>
  /^https?:\/\/[a-z\d.-]+(?:[/?#][\w\-./?=&#+~:,;@]*)?$/.test(url) && !url.includes("xn--");

export function configureLinkDetection(parser: MarkdownIt): void {
  const { linkify } = parser;
  const normalizeLink = parser.normalizeLink.bind(parser);
  const normalizeLinkText = parser.normalizeLinkText.bind(parser);
  const findLinks = linkify.match.bind(linkify);
  parser.normalizeLink = url => {
    const address = ensureUrlScheme(url);
    return isPlainAddress(address) ? address : normalizeLink(address);
  };
  parser.normalizeLinkText = text => (isPlainAddress(text) ? text : normalizeLinkText(text));
  parser.validateLink = validateLink;
  // The detector's own test costs as much as its search, which runs right after it.
  linkify.test = text => mayHoldLink.test(text);
  linkify.match = text => findLinks(text) ?? [];
  parser.set({ linkify: true });
  linkify.set({ fuzzyLink: true, fuzzyEmail: true, tlds });
  linkify.add("ftp:", null).add("//", null);
  for (const schema of ["http:", "https:"]) {
    // The detector refuses hosts such as "build_server"; written with their scheme they are meant as links.
    linkify.add(schema, {
      validate(text, position, self) {
        const strict = self.re.get_http_validator();
        strict.lastIndex = position;
        const found = strict.exec(text)?.[0].length;
        if (found) return found;
        anyHost.lastIndex = position;
        return anyHost.exec(text)?.[0].replace(trailingPunctuation, "").length ?? 0;
      },
    });
  }
  linkify.normalize = match => {
    if (!match.schema) match.url = `https://${match.url}`;
    if (match.schema !== "mailto:") return;
    if (/^mailto:/i.test(match.raw)) {
      match.text = match.raw.slice("mailto:".length);
      match.index += "mailto:".length;
    } else {
      match.url = `mailto:${match.url}`;
    }
  };
}

/** The parser's rule for written links, whose titles we do not show. */
export const linkWithoutTitleRule =
  (parserRule: InlineRule): InlineRule =>
  (state: StateInline, silent) => {
    const start = state.pos;
    const opened = state.tokens.length;
    if (!parserRule(state, silent)) return false;
    if (silent) return true;
    const link = state.tokens.slice(opened).find(({ type }) => type === "link_open");
    if (link) {
      link.attrs = link.attrs?.filter(([name]) => name !== "title") ?? null;
      link.meta = { ...link.meta, match: state.src.slice(start, state.pos) };
    }
    return true;
  };
