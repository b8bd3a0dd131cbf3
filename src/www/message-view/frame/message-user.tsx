import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import type { AvatarProps } from "#www/uikit/kit/avatar/avatar-props.ts";
import { srOnlyBlock } from "#www/uikit/kit/layout/layout-blocks.ts";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import "./message-user.css";

const block = appBlock("message-user");

interface MessageUserProps {
  readonly guid: string;
  readonly name: string;
  readonly avatar?: AvatarProps | undefined;
  readonly additionalText?: string | undefined;
  readonly hidden?: boolean;
}

/** The author above the first of his messages; later ones name him for screen readers only. */
export function MessageUser({ guid, name, avatar, additionalText, hidden }: MessageUserProps) {
  const { ally, onUserClick } = useMessageContext();
  if (hidden) {
    return (
      <span id={ally.header} className={srOnlyBlock()}>
        {name}
      </span>
    );
  }
  return (
    <Pressable onPress={() => onUserClick(guid)}>
      <header id={ally.header} className={block()}>
        {avatar && <Avatar {...avatar} size="xs" />}
        <span className={block("name")} dir="auto" data-test-tag="message-user-name">
          {name}
        </span>
        {additionalText && <span className={block("additional-text")}>{additionalText}</span>}
      </header>
    </Pressable>
  );
}
