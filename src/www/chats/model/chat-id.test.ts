/*
 * Checks the id format in both directions: ids are built from guids, parent chats and timestamps,
 * then classified and taken apart again.
 */
import { describe, expect, it } from "vitest";
import {
  decodeThreadId,
  getChatNamespace,
  isBusinessChatId,
  isChannelId,
  isPrivateChatId,
  isThreadId,
  makePrivateChatId,
  makeThreadId,
  partnerGuidFromChatId,
  privateChatGuids,
} from "./chat-id.ts";

const ann = "1b2c3d4e-0000-4000-8000-000000000001";
const bob = "9b2c3d4e-0000-4000-8000-000000000002";
/**
 * "1b…" sorts before "9b…", so the pair is ann's guid, "_" and bob's guid.
 */
const pair = makePrivateChatId(ann, bob);
const uuid = "c0ffee00-0000-4000-8000-000000000003";

describe("chat ids", () => {
  it.each([
    { id: pair, kind: "private", namespace: null },
    { id: `g.17.${uuid}`, kind: "group", namespace: 17 },
    { id: `c.0.${uuid}`, kind: "channel", namespace: 0 },
    { id: `b.5.${uuid}`, kind: "business", namespace: 5 },
    { id: `t.1700000000000123.g.17.${uuid}`, kind: "thread", namespace: 17 },
    { id: `t.1700000000000123.${pair}`, kind: "thread", namespace: null },
  ])("tells $kind from $id", ({ id, kind, namespace }) => {
    const kinds = { private: isPrivateChatId, thread: isThreadId, channel: isChannelId, business: isBusinessChatId };
    // Running all four predicates on the id also catches one that matches a foreign kind; a group
    // has no predicate here, so its expected list is empty.
    const matching = Object.entries(kinds).flatMap(([name, test]) => (test(id) ? [name] : []));
    expect(matching).toEqual(kind === "group" ? [] : [kind]);
    expect(getChatNamespace(id)).toBe(namespace);
  });

  it("makes one private id for both sides and finds the partner in it", () => {
    expect(makePrivateChatId(bob, ann)).toBe(pair);
    expect(partnerGuidFromChatId(pair, ann)).toBe(bob);
    expect(partnerGuidFromChatId(pair, bob)).toBe(ann);
    // With both guids equal, none differs from the own one, so the partner falls back to the
    // first.
    const saved = makePrivateChatId(ann, ann);
    expect(privateChatGuids(saved)).toEqual([ann, ann]);
    expect(partnerGuidFromChatId(saved, ann)).toBe(ann);
  });

  it("keeps a thread's parent message in its id", () => {
    // Sixteen digits starting with 17 stay below 2^53 (about 9.007e15), so the timestamp survives
    // the trip through text and `Number` unchanged.
    const thread = { chatId: pair, timestamp: 1_700_000_000_000_123 };
    expect(decodeThreadId(makeThreadId(thread))).toEqual(thread);
    expect(decodeThreadId(pair)).toBeUndefined();
  });
});
