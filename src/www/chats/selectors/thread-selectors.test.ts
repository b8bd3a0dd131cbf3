/*
 * Checks that forEachCachedThread skips a thread id that the cache still lists but that has no
 * chat record, and then goes on. The second of three ids is left out of `chats`, so only the first
 * and third are visited.
 */
import { Map as ImmutableMap, Set as ImmutableSet } from "immutable";
import { expect, it } from "vitest";
import { makeChat } from "#www/state/test-support/records.ts";
import type { RootState } from "#www/state/types.ts";
import { forEachCachedThread } from "./thread-selectors.ts";

it("walks past a thread that is gone", () => {
  const ids = ["t.1.g.0.a", "t.2.g.0.a", "t.3.g.0.a"];
  const state = {
    chats: ImmutableMap([ids[0], ids[2]].map(id => [id, makeChat(id)])),
    metastore: { threads: { cache: ImmutableMap([["g.0.a", ImmutableSet(ids)]]) } },
  } as unknown as RootState;
  const visited: string[] = [];
  forEachCachedThread(
    state,
    ({ chat_id }) => {
      visited.push(chat_id);
      return undefined;
    },
    () => true,
  );
  expect(visited).toEqual([ids[0], ids[2]]);
});
