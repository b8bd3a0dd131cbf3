const pause = 500;
/** After a burst nobody wants to hear minutes of what has passed. */
const maxWaiting = 10;

/** Tells users of screen readers what has changed, one text after the other. */
class LiveAnnouncer {
  readonly #queue: string[] = [];
  #region: HTMLElement | undefined;
  #isSpeaking = false;

  add(...texts: string[]): void {
    this.#queue.push(...texts.filter(Boolean));
    this.#queue.splice(0, this.#queue.length - maxWaiting);
    if (!this.#isSpeaking) this.#speakNext();
  }

  #speakNext(): void {
    const text = this.#queue.shift();
    this.#isSpeaking = text !== undefined;
    const region = this.#getRegion();
    region.textContent = text ?? "";
    if (this.#isSpeaking) setTimeout(() => this.#speakNext(), pause);
  }

  #getRegion(): HTMLElement {
    if (this.#region?.isConnected) return this.#region;
    const region = document.createElement("div");
    region.setAttribute("role", "status");
    region.setAttribute("aria-live", "polite");
    Object.assign(region.style, {
      // Out of the page's height: a region below its end would bring up a scrollbar.
      position: "fixed",
      insetBlockStart: "0",
      inlineSize: "1px",
      blockSize: "1px",
      overflow: "hidden",
      clipPath: "inset(50%)",
      whiteSpace: "nowrap",
    });
    document.body.append(region);
    this.#region = region;
    return region;
  }
}

export const liveAnnouncer = new LiveAnnouncer();
