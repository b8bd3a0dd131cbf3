/*
 * Draws a card about a chat from the info passed in and takes nothing from the store itself, so it
 * can stand before a chat that the user has not joined; joining is left to the caller through
 * onJoinClick.
 */
import { i18n } from "#shared/i18n/i18n.ts";
import { makeAvatar } from "#www/chats/model/avatar-model.ts";
import type { JoinWallInfo } from "#www/chats/model/chat-access-errors.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { membersCountText } from "#www/chats/model/chat-texts.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { Avatar } from "#www/uikit/kit/avatar/avatar.tsx";
import { Button } from "#www/uikit/kit/button/button.tsx";
import "./join-wall.css";

const block = appBlock("join-wall");

interface JoinWallProps {
  info: JoinWallInfo;
  onJoinClick: () => void;
}

/** What a chat is about, for those who have to join it before they may read. */
export function JoinWall({ info, onJoinClick }: JoinWallProps) {
  // A missing membersCount is shown as 0 members, and a missing or empty description leaves out
  // its paragraph.
  const { chatId, title, description, membersCount = 0, avatarId } = info;
  return (
    <div className={block()}>
      <Avatar {...makeAvatar(avatarId, title, chatId)} size="xxl" view="rounded" />
      <h1 className={block("title")}>{title}</h1>
      {description && <p className={block("description")}>{description}</p>}
      <p className={block("description")}>{membersCountText(isChannelId(chatId), membersCount)}</p>
      <Button primary expanded text={i18n("common.join")} onClick={onJoinClick} uiLoggerScope="btn_join" />
    </div>
  );
}
