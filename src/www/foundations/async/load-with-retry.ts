import { pause } from "#shared/async/pause.ts";
import { jitter } from "#shared/random/jitter.ts";
import { waitUntilOnline } from "#www/foundations/connection/network-status-watcher.ts";

export interface LoadOptions {
  maxRetryCount?: number;
  timeout?: number;
}

/** For code and texts that load lazily: pauses between attempts, and waits for the network while there is none. */
export async function loadWithRetry<T>(
  load: () => Promise<T>,
  { maxRetryCount = 3, timeout = 300 }: LoadOptions = {},
): Promise<T> {
  const nextPause = jitter(timeout, timeout / 2);
  let delay = nextPause();
  for (let attempt = 1; ; attempt++) {
    try {
      return await load();
    } catch (error) {
      if (attempt >= maxRetryCount) throw error;
    }
    if (navigator.onLine) {
      await pause(delay);
      delay = nextPause(delay * 2);
    } else {
      await waitUntilOnline();
    }
  }
}
