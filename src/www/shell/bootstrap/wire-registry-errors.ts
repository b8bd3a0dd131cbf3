/*
 * Passes failures of the registry API on as ipc events, reduced to name, message, status and code,
 * and opens the ban dialog when the backend refuses a banned user.
 */
import { CommonChannel } from "#shared/ipc.ts";
import { appEmitter } from "#www/foundations/events/app-emitter.ts";
import { openBanDialog } from "#www/shell/openers/open-ban-dialog.tsx";
import type { AppStore } from "#www/state/types.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { getRegistryErrorCode, isHttpError } from "#www/transport/registry/registry-error.ts";

const bannedCode = "restricted_by_user_banned";

/** Every failed request is told to the main process; headers and bodies stay here. */
export function wireRegistryErrors({ dispatch }: AppStore): void {
  registryApi.registerErrorHandler(error => {
    // Anything can be thrown: the string "timeout" becomes the name "Error" with the message
    // "timeout".
    const { name, message } = error instanceof Error ? error : { name: "Error", message: String(error) };
    const status = isHttpError(error) ? error.response?.status : undefined;
    const code = getRegistryErrorCode(error);
    appEmitter.emit("ipc", { type: CommonChannel.ERROR, data: { name, message, status, code } });
    // Both must match, as a 403 can have other reasons.
    if (status === 403 && code === bannedCode) dispatch(openBanDialog());
  });
}
