/*
 * Checks where the next page of users begins, given the pages so far and the mode of the last
 * request. Each case is one row of a table.
 */
import { expect, test } from "vitest";
import { CountersFilter } from "#shared/protocol/wire-enums.ts";
import { getNextPosition } from "./user-reactions-pages.ts";

const { ALL, ONLY_REACTIONS, ONLY_READ_TIMESTAMPS } = CountersFilter;
const user = { guid: "ann" };
/**
 * Bare timestamps make a page: the first list holds reactions, the second reads, both from the
 * latest down, as the cursor is the last one.
 */
const page = (reactions: readonly number[], reads: readonly number[] = []) => ({
  userReactions: reactions.map(timestamp => ({ user, timestamp, type: 1 })),
  userReads: reads.map(timestamp => ({ user, timestamp })),
});

// All rows assume 3 reactions and 2 reads. In the fifth, only 1 of 3 reactions is listed, but an
// empty page of reactions ends them and the readers begin.
test.each([
  ["more who reacted", [page([9, 8])], ONLY_REACTIONS, { cursor: 8, mode: ONLY_REACTIONS }],
  ["more who reacted, although some readers are there", [page([9, 8], [7])], ALL, { cursor: 8, mode: ONLY_REACTIONS }],
  ["readers from the first one on", [page([9, 8, 6])], ONLY_REACTIONS, { mode: ONLY_READ_TIMESTAMPS }],
  ["more readers", [page([9, 8, 6], [7])], ALL, { cursor: 7, mode: ONLY_READ_TIMESTAMPS }],
  ["readers, after a reaction was taken back", [page([9]), page([])], ONLY_REACTIONS, { mode: ONLY_READ_TIMESTAMPS }],
  ["nothing, when all are there", [page([9, 8, 6], [7, 5])], ALL, undefined],
  ["nothing, when the count was too high", [page([9, 8, 6]), page([])], ONLY_READ_TIMESTAMPS, undefined],
])("next come %s", (_name, pages, asked, next) => {
  // toEqual ignores undefined properties, so a position whose cursor is undefined matches a row
  // that has none.
  expect(getNextPosition(pages, asked, { reactions: 3, reads: 2 })).toEqual(next);
});
