/*
 * Checks how two read positions are merged and when one counts as newer than the other, feeding in
 * records with differently named fields.
 */
import { describe, expect, it } from "vitest";
import { isNewerSeenState, mergeSeenStates } from "./seen-state.ts";

describe("seen state", () => {
  it("takes the larger of each value within one version, else the newer version whole", () => {
    const marker = { version: 2, seqno: 9, timestamp: 100 };
    // The marker has the larger sequence number, 9 over 7, and this one the later time, 200 over
    // 100, so the merged state takes one value from each.
    const conversation = { last_seen_by_me_version: 2, last_seen_by_me_seqno: 7, last_seen_by_me_timestamp: 200 };
    const merged = { lastSeenByMeVersion: 2, lastSeenByMeSeqNo: 9, lastSeenByMeTsMcs: 200 };
    expect(mergeSeenStates(marker, conversation)).toEqual(merged);
    // Version 3 wins although its other values, 1 and 1, are below 9 and 200.
    expect(mergeSeenStates(merged, { version: 3, seqno: 1, timestamp: 1 })).toEqual({
      lastSeenByMeVersion: 3,
      lastSeenByMeSeqNo: 1,
      lastSeenByMeTsMcs: 1,
    });
    expect(mergeSeenStates(undefined, marker).lastSeenByMeSeqNo).toBe(9);
  });

  // The third row has no version: it is taken to be of version 2 like the current state, and 6
  // over 5 then decides.
  it.each([
    { incoming: { version: 1, seqno: 9, timestamp: 9 }, newer: false },
    { incoming: { version: 2, seqno: 5, timestamp: 5 }, newer: false },
    { incoming: { seqno: 6, timestamp: 5 }, newer: true },
    { incoming: { version: 2, seqno: 5, timestamp: 6 }, newer: true },
    { incoming: { version: 3, seqno: 1, timestamp: 1 }, newer: true },
    { incoming: undefined, newer: false },
  ])("$incoming is newer: $newer", ({ incoming, newer }) => {
    expect(isNewerSeenState({ version: 2, seqno: 5, timestamp: 5 }, incoming)).toBe(newer);
  });
});
