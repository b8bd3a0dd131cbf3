/*
 * Kills a service process in the middle of a stream of messages, starts another on the same data
 * folder and compares what it kept with what the first had acknowledged. Each message has its
 * number both as text and as `PayloadId`, so gaps, repeats and wrong order show in the list of
 * ids. The token from the first process is used again with the second, so the sign-in has to
 * survive too.
 */
import type { ChildProcess } from "node:child_process";
import { once } from "node:events";
import { mkdtempSync, rmSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, test } from "vitest";
import type { HistoryAnswer } from "#shared/protocol/history.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { privateChatId } from "./model/ids.ts";
import { guidOf } from "./seed/guid-of.ts";
import { TestClient } from "./test-client.ts";
import { startProcess } from "./test-process.ts";
import { callRegistry } from "./test-registry.ts";

const folder = mkdtempSync(join(tmpdir(), "local-service-"));
/**
 * Each started process is noted here, so that none outlives the tests, also when an expectation
 * fails halfway.
 */
const running = new Set<ChildProcess>();
afterAll(() => {
  for (const process of running) process.kill("SIGKILL");
  rmSync(folder, { recursive: true });
});

async function start() {
  const service = await startProcess("--user-data-dir", folder, "--control");
  running.add(service.child);
  return service;
}

async function signIn(port: number): Promise<string> {
  const body = new URLSearchParams({ guid: guidOf("anna"), retpath: "/authorize" });
  // The cookie is on the redirect itself; following it would give the headers of the next page
  // instead.
  const answer = await fetch(`http://127.0.0.1:${port}/auth`, { method: "POST", body, redirect: "manual" });
  return /session=([^;]+)/.exec(answer.headers.get("set-cookie") ?? "")?.[1] ?? "";
}

test("a process killed while writing loses and doubles nothing that it acknowledged", { timeout: 60_000 }, async () => {
  const ChatId = privateChatId(guidOf("anna"), guidOf("kofi"));
  const write = (id: string) => ({ Plain: { ChatId, PayloadId: id, Text: { MessageText: id } } });
  const first = await start();
  const token = await signIn(first.port);
  const anna = await TestClient.open(first.port, token);
  await callRegistry(first, token, "create_private_chat", { guid: guidOf("kofi") });
  // Takes the limit away, or the flood of messages below would be refused.
  await fetch(`http://127.0.0.1:${first.port}/control/rate-limit`, { method: "POST", body: '{"count":0}' });

  const acknowledged: string[] = [];
  // Set up before the kill, so the exit cannot be missed.
  const gone = once(first.child, "exit");
  for (let index = 0; index < 3000; index++) {
    const id = `message ${index}`;
    // Not awaited: many messages have to be on their way when the process dies. Those still open
    // then are never counted as acknowledged.
    void anna.push(write(id)).then(() => {
      acknowledged.push(id);
      if (acknowledged.length === 700) first.child.kill("SIGKILL");
    });
    // A pause after every 50 messages lets acknowledgements come in, so the kill falls among the
    // writes and not after them.
    if (index % 50 === 49) await new Promise(resolve => setImmediate(resolve));
  }
  await gone;
  // More than 700 is possible, since answers already under way can still arrive after the kill.
  expect(acknowledged.length).toBeGreaterThanOrEqual(700);

  const second = await start();
  // A further start leaves the folder to the process that has it.
  expect((await start()).port).toBe(second.port);
  const again = await TestClient.open(second.port, token);
  // Reads from the newest page back to the oldest. Each page goes in front of the ids so far, and
  // the timestamp of its first message bounds the next request, until a page comes back empty.
  const readAll = async () => {
    const ids: string[] = [];
    for (let MaxTimestamp: number | undefined; ; ) {
      const { Chats } = await again.request<HistoryAnswer>("history", { ChatId, Limit: 500, MaxTimestamp });
      const page = Chats?.[0]?.Messages ?? [];
      ids.unshift(...page.map(entry => entry.ServerMessage?.ClientMessage?.Plain?.PayloadId ?? ""));
      MaxTimestamp = page[0]?.ServerMessage?.ServerMessageInfo?.Timestamp;
      if (page.length === 0) return ids;
    }
  };
  const kept = await readAll();
  // Three kept messages have to be exactly 0, 1 and 2: a gap, a repeat or a swap breaks the match.
  // How many were kept is left open.
  expect(kept).toEqual(Array.from(kept, (_, index) => `message ${index}`));
  // The service may have kept messages whose acknowledgement never arrived, but not the other way
  // round.
  expect(kept).toEqual(expect.arrayContaining(acknowledged));
  const last = acknowledged.at(-1) ?? "";
  // The same `PayloadId` is recognised by the new process, so a client may repeat a message when
  // in doubt without doubling it.
  expect((await again.push(write(last))).Status).toBe(CommitStatus.DUPLICATE);
  expect(await readAll()).toEqual(kept);
});
