/*
 * Checks how user records are merged and how the users reducer collects the authors of messages.
 * The first group calls mergeUser directly with pairs of records; the second sends actions through
 * the reducer and looks at the resulting map.
 */
import { describe, expect, it } from "vitest";
import type { UserRecord } from "#www/chats/model/user-record.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { makeMessage, me } from "#www/state/test-support/records.ts";
import { attachFeedback, createFeedback } from "#www/state/toolkit/feedback.ts";
import { mergeUser } from "./merge-user.ts";
import { usersActions, usersReducer } from "./users.ts";

/**
 * The complete record that the rows below start from or vary.
 */
const full: UserRecord = { guid: "u", version: 5, display_name: "Ada", avatar_id: "a", email: "ada@example.org" };

describe("a user's record", () => {
  // Each row gives its name, the stored record, the incoming one, the fields expected afterwards
  // and whether the full record must be fetched. In the first row the version stays 5 although 7
  // came in: the partial record has refreshed the name and avatar, but the rest is still that of
  // version 5.
  it.each<[string, UserRecord | undefined, UserRecord, Partial<UserRecord>, boolean]>([
    [
      "is refreshed, not replaced, by a newer partial one",
      full,
      { guid: "u", version: 7, partial_info: true, display_name: "Ada L", avatar_id: "b" },
      { version: 5, display_name: "Ada L", avatar_id: "b", email: "ada@example.org" },
      true,
    ],
    [
      "keeps what an older one says otherwise",
      full,
      { guid: "u", version: 4, display_name: "Old" },
      { display_name: "Ada" },
      false,
    ],
    [
      "is completed by a full one of the same version",
      { guid: "u", version: 5, partial_info: true },
      { ...full, partial_info: false },
      { email: "ada@example.org", partial_info: false },
      false,
    ],
    [
      "keeps the name of the address book",
      { ...full, contact_name: "Aunt Ada" },
      { ...full, version: 6 },
      { contact_name: "Aunt Ada", version: 6 },
      false,
    ],
    [
      "loses that name with the account",
      { ...full, contact_name: "Aunt Ada" },
      { ...full, version: 6, deleted: true },
      { contact_name: undefined },
      false,
    ],
  ])("%s", (_name, stored, incoming, expected, needsUpdate) => {
    const merged = mergeUser(stored, incoming);
    // Only the fields listed in the row are compared.
    expect(merged.user).toMatchObject(expected);
    expect(merged.needsUpdate).toBe(needsUpdate);
  });
});

describe("authors", () => {
  const reduce = (...messages: ReturnType<typeof makeMessage>[]) => {
    // The reducer notes users in need of an update in the feedback, so the action must carry one.
    const action = attachFeedback(sharedActions.replaceMessages(messages, me), createFeedback());
    return usersReducer(undefined, action);
  };

  it("come with their messages and with what those pass on, but not with uncommitted ones", () => {
    const forwarded = [makeMessage(1, { from: { guid: "source", version: 1 } })];
    const from = { guid: "author", version: 1, custom_display_name: "Boss" };
    // The second message has version 0, which marks it as uncommitted, so "unsent" must not
    // appear.
    const users = reduce(
      makeMessage(2, { from, forwarded }),
      makeMessage(3, { from: { guid: "unsent", version: 1 }, version: 0 }),
    );
    // Sorted, because the map promises no order of its keys.
    expect([...users.keys()].sort()).toEqual(["author", "source"]);
    expect(users.get("author")).not.toHaveProperty("custom_display_name");
  });

  it("keep their record while nothing about them changes", () => {
    const users = reduce(makeMessage(1));
    const again = attachFeedback(sharedActions.replaceMessages([makeMessage(2)], me), createFeedback());
    // Identity matters here, not equality: a new map would look like a change.
    expect(usersReducer(users, again)).toBe(users);
    // Nobody has this guid, so there is no record to mark.
    const other = attachFeedback(usersActions.onBoardUser("nobody"), createFeedback());
    expect(usersReducer(users, other)).toBe(users);
  });
});
