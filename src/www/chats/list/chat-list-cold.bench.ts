/*
 * Measures building the whole chat list with a new ListedChats on every run, so no run profits
 * from rows kept by an earlier one; plain sorting is the yardstick.
 */
import { makeBenchStates, sortAllChats } from "./chat-list-bench-states.ts";
import { buildChatListItems } from "./chat-list-items.ts";
import { ListedChats } from "./listed-chats.ts";

/**
 * With no further messages the result holds just the state after the first load.
 */
const [state] = makeBenchStates(0);
if (!state) {
  throw new Error("There is no state to read");
}

export const name = "chat list of 5,000 chats from cold, against sorting them";
export const ours = (): unknown =>
  buildChatListItems(state, { includeSeparator: true, setHotKeys: true }, new ListedChats());
export const yardstick = (): unknown => sortAllChats(state);
