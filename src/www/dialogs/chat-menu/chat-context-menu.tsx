import { useState } from "react";
import { useUiLogger } from "#www/foundations/ui-logger/ui-logger.tsx";
import { useAppDispatch, useAppStore } from "#www/state/store-hooks.ts";
import { ItemsMenu } from "#www/uikit/kit/menu/items-menu.tsx";
import { getChatMenuItems } from "./chat-menu-items.ts";
import { runChatMenuAction } from "./run-chat-menu-action.ts";

/** What can be done with a chat, from its row or its header. */
export function ChatContextMenu({ chatId }: { chatId: string }) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const { hit } = useUiLogger();
  // The items stay where they are while the pointer is on its way to one.
  const [items] = useState(() => getChatMenuItems(store.getState(), chatId));
  return <ItemsMenu items={items} onSelect={(_, { id }) => void dispatch(runChatMenuAction(id, chatId, hit))} />;
}
