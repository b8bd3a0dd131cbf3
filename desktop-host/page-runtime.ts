/**
 * Runs in a page before its own scripts: gives the bridge script the part of `electron` that a preload script sees,
 * then runs it. It is sent to the browser as text, so it uses nothing from outside.
 */
function pageRuntime(
  binding: string,
  receiver: string,
  argv: string[],
  bridge: (
    require: (name: string) => unknown,
    process: { platform: string; argv: string[]; env: Record<string, string> },
    exports: object,
    module: { exports: object },
  ) => void,
  platform: string,
): void {
  const page = window as unknown as Record<string, unknown>;
  // The binding is taken into this closure and then removed from the window, so the page's own
  // scripts do not find it there. That happens before the test below, so frames and foreign
  // origins lose it too.
  const call = page[binding] as (text: string) => void;
  delete page[binding];
  if (window.top !== window || location.origin !== "https://files") return;

  // The request is synchronous: the page stands still until the answer is there, which sendSync
  // needs to return a value. An empty answer becomes undefined, since JSON.parse would throw on
  // it.
  const ask = (question: object): unknown => {
    const request = new XMLHttpRequest();
    request.open("POST", "https://files/.host/ask", false);
    request.send(JSON.stringify(question));
    return request.responseText ? JSON.parse(request.responseText) : undefined;
  };
  interface Message {
    channel?: string;
    args?: unknown[];
    id?: number;
    result?: unknown;
    error?: string;
    hidden?: boolean;
  }
  const setHidden = (hidden: boolean) => {
    // Properties on the document itself hide the built-in getters. They must be configurable, or
    // the second call would throw.
    Object.defineProperty(document, "visibilityState", { value: hidden ? "hidden" : "visible", configurable: true });
    Object.defineProperty(document, "hidden", { value: hidden, configurable: true });
    document.dispatchEvent(new Event("visibilitychange"));
  };
  // Closing asks first, leaving for another page of ours does not.
  let isNavigating = false;
  window.addEventListener("load", () =>
    (window as { navigation?: EventTarget }).navigation?.addEventListener("navigate", event => {
      // A jump to "#part" keeps the document, so it does not count as leaving, and closing
      // afterwards still asks.
      isNavigating = !(event as Event & { hashChange?: boolean }).hashChange;
    }),
  );
  window.addEventListener("beforeunload", event => {
    if (!isNavigating) event.preventDefault();
  });
  type Listener = (event: object, ...args: unknown[]) => void;
  const listeners = new Map<string, Set<Listener>>();
  const pending = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  let lastId = 0;
  // One function takes all that the host sends, told apart by its fields: "hidden" first, then a
  // message without an id is an event for listeners, and one with an id settles an invoke. The
  // property is neither writable nor configurable, so page scripts cannot replace it.
  Object.defineProperty(page, receiver, {
    value: (message: Message) => {
      if (message.hidden !== undefined) return setHidden(message.hidden);
      if (message.id === undefined) {
        // Runs over a copy, so a listener that adds or removes others does not change this round.
        for (const listener of [...(listeners.get(message.channel ?? "") ?? [])]) listener({}, ...(message.args ?? []));
        return;
      }
      const request = pending.get(message.id);
      pending.delete(message.id);
      // The presence of an error decides, so a handler that returned nothing still resolves. An
      // unknown id is ignored.
      if (message.error === undefined) request?.resolve(message.result);
      else request?.reject(new Error(message.error));
    },
  });
  const ipcRenderer = {
    on(channel: string, listener: Listener) {
      // A set keeps a listener once, even if it is added twice to the same channel.
      listeners.set(channel, (listeners.get(channel) ?? new Set()).add(listener));
      return ipcRenderer;
    },
    removeListener(channel: string, listener: Listener) {
      listeners.get(channel)?.delete(listener);
      return ipcRenderer;
    },
    send: (channel: string, ...args: unknown[]) => call(JSON.stringify({ channel, args })),
    sendSync: (channel: string, ...args: unknown[]) => ask({ channel, args }),
    invoke: (channel: string, ...args: unknown[]) =>
      new Promise((resolve, reject) => {
        // The entry is stored before the message leaves, so a reply finds it. The first call gets
        // the id 1.
        pending.set(++lastId, { resolve, reject });
        call(JSON.stringify({ id: lastId, channel, args }));
      }),
  };
  const contextBridge = {
    exposeInMainWorld: (name: string, value: unknown) => Object.defineProperty(page, name, { value, enumerable: true }),
  };
  const webFrame = { setVisualZoomLevelLimits() {} };

  // Handshakes do not pass the request hook, so the host is asked for their headers before each one.
  const NativeSocket = WebSocket;
  window.WebSocket = new Proxy(NativeSocket, {
    construct(target, args: [string | URL, ...unknown[]]) {
      ask({ socket: String(args[0]) });
      return Reflect.construct(target, args) as object;
    },
  });

  const module = { exports: {} };
  // The require given to the bridge ignores the name: each module it asks for is this same object.
  bridge(() => ({ ipcRenderer, contextBridge, webFrame }), { platform, argv, env: {} }, module.exports, module);
}

export interface PageRuntimeOptions {
  binding: string;
  receiver: string;
  bridgeSource: string;
  argv: string[];
}

export function buildPageScript({ binding, receiver, bridgeSource, argv }: PageRuntimeOptions): string {
  // The line break keeps a "//" comment at the end of the source from swallowing the closing
  // brace.
  const bridge = `function (require, process, exports, module) {${bridgeSource}\n}`;
  const values = [binding, receiver, argv].map(value => JSON.stringify(value)).join(", ");
  // The order must match the parameters of pageRuntime. The bridge goes in as code, the other
  // values as JSON literals.
  return `(${pageRuntime.toString()})(${values}, ${bridge}, ${JSON.stringify(process.platform)});`;
}
