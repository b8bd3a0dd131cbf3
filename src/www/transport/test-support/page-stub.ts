import { vi } from "vitest";
import { WebSocket } from "ws";

/** What the connection uses of a page: its socket, its network state and its events. */
export function stubPage(): { setOnline(isOnline: boolean): void } {
  const window = new EventTarget();
  const navigator = { onLine: true, userAgent: "test" };
  vi.stubGlobal("window", window);
  vi.stubGlobal("navigator", navigator);
  vi.stubGlobal("WebSocket", WebSocket);
  return {
    setOnline(isOnline) {
      navigator.onLine = isOnline;
      window.dispatchEvent(new Event(isOnline ? "online" : "offline"));
    },
  };
}

/** Lets real sockets work while the clock stands still. */
export async function until(test: () => unknown): Promise<void> {
  const start = performance.now();
  while (!test()) {
    if (performance.now() - start > 15000) throw new Error(`It never came true: ${test}`);
    await new Promise(resolve => setImmediate(resolve));
  }
}
