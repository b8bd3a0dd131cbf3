/*
 * Names the author of a message, either as a visible header with an avatar and a button or as text
 * for screen readers alone. Both forms carry the same header id from the message context, because
 * the article is labelled by it.
 */
import type { ReactNode } from "react";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import type { AvatarProps } from "#www/uikit/kit/avatar/avatar-props.ts";
import { srOnlyBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./message-user.css";

const block = appBlock("message-user");

interface MessageUserProps {
  readonly name: string;
  readonly avatar?: AvatarProps | undefined;
  /**
   * Shown only in the visible form; a hidden author leaves it out, together with the avatar and
   * the button.
   */
  readonly additionalText?: ReactNode;
  readonly hidden?: boolean;
  /** Nothing where the author cannot be looked up. */
  readonly onClick: (() => void) | undefined;
}

/** The author above the first of his messages; later ones name him for screen readers only. */
export function MessageUser({ name, avatar, additionalText, hidden, onClick }: MessageUserProps) {
  const { ally } = useMessageContext();
  // Returning null here would leave the article's label pointing at a missing id, and the author
  // would no longer be read out.
  if (hidden) {
    return (
      <span id={ally.header} className={srOnlyBlock()}>
        {name}
      </span>
    );
  }
  return (
    <header id={ally.header} className={block()}>
      <Pressable onPress={onClick} uiLoggerScope="message_author">
        <button type="button" className={block("author")} tabIndex={-1} disabled={!onClick}>
          {avatar && <Avatar {...avatar} size="xs" />}
          <span className={block("name")} dir="auto" data-test-tag="message-user-name">
            {name}
          </span>
        </button>
      </Pressable>
      {additionalText && <span className={block("additional-text")}>{additionalText}</span>}
    </header>
  );
}
