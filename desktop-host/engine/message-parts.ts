const requestStart = '{"method":"Fetch.requestPaused"';
const bodyStart = ',"postData":"';
const entriesStart = '"postDataEntries":[';
const entriesEnd = '"}]';
const longestWhole = 4 * 1024 * 1024;
const keptEnd = 64 * 1024;

/**
 * A message of the browser as it comes in. With a request comes what it uploads, written out twice: 100 MB of it are
 * more than a string can hold. Nobody here reads that, so only what stands before and behind it is kept.
 */
export class MessageParts {
  #parts: Buffer[] = [];
  #length = 0;
  /** What stands before the upload; empty for a message that is kept whole. */
  #start: string | undefined;

  add(part: Buffer): void {
    this.#parts.push(part);
    this.#length += part.length;
    if (this.#length <= longestWhole || this.#start === "") return;
    const held = Buffer.concat(this.#parts);
    if (this.#start === undefined) {
      const isRequest = held.subarray(0, requestStart.length).toString() === requestStart;
      this.#start = isRequest ? held.subarray(0, Math.max(held.indexOf(bodyStart), 0)).toString() : "";
      if (this.#start === "") return;
    }
    this.#parts = [Buffer.from(held.subarray(-keptEnd))];
    this.#length = keptEnd;
  }

  /** Gives the text of the message and begins the next one. */
  take(): string {
    const text = Buffer.concat(this.#parts).toString("utf8");
    const start = this.#start;
    this.#parts = [];
    this.#length = 0;
    this.#start = undefined;
    if (!start) return text;
    const end = text.indexOf(entriesEnd, Math.max(text.indexOf(entriesStart), 0));
    return start + text.slice(end + entriesEnd.length);
  }
}
