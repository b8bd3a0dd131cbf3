/*
 * Swaps its children for the typing text of a chat by toggling class modifiers; the children stay
 * mounted under the hidden modifier, so their state survives while someone types.
 */
import type { ReactNode } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { useTypingText } from "./use-typing-text.ts";
import "./typing-indicator.css";

const block = appBlock("typing-overlay");

interface TypingIndicatorProps {
  chatId: string;
  /**
   * Hidden from screen readers by default; this concerns the typing text alone, not the children.
   */
  ARIAHidden?: boolean;
  children: ReactNode;
}

/** The children, or who is typing in the chat. */
export function TypingIndicator({ chatId, ARIAHidden = true, children }: TypingIndicatorProps) {
  const text = useTypingText(chatId);
  return (
    <span className={block()}>
      <span className={block("wrapper", { hidden: Boolean(text) })}>{children}</span>
      <span className={block("overlay", { visible: Boolean(text) })} aria-hidden={ARIAHidden}>
        <span className={appBlock("typing")()}>{text}</span>
      </span>
    </span>
  );
}
