/*
 * Compares a settings question from the page to the main process with a bare round trip through
 * the engine's protocol. Both sides run the same timing function in their page and differ only in
 * how a question is asked. The bare page gets its answers from the listener set up here.
 */
import type { WindowBridge } from "#shared/window-bridge.ts";
import { build } from "../scripts/launch.mjs";
import { openBarePage } from "./bare-engine.ts";
import { prepareClient } from "./prepared-client.ts";

export const name = "a question to the main process, against the engine's bare way there and back";
export const unit = "ms";
export const turns = 5;

build();
const { page, world } = await prepareClient();
const bare = await openBarePage(world);
// Plays the main process for the bare page: each call of the binding comes back as a call of
// heard. JSON.stringify makes the payload a quoted literal that can stand in the expression.
bare.events.on(bare.sessionId, (method: string, { payload }: { payload?: string }) => {
  if (method !== "Runtime.bindingCalled") return;
  bare.send("Runtime.evaluate", { expression: `heard(${JSON.stringify(payload)})` }).catch(() => {});
});
// Adds a global function "ask" to the page, whose calls arrive as the event above.
await bare.send("Runtime.addBinding", { name: "ask" });

const count = 300;

/** Runs in both pages, sent there as text: the median time from a question to its answer. */
async function timeQuestions(ask: (index: number) => Promise<unknown>, count: number): Promise<number> {
  const times: number[] = [];
  for (let index = 0; index < count; index++) {
    const start = performance.now();
    // One question at a time, so the times do not include waiting behind others.
    await ask(index);
    times.push(performance.now() - start);
  }
  // With 300 times the sorted entry at index 150 is taken, so a few slow outliers do not shift the
  // result.
  return times.toSorted((a, b) => a - b)[count >> 1] ?? 0;
}

function askMainProcess(index: number): Promise<void> {
  const { ipcBridge } = window as unknown as WindowBridge;
  return new Promise(resolve => {
    const heard = () => {
      // Each question has its own listener, which must go before the next one is asked.
      ipcBridge.removeListener("ipc:channel:response", heard);
      resolve();
    };
    ipcBridge.on("ipc:channel:response", heard);
    const request = { type: "settings:getSettings", id: `bench ${index}`, payload: ["language"] };
    ipcBridge.send("ipc:channel:request", request);
  });
}

function askBareEngine(index: number): Promise<void> {
  const page = window as unknown as { ask(text: string): void; heard(text: string): void };
  return new Promise(resolve => {
    // Replaced for every question, so an answer resolves the promise that is waiting now.
    page.heard = () => resolve();
    page.ask(`settings:getSettings bench ${index} language`);
  });
}

/**
 * The functions travel as source text and cannot reach this module's names, which is why the count
 * is passed as an argument.
 */
export const ours = () => page.evaluate(`(${timeQuestions})(${askMainProcess}, ${count})`);

export async function yardstick() {
  const expression = `(${timeQuestions})(${askBareEngine}, ${count})`;
  // awaitPromise holds the reply until the questions are done, and returnByValue brings the number
  // itself instead of a reference.
  const { result } = await bare.send<{ result: { value: number } }>("Runtime.evaluate", {
    expression,
    awaitPromise: true,
    returnByValue: true,
  });
  return result.value;
}
