import { expect, test } from "vitest";
import { abbreviateNumber } from "#shared/text/abbreviate-number.ts";
import { fuzzyMatchScore } from "#shared/text/fuzzy-match-score.ts";
import { diffLists } from "./collections.ts";
import { compareRecords } from "./compare-records.ts";
import { getIn } from "./get-in.ts";
import { shallowArrayEqual } from "./shallow-equal.ts";

test("tells what has changed between two records", () => {
  const previous = { status: "idle", count: 1 };
  const tester = compareRecords({ status: "open", count: 1 }, previous);
  expect([tester.changed(), tester.changedOneOf("count"), tester.changedExclude("status")]).toEqual([
    true,
    false,
    false,
  ]);
  expect(tester.changedTo("status", ["open", "ready"])).toBe(true);
  expect([tester.changedFrom("status", "idle", "ready"), tester.changedFrom("status", "idle")]).toEqual([false, true]);
  expect(tester.match({ count: [1, 2] }, { wasChanged: true })).toBe(false);
  expect(compareRecords({ ...previous }, previous).hash()).toBe(previous);
});

test("tells lists apart, and how often a value stands in them", () => {
  expect(diffLists(["a", "b"], ["b", "c", "c"])).toEqual({ added: ["c"], removed: ["a"], unchanged: ["b"] });
  expect(diffLists(["a"], ["a", "a"]).added).toEqual(["a"]);
  expect(shallowArrayEqual([{ a: 1 }], [{ a: 1 }])).toBe(true);
  expect(getIn({ a: [{ b: null }] }, ["a", 0, "b"], "none")).toBe("none");
});

test("weighs letters that stand together and early", () => {
  expect(fuzzyMatchScore("hello", "hlo")).toEqual({ found: true, w: 1.8 });
  expect(fuzzyMatchScore("smile:", "smile").w).toBe(Number.POSITIVE_INFINITY);
  expect(fuzzyMatchScore("hello", "ho!").found).toBe(false);
});

test("shortens counts without rounding them up", () => {
  const counts = [999, 1050, 1999, 99999, 100000, 123456789, 1e12];
  expect(counts.map(abbreviateNumber)).toEqual(["999", "1k", "1.9k", "99.9k", "100k", "123.4m", "999b+"]);
});
