/*
 * Checks that a failed write does not cost the caller the answer. Every write to the mocked
 * settings rejects, and nothing is stored, so the expected value can come only from the client.
 */
import { expect, test, vi } from "vitest";
import { getExperiments } from "./get-experiments.ts";

const answer = { flags: { a: "1" } };
vi.mock("electron", () => ({ net: { isOnline: () => true } }));
vi.mock("#main/log.ts", () => ({ mainLog: { info() {}, warn() {}, error() {} } }));
// Mocks are hoisted above the constants, so the answer may be read only inside the call.
vi.mock("#main/http/main-api-client.ts", () => ({ mainApiClient: { getExperiments: async () => answer } }));
vi.mock("#main/settings/settings.ts", () => ({
  getSettingSync: () => undefined,
  setSetting: () => Promise.reject(new Error("The disk is full")),
}));

test("the window opens although the answer cannot be kept", async () => {
  expect(await getExperiments()).toEqual(answer);
});
