/*
 * Builds the preview shown for a link. The address is parsed first, and its hash is tried as a
 * link into the messenger, which yields a person, a chat or a single message. When that yields
 * nothing, a title and perhaps a picture are made from the words of the address, without fetching
 * the page.
 */
import type { Chat } from "#service/model/chat.ts";
import type { Message } from "#service/model/message.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { findPicture } from "#service/web/picture-search.ts";
import { findLocated } from "./chat-methods.ts";
import { textParam } from "./params.ts";
import type { RegistryContext, RegistryMethods } from "./registry.ts";

const hour = 3_600_000;

/**
 * An unknown guid gives undefined instead of an error, so a preview survives a sender who is gone.
 */
const describeUser = ({ world }: RegistryContext, guid = "") => {
  const person = world.people.get(guid);
  return person && { guid, display_name: person.displayName, last_seen: person.lastSeen };
};

const describeChat = ({ id, record, memberGuids }: Chat) => ({
  chat_id: id,
  name: record.name,
  description: record.description,
  member_count: memberGuids.length,
});

const describeMessage = (context: RegistryContext, chat: Chat, { from, timestamp, plain }: Message) => ({
  chat: describeChat(chat),
  user: describeUser(context, from),
  text: plain?.Text?.MessageText ?? "",
  timestamp,
  mentioned_users: plain?.MentionedUserIds?.map(guid => describeUser(context, guid)),
});

/** What a link of the messenger itself leads to. */
function describeOwnLink(context: RegistryContext, hash: string) {
  const { world, guid } = context;
  // "#/chats/abc/1700" gives the kind "chats", the value "abc" and the timestamp "1700". Without a
  // match the empty array leaves kind and value at their defaults and no chat is looked up.
  const [, kind = "", value = "", timestamp] = /^#\/(join|c|chats|user)\/([^/?]+)(?:\/(\d+))?/.exec(hash) ?? [];
  // An unknown person still gives an object, so the caller does not fall back to a page preview.
  if (kind === "user") return { user: describeUser(context, value) };
  const name = { join: "invite_hash", c: "alias", chats: "chat_id" }[kind];
  const chat = name && findLocated(world, { [name]: decodeURIComponent(value) });
  if (!chat || (kind === "chats" && !world.may(chat, guid, "read"))) return undefined;
  // Without a timestamp Number gives NaN, which equals nothing, so the chat itself is described.
  const message = chat.messages.find(each => each.timestamp === Number(timestamp));
  return message ? { message: describeMessage(context, chat, message) } : { chat: describeChat(chat) };
}

/** The service reads no foreign pages: it shows what the address itself tells. */
function describePage({ hostname, pathname }: URL) {
  // "/oak-shelf_low" gives "oak", "shelf", "low" and the title "Oak shelf low". An empty path
  // falls back to the host name.
  const [first = hostname, ...words] = decodeURIComponent(pathname)
    .split(/[/_-]+/)
    .filter(Boolean);
  const title = [`${first[0]?.toUpperCase()}${first.slice(1)}`, ...words].join(" ");
  // The picture is sought by the last word after the first, so a path of one word passes
  // undefined.
  const image = findPicture(words.at(-1));
  return { title, ...(image && { image, description: `A page of ${hostname} with a picture of it` }) };
}

export const previewMethods: RegistryMethods = {
  get_url_preview: (context, params) => {
    const url = textParam(params, "url");
    if (!URL.canParse(url)) throw new HttpRefusal(400, "bad_request", "No address");
    const page = new URL(url);
    // Only undefined from describeOwnLink leads to the page preview.
    return { url, ttl: hour, ...(describeOwnLink(context, page.hash) ?? { preview: describePage(page) }) };
  },
};
