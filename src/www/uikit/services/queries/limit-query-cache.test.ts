/*
 * Checks with a limit of two that the oldest query of a family leaves the cache, and that an
 * observer puts this off.
 */
import { QueryClient, QueryObserver } from "@tanstack/react-query";
import { expect, test } from "vitest";
import { QueryCacheLimiter } from "./limit-query-cache.ts";

test("the least recently used query goes, unless a screen still shows it", async () => {
  const client = new QueryClient();
  new QueryCacheLimiter(client, "media", 2);
  const cached = () =>
    client
      .getQueryCache()
      .getAll()
      .map(query => query.queryKey.join("/"))
      .sort();
  const fetch = (...queryKey: string[]) => client.fetchQuery({ queryKey, queryFn: () => queryKey.join() });

  await fetch("media", "a");
  // Disabled, the observer fetches nothing but still counts as a screen.
  const screen = new QueryObserver(client, { queryKey: ["media", "a"], enabled: false });
  const leaveScreen = screen.subscribe(() => {});
  await fetch("media", "b");
  await fetch("other", "x");
  await fetch("media", "c");
  // Adding c pushes out a, which is observed and stays as a third; x has another prefix.
  expect(cached()).toEqual(["media/a", "media/b", "media/c", "other/x"]);
  leaveScreen();
  expect(cached()).toEqual(["media/b", "media/c", "other/x"]);
  await fetch("media", "d");
  expect(cached()).toEqual(["media/c", "media/d", "other/x"]);
});
