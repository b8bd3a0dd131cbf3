/*
 * Sends two kinds of lookup to the registry, a search by text and a request for media messages
 * around a point in a chat, and turns the wire records in the answers into the client's own
 * models. Requests go out in snake_case with defaults filled in, and what comes back passes
 * through the reader for its kind. The two methods share nothing but the transport, so neither
 * depends on the other having run.
 */
import type { RegistryChat, RegistryUser } from "#shared/protocol/registry-records.ts";
import type { ServerMessage } from "#shared/protocol/server-message.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { normalizeVeskGroupChat } from "#www/transport/wire/chat-readers.ts";
import { deserializePlainMessage } from "#www/transport/wire/plain-message-reader.ts";
import type { RegistryTransport } from "./registry-transport.ts";
import { deserializeRegistryUser } from "./registry-user-deserializers.ts";
import type { RegistryRequestConfig } from "./request-config.ts";

export type SearchEntity = "messages" | "users_and_chats" | "users" | "chats";

export interface SearchRequest {
  query: string;
  entities: SearchEntity[];
  limit?: number;
  chatId?: string | undefined;
  suggestChatId?: string | undefined;
  newChat?: boolean | undefined;
  inviteHash?: string | undefined;
  messagesFilter?: unknown;
}

export type SearchItem =
  | { entity: "message"; data: MessageRecord }
  | { entity: "user"; data: UserRecord }
  | { entity: "chat"; data: ChatRecord };

export type SearchResults = Partial<Record<SearchEntity, { items: SearchItem[]; total: number }>>;

type WireItem =
  | { entity: "message"; data: ServerMessage }
  | { entity: "user"; data: RegistryUser }
  | { entity: "chat"; data: RegistryChat };

/**
 * Picks the reader by the tag on the item itself, not by the section it came in, since the types
 * let one section hold items of mixed kinds. What is neither a message nor a user is read as a
 * chat, so a new kind on the wire needs a branch of its own above the last line.
 */
function readItem(item: WireItem): SearchItem {
  if (item.entity === "message") return { entity: item.entity, data: deserializePlainMessage(item.data) };
  if (item.entity === "user") return { entity: item.entity, data: deserializeRegistryUser(item.data) };
  return { entity: item.entity, data: normalizeVeskGroupChat(item.data) };
}

export interface MediaMessagesRequest {
  chatId: string;
  /** Timestamp of the message from which to go on. */
  pivotId?: number | undefined;
  /**
   * Without a number the request asks for 5 on that side. An explicit 0 is sent as 0, because only
   * null and undefined take the default.
   */
  prevNum?: number;
  nextNum?: number;
  types: string[];
  query?: string | undefined;
  inviteHash?: string | undefined;
  linkOptions?: unknown;
  messagesFilter?: unknown;
}

export interface MediaMessages {
  info: { has_prev: boolean };
  messages: MessageRecord[];
  /** One entry for each message. */
  metadata: { links?: { url: string }[]; preview?: unknown }[];
}

type WireMediaMessages = Omit<MediaMessages, "messages"> & { messages: ServerMessage[] };

/** What the backend finds for a text. */
export function createSearchMethods(transport: RegistryTransport) {
  return {
    async search(request: SearchRequest, config?: RegistryRequestConfig): Promise<SearchResults> {
      const params = {
        query: request.query,
        limit: request.limit ?? 10,
        entities: request.entities,
        chat_id: request.chatId,
        suggest_chat_id: request.suggestChatId,
        new_chat: request.newChat,
        invite_hash: request.inviteHash,
        messages_filter: request.messagesFilter,
      };
      type Answer = Partial<Record<SearchEntity, { items: WireItem[]; total: number }>>;
      // The caller's config is spread last, so an enableCSRF given there wins over the false set
      // here.
      const answer = await transport.request<Answer>("search", params, { enableCSRF: false, ...config });
      const results: SearchResults = {};
      for (const entity of request.entities) {
        // A section that the backend leaves out stays out of the results, so callers must expect a
        // requested entity to be absent. The total is the backend's own number and is not derived
        // from the items.
        const found = answer[entity];
        if (found) results[entity] = { items: found.items.map(readItem), total: found.total };
      }
      return results;
    },

    async getMediaMessages(request: MediaMessagesRequest, config?: RegistryRequestConfig): Promise<MediaMessages> {
      const params = {
        chat_id: request.chatId,
        pivot_id: request.pivotId,
        next: request.nextNum ?? 5,
        prev: request.prevNum ?? 5,
        types: request.types,
        query: request.query,
        invite_hash: request.inviteHash,
        link_options: request.linkOptions,
        messages_filter: request.messagesFilter,
      };
      const answer = await transport.request<WireMediaMessages>("get_media_messages", params, {
        enableCSRF: false,
        ...config,
      });
      // Messages are replaced one for one in the order they came, which keeps each metadata entry
      // at the index of its message.
      return { ...answer, messages: answer.messages.map(message => deserializePlainMessage(message)) };
    },
  };
}
