/*
 * Turns camel-case arguments into history, edit-history and message-info requests on a given
 * transport, and turns the answers into records, counters or a normalized history. The history
 * calls end in readHistory, except requestCounters, whose answer goes to a reader of its own.
 * Translation and nested forwards are looked up in the ports during each call, so a port that is
 * replaced later takes effect without building the requests anew. Nothing is kept between calls.
 */
import type { HistoryRequest } from "#shared/protocol/history.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import type { ChatRecord } from "#www/chats/model/chat-record.ts";
import type { CountersUpdate } from "#www/chats/model/message-counters.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { transportPorts } from "#www/transport/ports.ts";
import type { RequestOptions, TransportRequests } from "#www/transport/proxy/channel-service.ts";
import { normalizeCounters } from "#www/transport/wire/counters-reader.ts";
import {
  deserializeHistoryMessage,
  type HistoryReadOptions,
  type NormalizedHistory,
  normalizeHistory,
} from "#www/transport/wire/history-reader.ts";

export interface ChatLocator {
  chatId: string;
  inviteHash?: string | undefined;
}

export interface CountersRequest extends ChatLocator {
  /**
   * Both ends belong to the range; requestCounters widens them for the wire.
   */
  maxTimestamp: number;
  minTimestamp: number;
  limit?: number | undefined;
  /** Timestamps to translate: absent for all, none for an empty list. */
  translationFor?: number[] | undefined;
}

/**
 * Shared by getUndeliveredThreads and requestLastMessages; the first spreads it into a new object
 * to add a field and leaves this one as it is.
 */
const onlyTimestamps = { OnlyTimestamps: true, DropPayload: true } as const;

/** Chats, their messages and the numbers on them. */
export function createHistoryRequests(transport: TransportRequests) {
  // Caller options are spread last and so overrule the two derived ones. The port is read after
  // the answer has arrived, because the awaited argument is evaluated first.
  const readHistory = async (
    request: HistoryRequest,
    readOptions: HistoryReadOptions = {},
    options?: RequestOptions,
  ): Promise<NormalizedHistory> =>
    normalizeHistory(await transport.history(request, options), {
      personalFieldsDropped: Boolean(request.DropPersonalFields),
      enableNestedForwards: transportPorts.isNestedForwardsEnabled(),
      ...readOptions,
    });

  const requestChatHistory = (request: HistoryRequest, options?: RequestOptions): Promise<NormalizedHistory> => {
    // The language is set per chat, so a request without ChatId skips the lookup and gets no
    // language.
    const LanguageCode = request.ChatId && transportPorts.getTranslationLangCode(request.ChatId);
    // The language is written after the caller's own fields: { TranslationFor: [1] } in a chat
    // with "de" becomes { TranslationFor: [1], LanguageCode: "de" }. Without a language the later
    // spread adds nothing, and the caller's filter goes out as it came.
    const filter = LanguageCode && { TranslationDataFilter: { ...request.TranslationDataFilter, LanguageCode } };
    return readHistory({ ...request, ...filter }, {}, options);
  };

  const getChatWithHistory = ({
    chatId,
    inviteHash,
    limit,
  }: ChatLocator & { limit?: number }): Promise<NormalizedHistory> =>
    requestChatHistory({ ChatId: chatId, InviteHash: inviteHash, Limit: limit, ChatDataFilter: {} });

  return {
    requestChatHistory,
    getChatWithHistory,

    /** With the mentions that are still unread. */
    requestHistory: (request: HistoryRequest, options?: RequestOptions) =>
      readHistory(request, { withMentionTsMcs: true }, options),

    // Goes straight to readHistory, so no language is added here, unlike in requestChatHistory.
    requestChatsHistory: (request: HistoryRequest) => readHistory(request),

    // Thread ids travel as chat ids, and the limit of 0 leaves the messages out.
    requestThreadsParentMessages: (threadIds: string[]) =>
      readHistory({ ChatIds: threadIds, Limit: 0, ChatDataFilter: {} }),

    async getChat({ chatId, inviteHash }: ChatLocator): Promise<ChatRecord | undefined> {
      // Only the chat record is used, hence no messages are asked for.
      const { chats } = await getChatWithHistory({ chatId, inviteHash, limit: 0 });
      // Searched by id instead of taking the first, so an answer without this chat gives undefined
      // and not another chat's record.
      return chats.find(chat => chat.chat_id === chatId);
    },

    async requestCounters(request: CountersRequest): Promise<CountersUpdate> {
      const { chatId, inviteHash, maxTimestamp, minTimestamp, limit, translationFor } = request;
      const LanguageCode = transportPorts.getTranslationLangCode(chatId);
      // An absent list has the length undefined, which is not 0, so everything is translated; []
      // has 0 and drops the filter; [1000] asks for that one message. Without a language the
      // filter is dropped in each case.
      const isTranslationWanted = LanguageCode && translationFor?.length !== 0;
      // The wire takes open bounds, so the range grows by one at both ends: 1000 to 1001 is sent
      // as 999 and 1002, and messages exactly at 1000 and 1001 still fall inside.
      const answer = await transport.history({
        ChatId: chatId,
        MaxTimestamp: maxTimestamp + 1,
        MinTimestamp: minTimestamp - 1,
        // Numbers of a channel are the same for all its readers, of whom there may be many.
        DropPersonalFields: isChannelId(chatId),
        InviteHash: inviteHash,
        ChatDataFilter: {},
        MessageDataFilter: { DropPayload: true },
        Limit: limit,
        ...(isTranslationWanted && { TranslationDataFilter: { LanguageCode, TranslationFor: translationFor } }),
      });
      return normalizeCounters(answer);
    },

    // The options given here replace what readHistory derives: personal fields count as dropped
    // although the request does not ask for it, and nested forwards are off whatever the port
    // says. The filter goes to the reader of the answer, not to the backend.
    getUndeliveredThreads: ({
      minTimestamp,
      filter,
      dropThreadParentMessage,
    }: {
      /**
       * 1000 is sent as 1001, while 0 counts as absent and sends no lower bound.
       */
      minTimestamp?: number;
      filter?: HistoryReadOptions["filter"];
      dropThreadParentMessage?: boolean;
    }) =>
      readHistory(
        {
          MessageDataFilter: { ...onlyTimestamps, DropThreadParentMessage: dropThreadParentMessage },
          MinTimestamp: minTimestamp ? minTimestamp + 1 : undefined,
          Threads: true,
          Limit: 0,
        },
        { personalFieldsDropped: true, enableNestedForwards: false, filter },
      ),

    // Here minTimestamp is sent unchanged, without the step of one that getUndeliveredThreads
    // adds.
    requestLastMessages: ({ threads = false, minTimestamp }: { threads?: boolean; minTimestamp?: number }) =>
      readHistory(
        { MessageDataFilter: onlyTimestamps, MinTimestamp: minTimestamp, Threads: threads, Limit: 0 },
        { personalFieldsDropped: true },
      ),

    /** What was edited since the given time. */
    async requestEditHistory(request: Parameters<TransportRequests["editHistory"]>[0]): Promise<MessageRecord[]> {
      const { Messages = [] } = await transport.editHistory(request);
      // Asked once per answer, so that all its entries are read in the same way.
      const nested = transportPorts.isNestedForwardsEnabled();
      return Messages.map(entry => deserializeHistoryMessage(entry, request.ChatId ?? "", nested));
    },

    async requestMessage({
      chatId,
      timestamp,
      inviteHash,
    }: ChatLocator & { timestamp: number }): Promise<MessageRecord | undefined> {
      const request = { ChatId: chatId, Timestamp: timestamp, InviteHash: inviteHash };
      const { Message: ServerMessage } = await transport.messageInfo(request);
      const nested = transportPorts.isNestedForwardsEnabled();
      // The reader expects a history entry, so the bare message is wrapped again. An answer
      // without a message gives undefined and never reaches the reader.
      return ServerMessage && deserializeHistoryMessage({ ServerMessage }, chatId, nested);
    },
  };
}
