/*
 * Answers a page that asks for the microphone or camera with the list of those it may use.
 */
import { systemPreferences } from "electron";
import { isMac } from "#main/platform.ts";
import { MediaAccessChannel } from "#shared/ipc.ts";
import { onMessage } from "./ipc.ts";

type MediaType = "microphone" | "camera";
const isMediaType = (value: unknown): value is MediaType => value === "microphone" || value === "camera";

/** Only macOS asks the user; elsewhere the engine's own permission decides. */
async function handleMediaAccess(mediaTypes: MediaType[]): Promise<MediaType[]> {
  if (!isMac) return mediaTypes;
  // Promise.all keeps the order of its input, so granted[index] belongs to mediaTypes[index]:
  // asked for both and granted [true, false], the page gets the first alone.
  const granted = await Promise.all(mediaTypes.map(type => systemPreferences.askForMediaAccess(type)));
  return mediaTypes.filter((_, index) => granted[index]);
}

export function answerMediaAccess(): void {
  onMessage(MediaAccessChannel.REQUEST, async (payload, window) => {
    const { mediaTypes } = (payload ?? {}) as { mediaTypes?: unknown };
    // Unknown entries are dropped, and a payload without a list counts as an empty one, which is
    // still answered.
    const asked = Array.isArray(mediaTypes) ? mediaTypes.filter(isMediaType) : [];
    window.webContents.send(MediaAccessChannel.RESULT, await handleMediaAccess(asked));
  });
}
