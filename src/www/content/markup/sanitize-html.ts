import { escapeHtmlChars } from "#shared/text/html-escaping.ts";

export const NONCE_ATTRIBUTE = "data-nonce";

const formattingTags: ReadonlySet<string> = new Set(
  "br p div strong b em cite dfn i big small font blockquote tt u sup sub h1 h2 h3 h4 h5 h6".split(" "),
);
const script = /(?:java|vb)script\s*:/i;

export interface SanitizeOptions {
  /** An element that carries it was made by the client and keeps its attributes. */
  nonce?: string | undefined;
}

/** Leaves the little formatting that interface texts carry. */
export function sanitizeHtml(html: string, { nonce }: SanitizeOptions = {}): string {
  const { body } = new DOMParser().parseFromString(html, "text/html");
  return sanitizeChildren(body, nonce);
}

const sanitizeChildren = (node: Node, nonce: string | undefined): string =>
  Array.from(node.childNodes, child => sanitizeNode(child, nonce)).join("");

function sanitizeNode(node: Node, nonce: string | undefined): string {
  if (node.nodeType === Node.TEXT_NODE) return escapeHtmlChars(node.textContent ?? "");
  if (!(node instanceof Element)) return "";
  const isTrusted = Boolean(nonce) && node.getAttribute(NONCE_ATTRIBUTE) === nonce;
  const name = node.localName;
  if (!isTrusted && !formattingTags.has(name)) return "";
  const attributes = Array.from(node.attributes)
    .filter(({ name: attribute, value }) => {
      // The browser ignores control characters inside a scheme, so they must not hide one.
      const readable = value.replace(/[\p{Cc}\s]/gu, "");
      if (script.test(value) || script.test(readable)) return false;
      return isTrusted ? attribute !== NONCE_ATTRIBUTE : attribute === "color";
    })
    .map(({ name: attribute, value }) => ` ${attribute}="${escapeHtmlChars(value)}"`)
    .join("");
  const opening = `<${name}${attributes}>`;
  return name === "br" ? opening : `${opening}${sanitizeChildren(node, nonce)}</${name}>`;
}
