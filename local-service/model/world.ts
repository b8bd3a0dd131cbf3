/*
 * Holds the state of the service in memory and ties the single models to the store. At the start,
 * load passes each saved record to the loader for its kind, which fills memory without saving
 * again. Later changes go through the save methods, which write to the store. The index from
 * people to their chats is not saved but derived from the member lists.
 */
import { Clock } from "#service/clock.ts";
import type { Store } from "#service/store.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import { Buckets } from "./buckets.ts";
import { Chat, type ChatRecord, type ReadPosition } from "./chat.ts";
import { DiskUploads } from "./disk-uploads.ts";
import { Files } from "./files.ts";
import type { Message } from "./message.ts";
import type { Person } from "./person.ts";
import { Presence } from "./presence.ts";
import { type ChatRight, rightsOf } from "./rights.ts";
import { Tokens } from "./tokens.ts";

/** Sends a message to every session of these people, and to every session that watches the chat. */
export type Deliver = (guids: Iterable<string>, message: ServerMessage, watchedChatId?: string) => void;

/** Everybody, their chats and messages. Held in memory; each change is also saved. */
export class World {
  readonly people = new Map<string, Person>();
  readonly chats = new Map<string, Chat>();
  readonly clock = new Clock();
  readonly presence = new Presence();
  readonly store: Store;
  readonly deliver: Deliver;
  readonly buckets: Buckets;
  readonly files: Files;
  readonly diskUploads = new DiskUploads();
  readonly tokens: Tokens;
  /** Called for each new message once it is in its chat. */
  readonly onMessage: ((message: Message, chat: Chat) => void)[] = [];
  /**
   * Derived from the members in the chat records; changing those without setMember would leave it
   * out of step.
   */
  readonly #chatsOf = new Map<string, Set<Chat>>();

  constructor(store: Store, deliver: Deliver, filesFolder?: string) {
    this.store = store;
    this.deliver = deliver;
    this.buckets = new Buckets(store);
    this.files = new Files(store, filesFolder);
    this.tokens = new Tokens(store);
  }

  load(): void {
    // Records of a kind that has no loader are skipped.
    this.store.load((kind, id, value) => this.#loaders[kind]?.(id, value as never));
  }

  /** Chats stand before what belongs to them: kinds are loaded in the order of their names. */
  readonly #loaders: Record<string, (id: string, value: never) => void> = {
    // The loaders look up buckets, files and tokens only when they run, so this table may be set
    // up before the constructor has assigned those fields.
    bucket: (id, bucket) => this.buckets.load(id, bucket),
    chat: (_, record: ChatRecord) => this.#hold(new Chat(record)),
    cleared: (id, { timestamp }: { timestamp: number }) =>
      this.#forReader(id, (chat, guid) => chat.clearedUntil.set(guid, timestamp)),
    file: (id, record) => this.files.load(id, record),
    message: (_, message: Message) => {
      // append adds at the end without sorting, and Chat finds messages by halving, so they have
      // to arrive in ascending time. A message whose chat is not held is dropped, though the clock
      // still gets its timestamp.
      this.chats.get(message.chatId)?.append(message);
      this.clock.startAfter(message.timestamp);
    },
    person: (_, person: Person) => this.people.set(person.guid, person),
    read: (id, position: ReadPosition) => this.#forReader(id, (chat, guid) => chat.read.set(guid, position)),
    token: (hash, record) => this.tokens.load(hash, record),
  };

  chatsOf(guid: string): ReadonlySet<Chat> {
    // For a known person this is the live set of the index, which changes with later joins and
    // departures; others get a fresh empty one that is not kept.
    return this.#chatsOf.get(guid) ?? new Set();
  }

  findPerson(login: string): Person | undefined {
    for (const person of this.people.values()) if (person.login === login) return person;
    return undefined;
  }

  /** The chat that holds a thread; nothing for other chats. */
  parentOf(chat: Chat): Chat | undefined {
    const thread = chat.thread;
    // Also undefined for a thread whose parent is not held; rightsOf then judges the thread like a
    // group, by its own members.
    return thread && this.chats.get(thread.chatId);
  }

  rightsOf(chat: Chat, guid: string): ChatRight[] {
    return rightsOf(chat, guid, this.parentOf(chat));
  }

  may(chat: Chat, guid: string, right: ChatRight): boolean {
    return this.rightsOf(chat, guid).includes(right);
  }

  addChat(record: ChatRecord): Chat {
    const chat = new Chat(record);
    this.#hold(chat);
    this.saveChat(chat);
    return chat;
  }

  saveChat(chat: Chat): void {
    this.store.save("chat", chat.id, chat.record);
  }

  savePerson(person: Person): void {
    this.people.set(person.guid, person);
    this.store.save("person", person.guid, person);
  }

  saveMessage(message: Message): void {
    // Chat and timestamp form the id, so an edited message is saved under the same id as before.
    // Putting a new message into its chat is left to the caller.
    this.store.save("message", `${message.chatId} ${message.timestamp}`, message);
  }

  saveRead(chat: Chat, guid: string, position: ReadPosition): void {
    chat.read.set(guid, position);
    this.store.save("read", `${chat.id} ${guid}`, position);
  }

  saveCleared(chat: Chat, guid: string, timestamp: number): void {
    chat.clearedUntil.set(guid, timestamp);
    this.store.save("cleared", `${chat.id} ${guid}`, { timestamp });
  }

  /**
   * Changes the record and the index together but saves nothing; the new member list reaches the
   * store with saveChat. Passing undefined removes the person.
   */
  setMember(chat: Chat, guid: string, member: Chat["record"]["members"][string] | undefined): void {
    if (member) chat.record.members[guid] = member;
    else delete chat.record.members[guid];
    this.#index(chat, guid, member !== undefined);
  }

  /**
   * The index holds Chat objects, not ids: holding a second Chat with the same id would leave the
   * first one in the sets of its members.
   */
  #hold(chat: Chat): void {
    this.chats.set(chat.id, chat);
    for (const guid of chat.memberGuids) this.#index(chat, guid, true);
  }

  #index(chat: Chat, guid: string, belongs: boolean): void {
    const chats = this.#chatsOf.get(guid) ?? new Set();
    this.#chatsOf.set(guid, chats);
    if (belongs) chats.add(chat);
    else chats.delete(chat);
  }

  #forReader(id: string, visit: (chat: Chat, guid: string) => void): void {
    // Takes apart the ids that saveRead and saveCleared write, so neither part may hold a space.
    // Entries for a chat that is not held are skipped.
    const [chatId = "", guid = ""] = id.split(" ");
    const chat = this.chats.get(chatId);
    if (chat) visit(chat, guid);
  }
}
