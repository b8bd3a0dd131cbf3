import type { RootState } from "#www/state/types.ts";
import { makeBenchStates, sortAllChats } from "./chat-list-bench-states.ts";
import { getMainChatListItems } from "./chat-list-items.ts";

const states = makeBenchStates(200);

/** Back and forth, so that each state differs by one message from the one before. */
function makeWalk(read: (state: RootState) => unknown) {
  let place = 0;
  let step = 1;
  return () => {
    if (place + step < 0 || place + step >= states.length) {
      step = -step;
    }
    place += step;
    const state = states[place];
    return state && read(state);
  };
}

export const name = "chat list of 5,000 chats after one message, against sorting them";
export const ours = makeWalk(state => getMainChatListItems(state));
export const yardstick = makeWalk(sortAllChats);
