import { useSyncExternalStore } from "react";
import { Signal } from "#shared/signal/signal.ts";

export interface Upload {
  /** Bytes of all files of the message. */
  readonly loaded: number;
  readonly total: number;
  /** Nothing is left of a message whose files are held back. */
  readonly cancel: () => void;
}

/** How far the files of messages have come on their way to the backend. */
class Uploads {
  readonly #running = new Map<string, Upload>();
  readonly #onChanged = new Signal();

  readonly subscribe = this.#onChanged.subscribe;

  get = (messageId: string): Upload | undefined => this.#running.get(messageId);

  set(messageId: string, upload: Upload): void {
    this.#running.set(messageId, upload);
    this.#onChanged.dispatch();
  }

  end(messageId: string): void {
    if (this.#running.delete(messageId)) this.#onChanged.dispatch();
  }
}

export const uploads = new Uploads();

export const useUpload = (messageId: string): Upload | undefined =>
  useSyncExternalStore(uploads.subscribe, () => uploads.get(messageId));
