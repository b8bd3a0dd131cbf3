/*
 * Runs checkAuth in a store that belongs to one user against different answers of getCurrentUser,
 * and checks whether the page reloads. Another guid or a 401 must reload it once; the same guid, a
 * 500 or a missing response must leave it alone.
 */
import { AxiosError, type AxiosResponse } from "axios";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { createAppStore } from "#www/state/create-app-store.ts";
import { me } from "#www/state/test-support/records.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { checkAuth } from "./check-auth.ts";

const reload = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  // Replaces the whole window, so code under test finds nothing there but location.reload.
  vi.stubGlobal("window", { location: { reload } });
});

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  reload.mockReset();
});

/**
 * Only the status is filled in, which is all that checkAuth reads from the response.
 */
const refusal = (status: number) =>
  new AxiosError("refused", undefined, undefined, undefined, { status } as AxiosResponse);

it.each<[string, () => Promise<{ guid: string }>, boolean]>([
  ["the same user", async () => ({ guid: me }), false],
  ["another user", async () => ({ guid: "somebody" }), true],
  ["nobody any more", () => Promise.reject(refusal(401)), true],
  ["a broken server", () => Promise.reject(refusal(500)), false],
  ["no network", () => Promise.reject(new AxiosError("Network Error")), false],
])("with %s", async (_, answer, isReloaded) => {
  vi.spyOn(registryApi, "getCurrentUser").mockImplementation(answer);
  await createAppStore({ authId: me }).dispatch(checkAuth());
  // Lets a reload that waits on a timer happen before the calls are counted.
  vi.runAllTimers();
  expect(reload).toHaveBeenCalledTimes(isReloaded ? 1 : 0);
});
