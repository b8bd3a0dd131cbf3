/*
 * Turns the backend's answer about a poll into a complete record: overall results, the user's own
 * choices and the voters for each answer. Missing lists become empty and missing numbers 0.
 */
import type { PollInfoAnswer } from "#shared/protocol/requests.ts";
import type { PollResults } from "#www/chats/model/message-content.ts";
import type { MessageAuthor } from "#www/chats/model/user-record.ts";
import { deserializePollResults } from "./content-reader.ts";
import { deserializePartialUser } from "./user-readers.ts";

export interface PollInfo {
  results: PollResults;
  myChoices: number[];
  answerVotes: {
    answerId: number;
    votes: { userInfo: MessageAuthor; timestamp: number }[];
    totalCount: number;
  }[];
}

/**
 * TotalCount may exceed the votes listed; without it their number is used, so two listed votes
 * give 2.
 */
export const deserializePollInfo = ({ Results, MyChoices, AnswerVotes = [] }: PollInfoAnswer): PollInfo => ({
  results: deserializePollResults(Results ?? {}),
  myChoices: MyChoices ?? [],
  answerVotes: AnswerVotes.map(({ AnswerId, Votes = [], TotalCount }) => ({
    answerId: AnswerId ?? 0,
    votes: Votes.map(({ User, Timestamp }) => ({
      userInfo: deserializePartialUser(User ?? {}),
      timestamp: Timestamp ?? 0,
    })),
    totalCount: TotalCount ?? Votes.length,
  })),
});
