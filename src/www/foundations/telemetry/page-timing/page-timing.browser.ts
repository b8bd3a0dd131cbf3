/*
 * Checks how marks, operations, page measures and traffic keys come out as monitoring lines. Each
 * counter gets a sender whose `send` is replaced by a spy, so the assertions read the lines that
 * would have left the page. `TimingCounter` reaches its counter through state shared by the whole
 * module, which is why one hook clears it after each test.
 */
import { afterEach, expect, test, vi } from "vitest";
import { MonitoringSender } from "#www/foundations/telemetry/monitoring-sender.ts";
import { setRumCounter } from "#www/foundations/telemetry/rum-counter.ts";
import { TimingCounter } from "#www/foundations/telemetry/timing-counter.ts";
import { describeLongTasks } from "./interactive-timing.ts";
import { PageCounter } from "./page-counter.ts";
import { startPageTiming } from "./start-page-timing.ts";
import { getTrafficKey } from "./traffic.ts";

// Without this, a later operation would still be sent to the spy of an earlier test.
afterEach(() => setRumCounter(undefined));

function makeCounter() {
  const sender = new MonitoringSender();
  const send = vi.spyOn(sender, "send").mockImplementation(() => {});
  const counter = new PageCounter(sender);
  counter.init({ forcePaintTimeSending: true }, { "-page": "test*" });
  // Keeps the order of sending. A line without vars counts as an empty text, so the number of
  // lines stays true.
  const lines = (path: string) => send.mock.calls.flatMap(([line]) => (line.path === path ? [line.vars ?? ""] : []));
  return { counter, lines };
}

test("marks wait for the page, and keep their time", () => {
  const { counter, lines } = makeCounter();
  counter.sendTimeMark("early", 12.34567);
  expect(lines("690.2096.207")).toEqual([]);
  counter.setReady();
  // The mark was held back until `setReady`, yet it carries the time given to it: 12.34567 is sent
  // as 12.346, while `getTimeMarks` below keeps it unrounded.
  expect(lines("690.2096.207")[0]).toMatch(/^-page=test%2A,143\.2129=[\d.]+,1701=early,207=12\.346,-cdn=unknown$/);
  const subPage = counter.makeSubPage("chat", 5);
  counter.sendTimeMark("shown", 7, false, subPage);
  subPage.cancel();
  // The sub-page is cancelled by now, so this mark is neither sent nor kept.
  counter.sendTimeMark("never", 8, false, subPage);
  expect(counter.getTimeMarks()).toEqual({ early: [12.34567], shown: [7] });
  expect(lines("690.2096.207")[1]).toContain("2924=chat,2925=0");
});

test("an operation is named after what came of it", () => {
  const { counter, lines } = makeCounter();
  counter.setReady();
  setRumCounter(counter);
  const timing = new TimingCounter("send_message", ["sent", "failed"]);
  // Nothing has been started yet, so this sends nothing, and the list below has one name instead
  // of two.
  timing.send("sent");
  timing.start();
  timing.send("failed", "timeout");
  expect(lines("690.2096.2877").map(line => /1701=(\w+)/.exec(line)?.[1])).toEqual(["send_message_failed_timeout"]);
});

test("the page measures its own loading and painting", async () => {
  const { counter, lines } = makeCounter();
  startPageTiming(counter);
  // The measures start from a timer and are fed by observers, so the lines turn up some time after
  // the call.
  await vi.waitFor(() => {
    expect(lines("690.1033")).toHaveLength(1);
    expect(lines("690.2096.2892")).toHaveLength(1);
    expect(counter.getTimeMarks()).toHaveProperty("1724");
  });
  expect(lines("690.1033")[0]).toMatch(/1040=[\d.]+/);
});

test("describes long tasks and traffic in few letters", () => {
  const tasks = [
    { name: "self", startTime: 10, duration: 60 },
    { name: "cross-origin-ancestor", startTime: 100.7, duration: 60 },
  ] as PerformanceEntry[];
  // The first task is over at 70, before the 100 passed in, and is left out. The second runs from
  // 100.7 to 160.7, and both ends lose their fraction.
  expect(describeLongTasks(tasks, 100)).toBe("coa-100-160");
  const urls = ["https://a.test/x/font.woff?1", "https://a.test/font.woff2", "https://a.test/rokkel/click"];
  // The query is no part of the path, so the first ends in `woff`. `woff2` has five letters, one
  // more than the pattern takes, which leaves the kind empty. The monitoring's own path has no
  // key.
  expect(urls.map(getTrafficKey)).toEqual(["a.test-woff", "a.test-", undefined]);
});
