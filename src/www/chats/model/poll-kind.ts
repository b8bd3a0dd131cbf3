import type { PollContent, PollResults } from "./message-content.ts";

export const PollKind = { SINGLE: "SINGLE", MULTIPLE: "MULTIPLE", INFO: "INFO" } as const;
export type PollKind = (typeof PollKind)[keyof typeof PollKind];

export const isMultiChoicePoll = (maxChoices: number): boolean => maxChoices !== 1;

/** Whoever has voted, and everybody once the poll is over, sees the results. */
export function getPollKind(maxChoices: number, myChoices: readonly number[] = [], completed = false): PollKind {
  if (completed || myChoices.length > 0) {
    return PollKind.INFO;
  }
  return isMultiChoicePoll(maxChoices) ? PollKind.MULTIPLE : PollKind.SINGLE;
}

export interface PollState {
  type: PollKind;
  isMultiChoice: boolean;
  results: PollResults | undefined;
  myChoices: readonly number[];
  completed: boolean;
}

/** The same list each time: views compare it by identity. */
const noChoices: readonly number[] = [];

export const makePollState = (
  { maxChoices }: PollContent,
  results: PollResults | undefined,
  myChoices = noChoices,
  completed = false,
): PollState => ({
  type: getPollKind(maxChoices, myChoices, completed),
  isMultiChoice: isMultiChoicePoll(maxChoices),
  results,
  myChoices,
  completed,
});
