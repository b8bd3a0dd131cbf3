import { openAsideLayer } from "#www/chats/commands/aside-layers.ts";
import type { ThreadView } from "#www/chats/ports.ts";
import { isScreenBuilt } from "#www/shell/built-screens.ts";
import { getScreenComponent } from "#www/shell/lazy/screen.tsx";
import type { AppThunk } from "#www/state/types.ts";

/** Shows a thread beside the chat, in the place of what stood there. */
export const openThreadView =
  (thread: ThreadView): AppThunk =>
  dispatch => {
    if (isScreenBuilt("thread")) dispatch(openAsideLayer({ component: getScreenComponent("thread"), props: thread }));
  };
