/*
 * Measures how many messages the service passes per second of its own processor time. It runs as a
 * separate process, so the work of the test clients is not counted. Rounds repeat until one is
 * fast enough or all are used up, and the best one counts.
 */
import { expect, test } from "vitest";
import { privateChatId } from "#service/model/ids.ts";
import { guidOf } from "#service/seed/guid-of.ts";
import { TestClient } from "#service/test-client.ts";
import { startProcess } from "#service/test-process.ts";

const wanted = 10_000;
const perRound = 5000;
/**
 * Each writer waits for its answer before the next push, so this bounds the unanswered ones.
 */
const inFlight = 200;
/** The first warm the engine up, and others may meet a busy machine. */
const rounds = 8;

test("ten thousand messages pass in a second of processor time", { timeout: 60_000 }, async () => {
  const { child, port } = await startProcess("--memory");
  const spentSeconds = async () => {
    // The figures are running totals in microseconds, hence the difference between two readings in
    // each round.
    const answer = await fetch(`http://127.0.0.1:${port}/control/usage`);
    const { user, system } = (await answer.json()) as NodeJS.CpuUsage;
    return (user + system) / 1_000_000;
  };
  const [anna, mira] = await Promise.all(["anna", "mira"].map(name => TestClient.open(port, `test-${name}`)));
  const ChatId = privateChatId(guidOf("anna"), guidOf("mira"));
  const playRound = async (round: number) => {
    const before = await spentSeconds();
    let sent = 0;
    const write = async (client: TestClient | undefined) => {
      // All writers share the counter. Nothing is awaited between check and increment, so a round
      // sends exactly 5000 messages, each with its own `PayloadId`.
      while (sent < perRound) {
        sent += 1;
        await client?.push({ Plain: { ChatId, PayloadId: `${round} ${sent}`, Text: { MessageText: "On my way" } } });
      }
    };
    await Promise.all(Array.from({ length: inFlight }, (_, index) => write(index % 2 ? anna : mira)));
    return sent / ((await spentSeconds()) - before);
  };
  let best = 0;
  for (let round = 0; round < rounds && best < wanted; round++) best = Math.max(best, await playRound(round));
  child.kill("SIGKILL");
  expect(best).toBeGreaterThan(wanted);
});
