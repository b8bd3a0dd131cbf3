/*
 * Gets the experiments for this start, or the last stored ones when the machine is offline, the
 * request fails, or two seconds pass. A fresh answer is stored for later starts. A null result
 * means that neither source had any.
 */
import { net } from "electron";
import type { ExperimentsAnswer } from "#main/flags/build-flags-info.ts";
import { mainApiClient } from "#main/http/main-api-client.ts";
import { mainLog } from "#main/log.ts";
import { getSettingSync, setSetting } from "#main/settings/settings.ts";
import { toBaseAppError } from "#shared/errors/base-app-error.ts";

const patience = 2000;
const getStored = () => (getSettingSync("experiments") as ExperimentsAnswer | undefined) ?? null;

async function ask(): Promise<ExperimentsAnswer | null> {
  try {
    const answer = await mainApiClient.getExperiments();
    // Not awaited, so a slow disk delays nothing; a failed write has its own handler and does not
    // reach the catch below.
    setSetting("experiments", answer).then(
      () => mainLog.info("ab_experiments_saved"),
      (error: Error) => mainLog.warn("The experiments are not kept", error.message),
    );
    return (answer as ExperimentsAnswer | undefined) ?? null;
  } catch (error) {
    mainLog.error(toBaseAppError(error, { sourceMethod: "getAndSaveExperiments" }));
    return getStored();
  }
}

/** A silent backend must not keep the window away: after a short wait the last known answer serves. */
export async function getExperiments(): Promise<ExperimentsAnswer | null> {
  if (!net.isOnline()) return getStored();
  const waited = new Promise<null>(resolve => setTimeout(resolve, patience, null));
  // The loser of the race is not stopped: an answer after 3 seconds comes too late for this window
  // but is still stored for the next start.
  return (await Promise.race([ask(), waited])) ?? getStored();
}
