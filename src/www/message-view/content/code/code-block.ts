/**
 * Language and code together identify a block on both sides of the worker.
 */
export interface CodeBlock {
  readonly language: string;
  readonly code: string;
}

/** The worker's answer. */
export interface HighlightedCode extends CodeBlock {
  readonly html: string;
}
