/*
 * Answers each posted block with its HTML, and sends language and code back so that the answer can
 * be matched to its block.
 */
import highlighter from "highlight.js/lib/common";
import type { CodeBlock, HighlightedCode } from "./code-block.ts";

addEventListener("message", ({ data }: MessageEvent<CodeBlock>) => {
  const { language, code } = data;
  // Without an answer the block stays plain; highlight() would throw for a language it does not
  // know.
  if (!highlighter.getLanguage(language)) return;
  const { value: html } = highlighter.highlight(code, { language, ignoreIllegals: true });
  const block: HighlightedCode = { language, code, html };
  postMessage(block);
});
