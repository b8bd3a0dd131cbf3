import { Signal } from "#shared/signal/signal.ts";
import { escapeHtmlChars } from "#shared/text/html-escaping.ts";
import { LruCache } from "#www/foundations/collections/lru-cache.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import type { CodeBlock, HighlightedCode } from "./code-block.ts";

const keptBlocks = 500;
const getKey = ({ language, code }: CodeBlock) => `${language}\n${code}`;
const createWorker = () => new Worker(new URL("./highlight-code.worker.ts", import.meta.url), { type: "module" });

/** Colours code in a worker. Until a block has come back, and where it never does, it is shown plainly. */
class CodeHighlighter {
  /** Another number when a block has got its colours. */
  version = 0;
  readonly #blocks = new LruCache<string, { html: string }>({ maxCacheSize: keptBlocks });
  readonly #onChanged = new Signal();
  #worker: Worker | undefined;
  /** The worker could not be started, and will not be. */
  #isBroken = false;

  readonly subscribe = this.#onChanged.subscribe;

  toHtml = (code: string, language: string): string => {
    const plain = escapeHtmlChars(code);
    if (!language) return plain;
    const key = getKey({ language, code });
    const known = this.#blocks.get(key);
    if (known) return known.html;
    this.#blocks.add(key, { html: plain });
    this.#getWorker()?.postMessage({ language, code });
    return plain;
  };

  #getWorker(): Worker | undefined {
    if (this.#worker || this.#isBroken) return this.#worker;
    try {
      this.#worker = createWorker();
      this.#worker.addEventListener("message", ({ data }: MessageEvent<HighlightedCode>) => this.#accept(data));
      this.#worker.addEventListener("error", error => logAppError(error, { source: "code-highlighter-worker" }));
    } catch (error) {
      this.#isBroken = true;
      logAppError(error, { source: "code-highlighter-worker" });
    }
    return this.#worker;
  }

  #accept(block: HighlightedCode): void {
    this.#blocks.add(getKey(block), { html: block.html });
    this.version += 1;
    this.#onChanged.dispatch();
  }
}

export const codeHighlighter = new CodeHighlighter();
