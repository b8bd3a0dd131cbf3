import { createContext, type ReactNode, useContext, useSyncExternalStore } from "react";

/** A message that was jumped to, and the words in it that were quoted. */
export interface MessageHighlight {
  readonly timestamp: number;
  readonly quoteTextFragment?: string | undefined;
}

/** What a message may know of the list that it stands in. */
export interface MessageListController {
  readonly state: { readonly highlight?: MessageHighlight | undefined };
  subscribe(listener: () => void): () => void;
  clearHighlight(): void;
}

const noList: MessageListController = { state: {}, subscribe: () => () => {}, clearHighlight: () => {} };
const MessageListControllerContext = createContext(noList);

export const MessageListControllerProvider = ({
  controller,
  children,
}: {
  controller: MessageListController;
  children: ReactNode;
}) => <MessageListControllerContext value={controller}>{children}</MessageListControllerContext>;

export const useMessageListController = () => useContext(MessageListControllerContext);

/** The mark on this message, while it lasts. */
export function useMessageHighlight(timestamp: number): MessageHighlight | undefined {
  const controller = useMessageListController();
  return useSyncExternalStore(controller.subscribe, () => {
    const { highlight } = controller.state;
    return highlight?.timestamp === timestamp ? highlight : undefined;
  });
}
