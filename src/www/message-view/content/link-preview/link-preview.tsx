/*
 * Draws the card of a link from the answer to its preview. getSubject settles on a person or a
 * place, getAvatar finds a picture for it, and describeUrlPreview supplies the texts, the image
 * and the key of the action. LinkPreview lays these out and decides which of two lines holds the
 * message info. A click does not follow the href but is dispatched as openPreviewTarget.
 */
import type { MouseEvent } from "react";
import { i18n } from "#shared/i18n/i18n.ts";
import { makeAvatar } from "#www/chats/model/avatar-model.ts";
import { isChannelId } from "#www/chats/model/chat-id.ts";
import { getChatAvatar, getUserAvatarByGuid } from "#www/chats/selectors/avatar-selectors.ts";
import { describeUrlPreview } from "#www/content/link-previews/describe-url-preview.ts";
import { MessageInfo } from "#www/message-view/frame/message-info.tsx";
import { ChatAvatar } from "#www/shell/components/avatars/chat-avatar.tsx";
import { OnlineStatusLine } from "#www/shell/components/online-status/online-status-line.tsx";
import { useAppDispatch, useShallowSelector } from "#www/state/store-hooks.ts";
import type { RootState } from "#www/state/types.ts";
import type { PagePreview, PreviewedUser, UrlPreviewAnswer } from "#www/transport/registry/url-preview-answer.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { RetryingImage } from "#www/uikit/kit/image/retrying-image.tsx";
import { LoggedLink } from "#www/uikit/kit/link/logged-link.tsx";
import { Pressable } from "#www/uikit/kit/pressable/pressable.tsx";
import { openPreviewTarget, writeToPreviewedUser } from "./open-preview-target.ts";
import "./link-preview.css";

const block = appBlock("link-preview");
const imageSize = 300;
/** Milliseconds for which somebody counts as online after a sign of life. */
const onlineDuration = 60_000;

/** Who speaks, or the place that is led to. */
function getSubject({ chat, user, message }: UrlPreviewAnswer) {
  // A message in a channel yields no author, so unless the answer names a user the channel itself
  // becomes the subject.
  const author = message && !isChannelId(message.chat.chat_id) ? message.user : undefined;
  const person = user ?? author;
  // A person rules out a place, so at most one of the two is set; with no user, chat or message in
  // the answer both are undefined.
  return { person, place: person ? undefined : (chat ?? message?.chat) };
}

function getAvatar(state: RootState, { person, place }: ReturnType<typeof getSubject>) {
  // What the state knows of the user goes first; an avatar made from the answer's own name and
  // guid fills in where it has none.
  if (person) return getUserAvatarByGuid(state, person.guid) ?? makeAvatar(undefined, person.display_name, person.guid);
  if (!place) return undefined;
  const { avatar_id, name, chat_id } = place;
  return getChatAvatar(state, chat_id) ?? makeAvatar(avatar_id, name, chat_id, place.public);
}

/** Its place is as large as the picture from the start. What is very high is cut. */
function PreviewImage({ src, width, height }: NonNullable<PagePreview["image"]>) {
  // With the limit of 300, a picture of 200 × 600 is high but not large: its width is held to 300
  // / 600 * 200 = 100, which makes it 300 high. One of 400 × 800 is both, and is cut to a square
  // of at most 300. One of 600 × 300 is only large and keeps its ratio, at most 300 × 150. A
  // square counts as high.
  const isHigh = height >= width;
  const isLarge = width > imageSize;
  return (
    <RetryingImage
      className={block("image")}
      src={src}
      alt=""
      style={{
        inlineSize: isLarge ? "100%" : width,
        maxInlineSize: isHigh && !isLarge ? (imageSize / height) * width : imageSize,
        aspectRatio: isHigh && isLarge ? "1" : `${width} / ${height}`,
      }}
    />
  );
}

function LastSeen({ last_seen = 0, gender }: PreviewedUser) {
  // From microseconds to the milliseconds of Date.now(). Somebody seen 40 seconds ago is online,
  // somebody seen 90 seconds ago is not; a missing value counts as 0 and so as offline.
  const lastSeenTime = Math.floor(last_seen / 1000);
  return (
    <OnlineStatusLine lastSeenTime={lastSeenTime} online={lastSeenTime + onlineDuration > Date.now()} gender={gender} />
  );
}

interface LinkPreviewProps {
  readonly url: string;
  readonly answer: UrlPreviewAnswer;
}

/** What the link of a message leads to. It ends the message, and so holds its time. */
export function LinkPreview({ url, answer }: LinkPreviewProps) {
  const dispatch = useAppDispatch();
  const { user } = answer;
  const subject = getSubject(answer);
  // The subject is a new object on every draw but follows from the answer alone, so the answer is
  // what is listed here.
  const avatar = useShallowSelector(state => getAvatar(state, subject), [answer]);
  const texts = useShallowSelector(state => describeUrlPreview(url, answer, state.users), [url, answer]);
  const { header, title, isLargeDescription = false, image, actionKey } = texts;
  // A last_seen that is missing or 0 leaves the line to the described text.
  const description = user?.last_seen ? <LastSeen {...user} /> : texts.description;
  const isLarge = !!image && image.width > imageSize;
  // The message info is drawn exactly once: beside the description when all of this holds,
  // otherwise in the last line next to the action. The negated condition further down must stay
  // the exact opposite of this one.
  const isInfoBesideDescription = !!header && !!title && !!description && !isLargeDescription && !isLarge;
  const open = (event: MouseEvent) => {
    // Keeps the browser from opening the href in a new tab besides, and the handlers around the
    // card from seeing the click.
    event.preventDefault();
    event.stopPropagation();
    dispatch(openPreviewTarget(url, answer));
  };
  // For a user the label is pressable and starts writing to them; for anything else it is mere
  // text in the card.
  const action = actionKey && <span className={block("action")}>{i18n(actionKey)}</span>;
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
      {avatar && <ChatAvatar {...avatar} chatId={subject.place?.chat_id} size="m" />}
      {image && <PreviewImage {...image} />}
      <span className={block("texts")}>
        <span className={block("header")}>{header}</span>
        {title && (
          <span className={block("title")} dir="auto">
            {title}
          </span>
        )}
        {description && (
          <span className={block("line")}>
            <span className={block("description", { "two-rows": isLargeDescription })} dir="auto">
              {description}
            </span>
            {isInfoBesideDescription && <MessageInfo />}
          </span>
        )}
        <span className={block("line")}>
          {user && action ? (
            <Pressable onPress={() => dispatch(writeToPreviewedUser(user.guid))}>{action}</Pressable>
          ) : (
            action
          )}
          {!isInfoBesideDescription && <MessageInfo />}
        </span>
      </span>
    </LoggedLink>
  );
}
