/*
 * Listens to the document's key events once and hands them to the subscribers of the matching
 * combination. There is one listener set for each pairing of keydown or keyup with the capture or
 * bubble phase. A subscription turns its descriptor into string keys, and each event is turned
 * into the same kind of string, so finding the callbacks is one map lookup. Before that lookup,
 * layers get their turn and can end the matter by preventing the default.
 */
import { Signal } from "#shared/signal/signal.ts";
import { closeTopLayerByKey, isEscapeSpent } from "#www/uikit/services/layers/layer-stack.ts";
import {
  expandHotkeyDescriptor,
  hotkeyDescriptorKey,
  normalizeHotkey,
  type PartialHotkey,
  resolveModKey,
} from "./hotkey-descriptor.ts";
import { keyEventDescriptor } from "./key-event-descriptor.ts";

/** A true answer means "handled": older subscribers are not asked. */
export type HotkeyCallback = (event: KeyboardEvent) => unknown;
export type HotkeyEventName = "keydown" | "keyup";

export interface HotkeySubscribeOptions {
  eventName?: HotkeyEventName | undefined;
  capture?: boolean | undefined;
}

/** The subscribers of one kind and phase of key events, newest first. */
class KeyEventListenerSet {
  readonly onBeforeCall = new Signal<KeyboardEvent>();
  readonly #listeners = new Map<string, HotkeyCallback[]>();

  add(key: string, callback: HotkeyCallback): void {
    // Builds a new array, so a callback that subscribes during a dispatch does not disturb the
    // loop that is running.
    this.#listeners.set(key, [callback, ...(this.#listeners.get(key) ?? [])]);
  }

  remove(key: string, callback: HotkeyCallback): void {
    const callbacks = this.#listeners.get(key) ?? [];
    const index = callbacks.indexOf(callback);
    // An unknown callback has index -1, which would cut off the last entry, so nothing is deleted
    // then. A callback that was added twice loses one entry per call.
    const rest = callbacks.toSpliced(index, index < 0 ? 0 : 1);
    if (rest.length) this.#listeners.set(key, rest);
    else this.#listeners.delete(key);
  }

  /**
   * An arrow field, because it is passed to `addEventListener` bare and still needs its `this`.
   */
  dispatch = (event: KeyboardEvent): void => {
    this.onBeforeCall.dispatch(event);
    if (event.defaultPrevented) return;
    for (const callback of this.#listeners.get(hotkeyDescriptorKey(keyEventDescriptor(event))) ?? []) {
      // Either a truthy answer or a prevented default ends the round.
      if (callback(event) || event.defaultPrevented) return;
    }
  };
}

const setKey = (eventName: string, capture = false) => `${eventName}/${capture}`;

class HotkeyRegistry {
  readonly #sets = new Map<string, KeyEventListenerSet>();
  readonly #listening = new AbortController();

  constructor() {
    for (const eventName of ["keydown", "keyup"] as const) {
      for (const capture of [false, true]) {
        const set = new KeyEventListenerSet();
        this.#sets.set(setKey(eventName, capture), set);
        document.addEventListener(eventName, set.dispatch, { capture, signal: this.#listening.signal });
      }
    }
    // An open layer is asked before any shortcut, and a key press that closed one is over.
    this.#sets.get(setKey("keydown"))?.onBeforeCall.addListener(closeTopLayerByKey);
    // The capture phase on the document comes before the bubble phase, so stopping here also keeps
    // the event from the keyup subscribers that bubble.
    this.#sets.get(setKey("keyup", true))?.onBeforeCall.addListener(event => {
      if (!isEscapeSpent(event)) return;
      event.preventDefault();
      event.stopPropagation();
    });
  }

  subscribe(descriptor: PartialHotkey, callback: HotkeyCallback, options: HotkeySubscribeOptions = {}): () => void {
    const { eventName = "keyup", capture = false } = options;
    const set = this.#sets.get(setKey(eventName, capture));
    if (!set) return () => {};
    // The order matters: "Mod" must become a real key before it can be split into sides. On keyup
    // outside macOS it gives "0000ControlLeft" and "0000ControlRight".
    const keys = expandHotkeyDescriptor(resolveModKey(normalizeHotkey(descriptor), eventName)).map(hotkeyDescriptorKey);
    for (const key of keys) set.add(key, callback);
    return () => {
      for (const key of keys) set.remove(key, callback);
    };
  }

  /**
   * One signal serves all four document listeners, so this ends them together, and nothing in the
   * class attaches them again.
   */
  removeEventListener(): void {
    this.#listening.abort();
  }
}

export const hotkeyRegistry = new HotkeyRegistry();
