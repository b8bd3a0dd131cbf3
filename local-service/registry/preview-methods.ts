import type { Chat } from "#service/model/chat.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { findLocated } from "./chat-methods.ts";
import { textParam } from "./params.ts";
import type { RegistryContext, RegistryMethods } from "./registry.ts";

const hour = 3_600_000;

/** The chat that a link of the messenger itself leads to. */
function findLinkedChat({ world, guid }: RegistryContext, hash: string): Chat | undefined {
  const [, kind = "", value = ""] = /^#\/(join|c|chats)\/([^/?]+)/.exec(hash) ?? [];
  const name = { join: "invite_hash", c: "alias", chats: "chat_id" }[kind];
  const chat = name && findLocated(world, { [name]: decodeURIComponent(value) });
  return chat && (kind !== "chats" || world.may(chat, guid, "read")) ? chat : undefined;
}

export const previewMethods: RegistryMethods = {
  get_url_preview: (context, params) => {
    const url = textParam(params, "url");
    if (!URL.canParse(url)) throw new HttpRefusal(400, "bad_request", "No address");
    const { hash, hostname, pathname } = new URL(url);
    const chat = findLinkedChat(context, hash);
    if (chat)
      return {
        url,
        ttl: hour,
        chat: { chat_id: chat.id, name: chat.record.name, member_count: chat.memberGuids.length },
      };
    // The service reads no foreign pages: it shows what the address itself tells.
    const [first = hostname, ...words] = decodeURIComponent(pathname)
      .split(/[/_-]+/)
      .filter(Boolean);
    const title = [`${first[0]?.toUpperCase()}${first.slice(1)}`, ...words].join(" ");
    return { url, ttl: hour, preview: { title } };
  },
};
