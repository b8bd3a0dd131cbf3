/*
 * Keeps track of who is typing in which chat and drops each typist when their time runs out. An
 * update stores the entry and starts a timer, which removes it again unless another update comes
 * first. Timers live in a map of their own, keyed by chat and user, so entries and timers have to
 * be removed together. Listeners of onChange learn which chats changed.
 */
import { Signal } from "#shared/signal/signal.ts";
import type { TypingEvent } from "#www/chats/model/server-event.ts";
import { LruCache } from "#www/foundations/collections/lru-cache.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";

const maxTypingTime = 60000;

export type TypingEntry = Pick<TypingEvent, "type" | "processing">;

export interface TypingChange {
  chatIds: ReadonlySet<string>;
  reason: "added" | "removed";
}

interface TypingChat {
  chatId: string;
  typing: Map<string, TypingEntry>;
}

interface Typist {
  chat_id: string;
  guid: string;
}

/** Who is writing where, for as long as they do. */
export class TypingStore {
  readonly onChange = new Signal<TypingChange>();
  readonly #chats = new LruCache<string, TypingChat>({ maxCacheSize: 200 });
  readonly #timeouts = new Map<string, ReturnType<typeof setTimeout>>();

  constructor(private readonly removalTimeout: number) {
    // A chat that the cache drops takes its typists along. Their timers are stopped, and listeners
    // get one "removed" change for the whole chat.
    this.#chats.onInvalidated.addListener(({ value: { chatId, typing } }) => {
      if (typing.size === 0) return;
      for (const guid of typing.keys()) this.#stopTimer({ chat_id: chatId, guid });
      this.onChange.dispatch({ chatIds: new Set([chatId]), reason: "removed" });
    });
  }

  get hasTypists(): boolean {
    return this.#timeouts.size > 0;
  }

  update({ chat_id, guid, type, processing, timeout_seconds }: TypingEvent): void {
    // The event gives seconds and the timer takes milliseconds: 5 becomes 5000, and 90 is cut to
    // 60000. If it is missing or 0, the default of this store applies.
    const lifetime = timeout_seconds ? Math.min(timeout_seconds * 1000, maxTypingTime) : this.removalTimeout;
    // Without this the older timer would remove the typist before the renewed time is over.
    this.#stopTimer({ chat_id, guid });
    const timer = setTimeout(() => this.remove(chat_id, guid), lifetime);
    this.#timeouts.set(`${chat_id}/${guid}`, timer);
    this.#add({ chat_id, guid }, { type, processing });
  }

  get(chatId: string): Set<string> | undefined {
    const chat = this.#chats.get(chatId);
    // A new set is built, so callers cannot change the stored map through it.
    return chat && new Set(chat.typing.keys());
  }

  getEntry(chatId: string, guid: string): TypingEntry | undefined {
    return this.#chats.get(chatId, { doNotBubble: true })?.typing.get(guid);
  }

  remove(chatId: string, guid: string): void {
    this.removeEach([{ chat_id: chatId, guid }]);
  }

  removeEach(typists: readonly Typist[]): void {
    const chatIds = new Set<string>();
    for (const typist of typists) {
      // delete() returns true only for a typist who was there, so unknown ones cause no change.
      // Several typists of one chat add its id once.
      if (this.#chats.get(typist.chat_id, { doNotBubble: true })?.typing.delete(typist.guid)) {
        this.#stopTimer(typist);
        chatIds.add(typist.chat_id);
      }
    }
    if (chatIds.size > 0) this.onChange.dispatch({ chatIds, reason: "removed" });
  }

  #add({ chat_id, guid }: Typist, entry: TypingEntry): void {
    const chat = this.#chats.get(chat_id) ?? { chatId: chat_id, typing: new Map<string, TypingEntry>() };
    const known = chat.typing.get(guid);
    chat.typing.set(guid, entry);
    this.#chats.add(chat_id, chat);
    // A repeated event has renewed the timer and the entry by now, but listeners hear only of a
    // new typist, type or processing text.
    if (known?.type === entry.type && known.processing?.text === entry.processing?.text) return;
    this.onChange.dispatch({ chatIds: new Set([chat_id]), reason: "added" });
  }

  #stopTimer({ chat_id, guid }: Typist): void {
    const key = `${chat_id}/${guid}`;
    clearTimeout(this.#timeouts.get(key));
    this.#timeouts.delete(key);
  }
}

/**
 * Typists stay for 3000 ms when neither the event nor the config gives a time.
 */
export const typingStore = new TypingStore(Number(appConfig.get("typingInterval") ?? 3000));
