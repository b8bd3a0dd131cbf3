/*
 * Shows the strip of reactions on a message: the total and the icons of the leading types, with
 * the user's own marked as active. Without reactions it renders nothing. The strip takes presses
 * only when a handler is given, and it is marked hidden while the picker for the same message is
 * open.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { getMessageReactions, getReactionsTotal, sortReactions } from "#www/chats/model/message-reactions.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { appConfig } from "#www/foundations/config/app-config.ts";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Pressable, type PressHandler } from "#www/uikit/kit/pressable/pressable.tsx";
import { areReactionsOpen } from "./open-reactions.ts";
import { ReactionIcon } from "./reaction-icon.tsx";

const block = appBlock("message-reactions");

interface MessageReactionsProps {
  readonly message: MessageRecord;
  readonly onClick?: PressHandler | undefined;
}

/** The reactions that most people chose, and how many there are in all. */
export function MessageReactions({ message, onClick }: MessageReactionsProps) {
  // Has to stay above the early return, since hooks must run in the same order on every render.
  const isOpen = useAppSelector(state => areReactionsOpen(state, message));
  // Counts all reactions, also those whose icons are cut off by the configured limit below.
  const total = getReactionsTotal(message);
  if (total === 0) return null;
  // Both outcomes share this button. Without a handler it is disabled and gets no Pressable around
  // it; tabIndex -1 keeps it out of the tab order in either case.
  const strip = (
    <button
      type="button"
      className={block({ hidden: isOpen, reactable: !!onClick })}
      disabled={!onClick}
      tabIndex={-1}
      title={i18n("menu.enable_reads.user_reactions", { n: total }, total)}
      data-test-tag="message-reactions"
    >
      <span data-test-tag="message-reactions-count">{total}</span>
      {sortReactions(getMessageReactions(message), appConfig.get("reactionsCount")).map(({ type }) => (
        <ReactionIcon key={type} type={type} size={16} active={type === message.myReaction} />
      ))}
    </button>
  );
  return onClick ? (
    <Pressable onPress={onClick} uiLoggerScope="btn_reactions">
      {strip}
    </Pressable>
  ) : (
    strip
  );
}
