import type { SuggestButton } from "#www/chats/model/message-buttons.ts";
import type { RootState } from "#www/state/types.ts";
import { getMessage } from "./message-selectors.ts";

/** The answer of that id among those that a bot's message suggests. */
export function findSuggestButton(
  state: RootState,
  chatId: string,
  timestamp: number,
  buttonId: string,
): SuggestButton | undefined {
  const suggests = getMessage(state, { chatId, timestamp })?.suggestButtonsHolder?.suggests;
  return suggests?.buttons.flat().find(({ id }) => id === buttonId);
}
