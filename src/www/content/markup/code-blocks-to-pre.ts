import { CODE_LANGUAGE_ATTRIBUTE } from "./formatted-text-attributes.ts";

/** Leaves of rendered code blocks what other programs understand. */
export function codeBlocksToPre(element: Element): void {
  for (const block of element.querySelectorAll(".vesk-code:not(.vesk-code_inline)")) {
    if (block.previousSibling?.nodeName === "BR") block.previousSibling.remove();
    const language = block.querySelector("pre")?.getAttribute(CODE_LANGUAGE_ATTRIBUTE) ?? "";
    block.querySelector(".vesk-code__header")?.remove();
    const code = block.textContent;
    if (!code) {
      block.remove();
      continue;
    }
    const pre = element.ownerDocument.createElement("pre");
    pre.setAttribute(CODE_LANGUAGE_ATTRIBUTE, language);
    pre.textContent = code;
    pre.style.whiteSpace = "pre-wrap";
    pre.style.margin = "0";
    block.replaceWith(pre);
  }
}

/** The same for HTML that is no part of a page yet. */
export function withPlainCodeBlocks(html: string): string {
  const holder = document.implementation.createHTMLDocument().createElement("div");
  holder.innerHTML = html;
  codeBlocksToPre(holder);
  return holder.innerHTML;
}
