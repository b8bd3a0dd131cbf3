import { getRemainingWait, type Wait } from "#www/foundations/react/use-remaining-wait.ts";
import { tallyxCounter } from "./tallyx-counter.ts";

/** For `UiLoggerProvider`: reports a press under the path of its scopes. */
export const sendUiEvent = (event: string, params: Readonly<Record<string, unknown>>, pathname: string): void =>
  tallyxCounter.event(event, { ...params, pathname });

export const getChatOpenTimingParams = (chatId: string, { startTimestamp, waitForMs }: Wait) => ({
  chat_id: chatId,
  tts: Math.floor(getRemainingWait(startTimestamp, waitForMs) / 1000),
});
