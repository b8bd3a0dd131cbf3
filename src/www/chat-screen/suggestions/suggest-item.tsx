/*
 * Lays out one suggestion as a line: avatar, title, icons, description and an optional block at
 * the end. It holds no state and reads no store, so whatever it shows arrives through its props.
 */
import type { ReactNode } from "react";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import type { AvatarProps } from "#www/uikit/kit/avatar/avatar-props.ts";
import "./suggest-item.css";

const block = appBlock("suggest-item");

interface SuggestItemProps {
  readonly title: string;
  readonly userStatusIcon?: ReactNode;
  readonly markers?: ReactNode;
  /**
   * When absent it becomes an empty string, so its span is rendered either way.
   */
  readonly description?: string | undefined;
  readonly avatar?: AvatarProps | undefined;
  /** At the end of the line. */
  readonly info?: ReactNode;
  readonly small?: boolean | undefined;
  /** Words to say, not somebody or something with a picture. */
  readonly isTextSuggest?: boolean | undefined;
}

/** A person, a place or an answer in one line. */
export function SuggestItem({
  title,
  description = "",
  avatar,
  info,
  small,
  isTextSuggest,
  ...icons
}: SuggestItemProps) {
  // The avatar needs both its props and an entry that is not plain text. The info block is left
  // out only for undefined; null would still leave an empty span.
  return (
    <div className={block({ small })}>
      {!isTextSuggest && avatar && <Avatar {...avatar} withOutline size={small ? "xs" : "s"} />}
      <span className={block("title", { text: isTextSuggest })} title={title} dir="auto">
        {title}
      </span>
      {icons.userStatusIcon}
      {icons.markers}
      <span className={block("description")} title={description} dir="auto">
        {description}
      </span>
      {info !== undefined && <span className={block("info")}>{info}</span>}
    </div>
  );
}
