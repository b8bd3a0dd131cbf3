import { useMemo, useState } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { forwardWithMessage } from "#www/chats/commands/compose-commands.ts";
import type { MessageKey } from "#www/chats/model/message-record.ts";
import { navigateToChat } from "#www/chats/navigation/navigate.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useChatAvatar } from "#www/shell/components/avatars/use-live-avatar.ts";
import { SearchInput } from "#www/shell/components/search-input/search-input.tsx";
import { useAppStore } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useViewControls } from "#www/uikit/contexts/view-controls.tsx";
import { ModalPanel } from "#www/uikit/kit/modal-panel/modal-panel.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { modalsManager } from "#www/uikit/services/modals/modals-manager.ts";
import { type ForwardTarget, getForwardTargets } from "./forward-targets.ts";
import "./forward-dialog.css";

const block = appBlock("forward-dialog");

function Target({ target, onChoose }: { target: ForwardTarget; onChoose: (chatId: string) => void }) {
  const { chatId, title } = target;
  const avatar = useChatAvatar(chatId);
  return (
    <li>
      <Pressable onPress={() => onChoose(chatId)}>
        <button type="button" className={block("target")}>
          <ChatAvatar {...avatar} chatId={chatId} size="s" />
          <span className={block("title")} dir="auto">
            {title}
          </span>
        </button>
      </Pressable>
    </li>
  );
}

interface ForwardDialogProps {
  readonly messagesKeys: readonly MessageKey[];
  readonly onForwarded?: (() => void) | undefined;
}

/** Takes the messages to another chat, where a word can be added before they are sent. */
function ForwardDialog({ messagesKeys, onForwarded }: ForwardDialogProps) {
  const store = useAppStore();
  const { close } = useViewControls();
  const [term, setTerm] = useState("");
  // The chats keep their places while one of them is looked for.
  const targets = useMemo(() => getForwardTargets(store.getState(), term), [store, term]);
  const choose = (chatId: string) => {
    close();
    onForwarded?.();
    const keys = messagesKeys.map(({ chatId: source, timestamp }) => ({ chatId: source, timestamp }));
    store.dispatch(forwardWithMessage(chatId, keys));
    navigateToChat({ chatId, logParams: { source: "forward" } });
  };
  return (
    <ModalPanel title={i18n("chat.plural_forward_dialog_title", null, messagesKeys.length)} withoutBack>
      <div className={block()}>
        <SearchInput onFetch={setTerm} />
        <ul className={block("targets")}>
          {targets.map(target => (
            <Target key={target.chatId} target={target} onChoose={choose} />
          ))}
        </ul>
      </div>
    </ModalPanel>
  );
}

export const openForwardDialog = (messagesKeys: readonly MessageKey[], onForwarded?: () => void): void =>
  void modalsManager.open({
    component: ForwardDialog,
    props: { messagesKeys, onForwarded },
    options: { fullscreen: false },
  });
