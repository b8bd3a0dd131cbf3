/*
 * Searches people, chats and messages by the beginnings of words, and pages through the media of
 * one chat. Both the text and the query are folded and split in the same way, so everything here,
 * and the name searches elsewhere that use matchesPerson, follow one rule. Access is settled
 * before results are built: by the read right on chats, by privacy settings for people, and by the
 * point up to which the caller has cleared a chat in the message search.
 */
import type { Chat } from "#service/model/chat.ts";
import type { Message } from "#service/model/message.ts";
import type { Person } from "#service/model/person.ts";
import { isAllowed } from "#service/model/privacy.ts";
import type { World } from "#service/model/world.ts";
import { toRegistryChat } from "#service/wire/wire-chat.ts";
import { toServerMessageFor } from "#service/wire/wire-message.ts";
import { toRegistryUser } from "#service/wire/wire-person.ts";
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import { chatParam, limitParam, optionalText, textList } from "./params.ts";
import type { RegistryMethods } from "./registry.ts";

/**
 * Case and the difference between "ё" and "е" do not count: "Ёлка" is found by "елка".
 */
const fold = (text: string) => text.toLocaleLowerCase().replaceAll("ё", "е");
/** Every word that was typed begins some word of the text. */
const matches = (text: string, query: string) => {
  // Anything but letters and digits separates words, so "ann pet" fits "Anna-Maria Petrova", while
  // "nna" does not.
  const words = fold(text).split(/[^\p{L}\p{N}]+/u);
  // An empty query splits into one empty part, which begins every word, so it fits everything.
  return fold(query)
    .split(/[^\p{L}\p{N}]+/u)
    .every(part => words.some(word => word.startsWith(part)));
};

export const matchesPerson = (person: Person, query: string) =>
  matches([person.displayName, person.nickname, person.email, person.position].join(" "), query);

/**
 * The searchable text of a message. A deleted one gives an empty text, and join turns missing
 * parts into empty ones.
 */
export const textOf = ({ plain, deleted }: Message): string =>
  deleted
    ? ""
    : [plain?.Text?.MessageText, plain?.Gallery?.Text, plain?.MiscFile?.FileInfo?.Name, plain?.Poll?.Title].join(" ");

/**
 * Takes up to limit hits from each chat, newest first, then merges and cuts. More than limit from
 * one chat could never survive the final cut, so stopping early loses nothing.
 */
function findMessages(world: World, guid: string, chats: Iterable<Chat>, query: string, limit: number) {
  const found: { message: Message; chat: Chat }[] = [];
  for (const chat of chats) {
    const start = chat.clearedUntil.get(guid) ?? 0;
    for (let index = chat.messages.length - 1, taken = 0; index >= 0 && taken < limit; index--) {
      const message = chat.messages[index];
      // Messages are expected in rising order of time: the first one at or before the cleared
      // point ends the walk through this chat.
      if (!message || message.timestamp <= start) break;
      if (message.system || !matches(textOf(message), query)) continue;
      found.push({ message, chat });
      taken += 1;
    }
  }
  found.sort((a, b) => b.message.timestamp - a.message.timestamp);
  return found.slice(0, limit).map(({ message, chat }) => ({
    entity: "message",
    data: toServerMessageFor(world, message, chat, guid),
  }));
}

export const searchMethods: RegistryMethods = {
  search: ({ world, guid }, params) => {
    const query = optionalText(params, "query") ?? "";
    const limit = limitParam(params, 10);
    // With a chat_id only that chat is searched for messages; the finders for users and chats do
    // not use the scope.
    const scope = params.chat_id ? [chatParam(world, guid, params, "read")] : world.chatsOf(guid);
    // Leaves out the caller and everybody whose privacy settings keep the caller from finding
    // them.
    const users = () =>
      [...world.people.values()]
        .filter(person => person.guid !== guid && matchesPerson(person, query))
        .filter(person => isAllowed(world, person.guid, "search", guid))
        .map(person => ({ entity: "user", data: toRegistryUser(person) }));
    // Threads and private chats are never listed, and the rest only if the caller may read them.
    const chats = () =>
      [...world.chats.values()]
        .filter(chat => !chat.thread && !chat.isPrivate && matches(chat.record.name, query))
        .filter(chat => world.may(chat, guid, "read"))
        .map(chat => ({
          entity: "chat",
          data: toRegistryChat(world, chat, guid),
          member_count: chat.memberGuids.length,
        }));
    const finders: Record<string, () => object[]> = {
      users,
      chats,
      users_and_chats: () => [...users(), ...chats()],
      // A blank query would fit every message, so it gives none. For users and chats it lists
      // everybody and everything permitted.
      messages: () => (query.trim() ? findMessages(world, guid, scope, query, limit) : []),
    };
    const result: Record<string, { items: object[]; total: number }> = {};
    for (const entity of textList(params.entities)) {
      // An unknown entity still gets an entry, with no items. The own-property test keeps a name
      // such as "constructor" from reaching an inherited function.
      const items = Object.hasOwn(finders, entity) ? (finders[entity]?.() ?? []) : [];
      result[entity] = { items: items.slice(0, limit), total: items.length };
    }
    return result;
  },
  get_media_messages: ({ world, guid }, params) => {
    const chat = chatParam(world, guid, params, "read");
    const types = textList(params.types);
    const query = optionalText(params, "query") ?? "";
    const fitting = chat.messages.filter(
      message => types.some(type => hasMedia(message, type)) && (!query || matches(textOf(message), query)),
    );
    // Without a pivot no timestamp is greater than infinity, so the window ends at the newest
    // message.
    const pivot = typeof params.pivot_id === "number" ? params.pivot_id : Number.POSITIVE_INFINITY;
    const after = fitting.findIndex(message => message.timestamp > pivot);
    const middle = after < 0 ? fitting.length : after;
    // Timestamps 10, 20, 30, 40, 50 with pivot 30 give middle 3. With prev 2 and next 1 the window
    // runs from index 1 to 4 and holds 20, 30 and 40: the pivot itself counts among the previous
    // ones. The maximum with 0 keeps a large prev from giving a negative start, which slice would
    // count from the end.
    const first = Math.max(0, middle - limitParam(params, 5, "prev"));
    const messages = fitting.slice(first, middle + limitParam(params, 5, "next"));
    return {
      info: { has_prev: first > 0 },
      messages: messages.map(message => toServerMessageFor(world, message, chat, guid)),
      metadata: messages.map(message => ({ links: linksOf(message).map(url => ({ url })) })),
    };
  },
};

/**
 * An address ends at white space or at a closing bracket, so a link in Markdown parentheses comes
 * out without the ")".
 */
const linksOf = (message: Message) => textOf(message).match(/https?:\/\/[^\s)>\]]+/g) ?? [];

/** What a message passes on counts as its own. */
function hasMedia(message: Message, type: string): boolean {
  const { plain, forwarded = [], deleted } = message;
  if (deleted) return false;
  if (type === "link") return linksOf(message).length > 0;
  if (type === "important") return plain?.IsImportant === true;
  // The message's own content and each forwarded payload are tried in turn. Links and importance
  // above are read from the message alone.
  return [plain, ...forwarded.map(({ Payload }) => Payload)].some(content => content && holdsMedia(content, type));
}

function holdsMedia({ MiscFile, Voice, Image, Gallery }: WirePlainMessage, type: string): boolean {
  if (type === "file") return MiscFile !== undefined;
  if (type === "voice") return Voice !== undefined;
  // Every type name not handled before means pictures, single or in a gallery.
  return Image !== undefined || Gallery !== undefined;
}
