/*
 * Runs ErrorReporter with a real MonitoringSender and checks the text that reaches a stubbed
 * sendBeacon. Fake timers drive both the sender's batching and the clock, so a test has to advance
 * time before it can read what was sent. readLines does that, parses the bodies back into
 * variables and clears the stub, so each call returns just the lines sent since the one before.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { LoggableError } from "#shared/errors/loggable-error.ts";
import { logAppError } from "#www/foundations/logging/log-app-error.ts";
import { setErrorCounter } from "./error-counter.ts";
import { ErrorReporter } from "./error-reporter.ts";
import { MonitoringSender } from "./monitoring-sender.ts";

/**
 * Returning true tells the sender that the browser took the body, so it does not fall back to
 * fetch.
 */
const sendBeacon = vi.fn((_url: string, _body: string) => true);

beforeEach(() => {
  // This must come before a reporter is made, because its settings take initTimestamp from
  // Date.now().
  vi.useFakeTimers();
  vi.stubGlobal("navigator", { userAgent: "agent", sendBeacon });
  sendBeacon.mockClear();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  setErrorCounter(undefined);
});

function makeReporter() {
  const sender = new MonitoringSender();
  sender.settings = { rokkel: "https://counters.test/click", reqid: "r1", slots: ["1,1,2"] };
  return { sender, reporter: new ErrorReporter(sender) };
}

/** The variables of each line that went out. */
function readLines(): Record<string, string>[] {
  // Outlasts the 15 ms for which the sender holds an unfilled batch.
  vi.advanceTimersByTime(20);
  const lines = sendBeacon.mock.calls.flatMap(([, body]) => body.split("\r\n"));
  sendBeacon.mockClear();
  return lines.map(line => {
    const path = /\/path=([\d.]+)/.exec(line)?.[1] ?? "";
    // The match ends at the next slash, so a raw slash within a value would cut the variables
    // short.
    const vars = /\/vars=([^/]*)/.exec(line)?.[1]?.split(",") ?? [];
    return { path, ...Object.fromEntries(vars.map(each => each.split("=").map(decodeURIComponent))) };
  });
}

test("a burst of lines leaves as one body, 42 at once", () => {
  const { sender } = makeReporter();
  // One line short of a full batch, so nothing leaves while the timers stand still.
  for (let i = 0; i < 41; i++) sender.send({ path: "1" });
  expect(sendBeacon).not.toHaveBeenCalled();
  sender.send({ path: "2", vars: "a=1", events: "e", parts: ["table=t"] });
  const lines = sendBeacon.mock.calls[0]?.[1].split("\r\n") ?? [];
  expect(lines).toHaveLength(42);
  expect(lines[41]).toMatch(/^\/reqid=r1\/table=t\/path=2\/events=e\/slots=1,1,2\/vars=a=1\/cts=\d+\/\*$/);
});

test("a report tells what was done and what went wrong", () => {
  const { reporter } = makeReporter();
  setErrorCounter(reporter);
  const error = new LoggableError("gone*", { level: "info", sourceMethod: "load", additional: { id: 1 } });
  logAppError(error, { message: "No chat", additional: { size: 0 } });
  logAppError("plain text");
  reporter.logError(undefined);
  expect(readLines()).toMatchObject([
    {
      path: "690.2354",
      "-msg": "No chat; gone*",
      "-level": "info",
      "-sourceMethod": "load",
      "-additional": '{"id":1,"size":0}',
      "-silent": "no",
    },
    { "-msg": "plain text" },
    { "-msg": "Empty error" },
  ]);
});

test("uncaught errors are told apart by who causes them, and limited", () => {
  const { reporter } = makeReporter();
  // With these numbers the first "own" error (count 0) is loud, the second (count 1) is silent,
  // and the third (count 2) is dropped. The external and script errors before them have counts of
  // their own and use up none of this limit.
  reporter.updateErrors({ limits: { uncaught: 2 }, silent: { uncaught: 1 } });
  reporter.logUncaught({ message: "x", error: { stack: "at chrome-extension://abc" } });
  reporter.logUncaught({ message: "Script error." });
  for (let i = 0; i < 3; i++) reporter.logUncaught({ message: "own", lineno: 0 });
  expect(readLines()).toMatchObject([
    { path: "690.2854", "-external": "stack~0" },
    { path: "690.2609" },
    { path: "690.2361", "-line": "0", "-silent": "no" },
    { path: "690.2361", "-silent": "yes" },
  ]);
  // One millisecond more than the default pageMaxAge, counted from when the reporter was made.
  vi.advanceTimersByTime(864000001);
  reporter.logError("too old");
  expect(readLines()).toEqual([]);
});

test("events carry their type and value, and say nothing of what is empty", () => {
  const { reporter } = makeReporter();
  reporter.logEventString("opened");
  reporter.logEventInteger("count", 0, { service: "calls" });
  const [opened, count] = readLines();
  expect(opened).toMatchObject({ path: "690.32", "-type": "string", "-name": "opened" });
  expect(opened).not.toHaveProperty("-value");
  expect(count).toMatchObject({ "-value": "0", "-service": "calls" });
});
