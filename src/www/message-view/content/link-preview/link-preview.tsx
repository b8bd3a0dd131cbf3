import type { MouseEvent } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { makeAvatar } from "#www/chats/model/avatar-model.ts";
import { openLink } from "#www/chats/navigation/open-link.ts";
import { getChatAvatar, getUserAvatarByGuid } from "#www/chats/selectors/avatar-selectors.ts";
import { describeUrlPreview } from "#www/content/link-previews/describe-url-preview.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import type { UrlPreviewAnswer } from "#www/transport/registry/url-preview-answer.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { LoggedLink } from "#www/uikit/kit/link/logged-link.tsx";
import "./link-preview.css";

const block = appBlock("link-preview");

interface LinkPreviewProps {
  readonly url: string;
  readonly answer: UrlPreviewAnswer;
}

function getAvatar(state: RootState, { chat, user, message }: UrlPreviewAnswer) {
  const person = user ?? message?.user;
  if (person) return getUserAvatarByGuid(state, person.guid) ?? makeAvatar(undefined, person.display_name, person.guid);
  const place = chat ?? message?.chat;
  if (!place) return undefined;
  const { avatar_id, name, chat_id } = place;
  return getChatAvatar(state, chat_id) ?? makeAvatar(avatar_id, name, chat_id, place.public);
}

/** What the link of a message leads to. */
export function LinkPreview({ url, answer }: LinkPreviewProps) {
  const { onUserClick } = useMessageContext();
  const avatar = useShallowSelector(state => getAvatar(state, answer), [answer]);
  const texts = useShallowSelector(state => describeUrlPreview(url, answer, state.users), [url, answer]);
  const { header, title, description, image, actionKey } = texts;
  const open = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    if (answer.user) onUserClick(answer.user.guid);
    else openLink(url);
  };
  return (
    <LoggedLink
      className={block()}
      noLinkClass
      href={url}
      target="_blank"
      tabIndex={-1}
      data-preview-type="url"
      onClick={open}
      uiLoggerScope="url_preview"
    >
      {image && (
        <RetryingImage
          className={block("image")}
          src={image.src}
          style={{ aspectRatio: `${image.width} / ${Math.min(image.height, image.width)}` }}
        />
      )}
      {avatar && <ChatAvatar {...avatar} chatId={answer.chat?.chat_id} size="s" />}
      <span className={block("texts")}>
        <span className={block("header")}>{header}</span>
        {title && (
          <span className={block("title")} dir="auto">
            {title}
          </span>
        )}
        {description && (
          <span className={block("description")} dir="auto">
            {description}
          </span>
        )}
        {actionKey && <span className={block("action")}>{i18n(actionKey)}</span>}
      </span>
    </LoggedLink>
  );
}
