/*
 * Answers questions about single messages: their edits, their reactions and readers, and the votes
 * of a poll. Apart from polls, which have their own lookup, each query first finds a chat the
 * person may read, so a refusal is thrown before any message is touched. Lists of people are cut
 * into pages, newest first, and the next page is asked for with the time of the last entry seen.
 */
import { findPoll } from "#service/actions/find-poll.ts";
import type { Message } from "#service/model/message.ts";
import type { World } from "#service/model/world.ts";
import { ResponseRefusal } from "#service/refusal.ts";
import { readersOf, toPollResults, toServerMessageFor, wireUsers } from "#service/wire/wire-message.ts";
import type {
  EditHistoryAnswer,
  EditHistoryRequest,
  ListReactionsAnswer,
  ListReactionsRequest,
  MessageInfoAnswer,
  MessageInfoRequest,
  PollInfoAnswer,
  PollInfoRequest,
} from "#shared/protocol/requests.ts";
import { ResponseStatus } from "#shared/protocol/status.ts";
import { CountersFilter } from "#shared/protocol/wire-enums.ts";
import { findReadable } from "./history.ts";

const maxEdits = 500;
const page = 40;

interface Located {
  ChatId?: string | undefined;
  Timestamp?: number | undefined;
}

/**
 * Throws and never returns half a result: the chat lookup refuses by itself, and a message that is
 * not found is refused here, so callers need no checks.
 */
function locate(world: World, guid: string, { ChatId, Timestamp }: Located) {
  const chat = findReadable(world, guid, ChatId);
  const message = chat.find(Timestamp ?? 0);
  if (!message) throw new ResponseRefusal(ResponseStatus.ENTITY_NOT_FOUND, "No such message");
  return { chat, message };
}

/** Messages that were changed or taken back since the given time, the oldest change first. */
export function editHistory(world: World, guid: string, request: EditHistoryRequest): EditHistoryAnswer {
  const chat = findReadable(world, guid, request.ChatId);
  // Unchanged messages count as time 0 and the comparison is strict, so they are left out even
  // when no time is given.
  const since = request.MinTimestamp ?? 0;
  // The filter makes a new array; sorting the chat's own list would upset its order. A limit of 0
  // is taken as none given and becomes 500.
  const edited = chat.messages
    .filter(message => (message.editedAt ?? 0) > since)
    .sort((a, b) => (a.editedAt ?? 0) - (b.editedAt ?? 0))
    .slice(0, request.Limit || maxEdits);
  return { Messages: edited.map(message => ({ ServerMessage: toServerMessageFor(world, message, chat, guid) })) };
}

export function messageInfo(world: World, guid: string, request: MessageInfoRequest): MessageInfoAnswer {
  const { chat, message } = locate(world, guid, request);
  return { Message: toServerMessageFor(world, message, chat, guid) };
}

export function listReactions(world: World, guid: string, request: ListReactionsRequest): ListReactionsAnswer {
  const { chat, message } = locate(world, guid, request);
  // Here 0 means no upper bound, whereas a limit of 0 below is kept and gives empty lists.
  const before = request.MaxTimestamp || Number.POSITIVE_INFINITY;
  const limit = request.Limit ?? page;
  // Reactions are stored under the person's id, so each person has at most one; the id is moved
  // into the entry so that pageOf can treat reactions and readers alike.
  const reactions = Object.entries(message.reactions ?? {}).map(([by, reaction]) => ({ guid: by, ...reaction }));
  // Takes entries strictly before the bound, so the entry whose time was sent as the bound is not
  // repeated. Entries that share that very time are skipped along with it.
  const pageOf = <Item extends { guid: string; at: number }>(items: readonly Item[]) =>
    items
      .filter(({ at }) => at < before)
      .sort((a, b) => b.at - a.at)
      .slice(0, limit)
      .map(item => ({ ...item, User: wireUsers(world, [item.guid])[0] }));
  // The person's own reaction is given in each mode, whatever the page holds. Readers are not
  // listed for channels.
  return {
    MyReaction: message.reactions?.[guid]?.type,
    UserReactions:
      request.Mode === CountersFilter.ONLY_READ_TIMESTAMPS
        ? []
        : pageOf(reactions).map(({ User, at, type }) => ({ User, Timestamp: at, Type: type })),
    UserReads:
      request.Mode === CountersFilter.ONLY_REACTIONS || chat.isChannel
        ? []
        : pageOf(readersOf(message, chat)).map(({ User, at }) => ({ User, Timestamp: at })),
  };
}

export function pollInfo(world: World, guid: string, request: PollInfoRequest): PollInfoAnswer {
  const { message } = findPoll(world, guid, request);
  const filter = request.AnswerFilter;
  // An answer's id is its place in the poll, so three answers give 0, 1 and 2.
  const indexes = message.plain?.Poll?.Answers?.map((_, index) => index) ?? [];
  // Compared with undefined because 0 is the id of the first answer.
  const asked = filter?.AnswerId === undefined ? indexes : [filter.AnswerId];
  // Voters of an anonymous poll are held back, while the person's own choices and, unless
  // declined, the results are still given.
  return {
    Results: request.ReturnResults === false ? undefined : toPollResults(world, message),
    MyChoices: message.votes?.[guid]?.choices ?? [],
    AnswerVotes: message.plain?.Poll?.IsAnonymous
      ? []
      : asked.map(AnswerId => votesFor(world, message, AnswerId, filter?.MaxTimestamp, request.Limit)),
  };
}

/**
 * The total is counted before the page is cut: 50 votes with the default limit give a count of 50
 * and the newest 40 voters. A bound of 0 means none.
 */
function votesFor(world: World, message: Message, answer: number, before = 0, limit = page) {
  const votes = Object.entries(message.votes ?? {})
    .filter(([, { choices }]) => choices.includes(answer))
    .sort(([, a], [, b]) => b.at - a.at);
  return {
    AnswerId: answer,
    TotalCount: votes.length,
    Votes: votes
      .filter(([, { at }]) => !before || at < before)
      .slice(0, limit)
      .map(([voter, { at }]) => ({ User: wireUsers(world, [voter])[0], Timestamp: at })),
  };
}
