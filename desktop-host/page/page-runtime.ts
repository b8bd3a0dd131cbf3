import { createWireCodec } from "./wire-codec.ts";

type Listener = (event: object, ...args: unknown[]) => void;
type Crossing = (value: unknown) => unknown;

/** What the host sends to a page. */
export type HostMessage =
  | { kind: "message"; channel: string; args: unknown[] }
  | { kind: "result"; id: number; result?: unknown; error?: string }
  | { kind: "hidden"; value: boolean }
  | { kind: "spellcheck"; value: boolean };

export interface PageRuntimeOptions {
  binding: string;
  receiver: string;
  secret: string;
  questionAddress: string;
  argv: string[];
  platform: string;
}

type BridgeScript = (
  require: (name: string) => unknown,
  process: { platform: string; argv: string[]; env: Record<string, string> },
  exports: object,
  module: { exports: object },
) => void;

/**
 * Runs in a page before its own scripts: gives the bridge script the part of `electron` that a preload script sees,
 * then runs it. It is sent to the browser as text, so it uses nothing from outside.
 */
function pageRuntime(options: PageRuntimeOptions, codecOf: typeof createWireCodec, bridge: BridgeScript): void {
  const page = window as unknown as Record<string, unknown>;
  const call = page[options.binding] as (text: string) => void;
  delete page[options.binding];
  if (window.top !== window || location.origin !== "https://files" || location.pathname.startsWith("/.host/")) return;

  const Bytes = Uint8Array as typeof Uint8Array & { fromBase64(text: string): Uint8Array };
  const codec = codecOf({
    toText: value => (value as Uint8Array & { toBase64(): string }).toBase64(),
    fromText: text => Bytes.fromBase64(text),
  });
  const tell = (message: object) => call(codec.encode(message));
  const ask = (question: object): unknown => {
    const request = new XMLHttpRequest();
    request.open("POST", options.questionAddress, false);
    request.send(`${options.secret}\n${codec.encode(question)}`);
    return request.responseText ? codec.decode(request.responseText) : undefined;
  };

  // Closing asks first, leaving for another page of ours does not.
  let isNavigating = false;
  type NavigateEvent = Event & { destination: { sameDocument: boolean } };
  (window as { navigation?: EventTarget }).navigation?.addEventListener("navigate", event => {
    if ((event as NavigateEvent).destination.sameDocument) return;
    isNavigating = true;
    // The way may be refused, and then the page stays.
    setTimeout(() => {
      isNavigating = false;
    }, 500);
  });
  window.addEventListener("beforeunload", event => {
    if (!isNavigating) event.preventDefault();
  });
  // A browser has shortcuts of its own (new window, reload, print ...), the real shell has only those of its menu.
  const editing = /^Key[ABCIUVXYZ]$/;
  const isBrowserShortcut = ({ code, ctrlKey, altKey }: KeyboardEvent) =>
    /^F\d+$/.test(code) ||
    (altKey && /^(Arrow(Left|Right)|Home)$/.test(code)) ||
    (ctrlKey && !altKey && /^(Key|Digit|Numpad|Minus|Equal)/.test(code) && !editing.test(code));
  window.addEventListener(
    "keydown",
    event => {
      if (!isBrowserShortcut(event)) return;
      // Added now, it runs after the page's own listeners, which must not find the event refused. One of them may
      // have stopped the event: then the next one comes here, and that is none of ours.
      const refuse = (late: Event) => late === event && late.preventDefault();
      window.addEventListener("keydown", refuse, { once: true });
    },
    { capture: true },
  );
  window.addEventListener("contextmenu", event => {
    if (event.defaultPrevented) return;
    event.preventDefault();
    const target = event.target instanceof Element ? event.target : document.documentElement;
    const field = target.closest("input, textarea, [contenteditable]:not([contenteditable=false])");
    const isEditable = field !== null && !(field as HTMLInputElement).disabled;
    const selectionText = String(getSelection() ?? "");
    const isSelected =
      selectionText !== "" ||
      ("selectionStart" in (field ?? {}) &&
        (field as HTMLInputElement).selectionStart !== (field as HTMLInputElement).selectionEnd);
    const image = target.closest("img, canvas");
    tell({
      kind: "contextmenu",
      params: {
        x: event.clientX,
        y: event.clientY,
        frameURL: "",
        pageURL: location.href,
        linkURL: target.closest("a")?.href ?? "",
        srcURL: (image as HTMLImageElement | null)?.src ?? "",
        hasImageContents: image !== null,
        isEditable,
        selectionText,
        misspelledWord: "",
        dictionarySuggestions: [],
        editFlags: {
          canUndo: isEditable && document.queryCommandEnabled("undo"),
          canRedo: isEditable && document.queryCommandEnabled("redo"),
          canCut: isEditable && isSelected,
          canCopy: isSelected,
          canPaste: isEditable,
          canDelete: isEditable && isSelected,
          canSelectAll: true,
        },
      },
    });
  });

  const listeners = new Map<string, Set<Listener>>();
  const pending = new Map<number, { resolve(value: unknown): void; reject(error: Error): void }>();
  let lastId = 0;
  const setHidden = (hidden: boolean) => {
    Object.defineProperty(document, "visibilityState", { value: hidden ? "hidden" : "visible", configurable: true });
    Object.defineProperty(document, "hidden", { value: hidden, configurable: true });
    document.dispatchEvent(new Event("visibilitychange"));
  };
  const receive = (message: HostMessage) => {
    if (message.kind === "hidden") {
      setHidden(message.value);
    } else if (message.kind === "spellcheck") {
      document.documentElement.spellcheck = message.value;
    } else if (message.kind === "message") {
      for (const listener of [...(listeners.get(message.channel) ?? [])]) listener({}, ...message.args);
    } else {
      const request = pending.get(message.id);
      pending.delete(message.id);
      if (message.error === undefined) request?.resolve(message.result);
      else request?.reject(new Error(message.error));
    }
  };
  Object.defineProperty(page, options.receiver, {
    value: (text: string) => receive(codec.decode(text) as HostMessage),
  });

  const ipcRenderer = {
    on(channel: string, listener: Listener) {
      listeners.set(channel, (listeners.get(channel) ?? new Set()).add(listener));
      return ipcRenderer;
    },
    removeListener(channel: string, listener: Listener) {
      listeners.get(channel)?.delete(listener);
      return ipcRenderer;
    },
    send: (channel: string, ...args: unknown[]) => tell({ kind: "message", channel, args }),
    sendSync: (channel: string, ...args: unknown[]) => ask({ channel, args }),
    invoke: (channel: string, ...args: unknown[]) =>
      new Promise((resolve, reject) => {
        pending.set(++lastId, { resolve, reject });
        tell({ kind: "invoke", id: lastId, channel, args });
      }),
  };

  // As between isolated worlds: plain values arrive as frozen copies, and a function as a new one each time.
  const cross: Crossing = value => {
    if (typeof value === "function") return (...args: unknown[]) => cross(value(...args.map(cross)));
    if (typeof value !== "object" || value === null) return value;
    if (value instanceof Promise) return value.then(cross);
    if (Array.isArray(value)) return Object.freeze(value.map(cross));
    if (Object.getPrototypeOf(value) !== Object.prototype) return value;
    return Object.freeze(Object.fromEntries(Object.entries(value).map(([key, item]) => [key, cross(item)])));
  };
  const contextBridge = {
    exposeInMainWorld: (name: string, value: unknown) =>
      Object.defineProperty(page, name, { value: cross(value), enumerable: true }),
    executeInMainWorld: ({ func, args = [] }: { func: (...args: unknown[]) => unknown; args?: unknown[] }) =>
      cross(func(...args.map(cross))),
  };
  const webFrame = { setVisualZoomLevelLimits() {} };

  // Handshakes do not pass the request hook, so the host is asked for their headers before each one.
  window.WebSocket = new Proxy(WebSocket, {
    construct(target, args: [string | URL, ...unknown[]]) {
      ask({ socket: new URL(args[0], location.href).href });
      return Reflect.construct(target, args) as object;
    },
  });

  const module = { exports: {} };
  const { platform, argv } = options;
  bridge(() => ({ ipcRenderer, contextBridge, webFrame }), { platform, argv, env: {} }, module.exports, module);
}

export function buildPageScript(options: PageRuntimeOptions, bridgeSource: string): string {
  const bridge = `function (require, process, exports, module) {${bridgeSource}\n}`;
  return `(${pageRuntime})(${JSON.stringify(options)}, ${createWireCodec}, ${bridge});`;
}
