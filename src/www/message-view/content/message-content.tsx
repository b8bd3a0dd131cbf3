/*
 * Chooses how the body of a message is drawn and where its time goes. A moderated message becomes
 * a line of words, a forward-only one has no body here, and any other can show media, its own
 * content and a link preview, in that order. The translation is looked up once and handed to the
 * poll and voice views, while the text views take the language from the context themselves. The
 * time lies over media that stands alone, and otherwise follows the content unless a link preview
 * is shown.
 */
import { useMemo } from "react";
import { matchMessageContent } from "#www/chats/model/match-message-content.ts";
import type { PollContent } from "#www/chats/model/message-content.ts";
import { isForwardOnly, isModerated } from "#www/chats/model/message-kinds.ts";
import type { MessageRecord, MessageTranslation } from "#www/chats/model/message-record.ts";
import { getTranslation } from "#www/chats/model/message-texts.ts";
import { getMessagePlainText } from "#www/chats/selectors/message-text-selectors.ts";
import { getPreviewableUrl, isOnlyLink } from "#www/content/link-previews/previewable-link.ts";
import { useUrlPreview } from "#www/content/link-previews/use-url-preview.ts";
import { isPollsEnabled } from "#www/foundations/flags/experiment-switches.ts";
import { useMessageContext } from "#www/message-view/context/message-context.ts";
import { MessageInfo } from "#www/message-view/frame/message-info.tsx";
import { useAppSelector } from "#www/state/store-hooks.ts";
import { appBlock } from "#www/uikit/class-names/blocks.ts";
import { type IconId, SpriteIcon } from "#www/uikit/kit/icon/sprite-icon.tsx";
import { LinkPreview } from "./link-preview/link-preview.tsx";
import { FileMessage } from "./media/file-message.tsx";
import { getMessageMedia } from "./media/message-media.tsx";
import { PictureUpload } from "./media/picture-upload.tsx";
import { MessageText } from "./message-text.tsx";
import { PollMessage } from "./poll/poll-message.tsx";
import { VoiceMessage } from "./voice/voice-message.tsx";
import "./message-content.css";

const block = appBlock("message-content");

const LargeEmojis = ({ emojis }: { emojis: readonly string[] }) => (
  <span className={block("emojis")}>{emojis.join("")}</span>
);

/** A kind of message without a view of its own, told in words. */
function DescribedContent({ message, icon }: { message: MessageRecord; icon: IconId }) {
  const { translationLang } = useMessageContext();
  const text = useAppSelector(state => getMessagePlainText(state, message, { translationLang }));
  return (
    <span className={block("described")} dir="auto">
      <SpriteIcon id={icon} size="sm" />
      {text}
    </span>
  );
}

/** Where polls are switched off, one is told like any other kind that has no view. */
const Poll = ({ message, poll }: { message: MessageRecord; poll: PollContent }) =>
  useAppSelector(isPollsEnabled) ? (
    <PollMessage poll={poll} />
  ) : (
    <DescribedContent message={message} icon="chart-box-outline" />
  );

/**
 * Falls back string by string: an empty or missing translated title or answer leaves the original
 * in place. Answers are matched by index and keep their number and order, so the indexes sent with
 * a vote stay right. With answers A and B and only X translated for the first, the result is X and
 * B.
 */
const translatePoll = (poll: PollContent, translation: MessageTranslation["poll"]): PollContent =>
  translation
    ? {
        ...poll,
        title: translation.title || poll.title,
        answers: poll.answers.map((answer, index) => translation.answers[index] || answer),
      }
    : poll;

/**
 * Images and stickers draw nothing at this point and a gallery gives only its text;
 * `MessageContent` renders the media block separately, before this.
 */
const renderContent = (message: MessageRecord, translation: MessageTranslation | undefined) =>
  matchMessageContent(message, {
    // When the matcher supplies `emojies`, the large form replaces the text view, and the
    // translation plays no part.
    text: (_message, { emojies }) => (emojies ? <LargeEmojis emojis={emojies} /> : <MessageText message={message} />),
    gallery: (_message, { text }) => text && <MessageText message={message} />,
    image: () => null,
    sticker: () => null,
    file: (_message, { file_info }) => <FileMessage message={message} file={file_info} />,
    // The text is replaced on a copy, so the message record stays as it was. An empty translation
    // falls back to the original text.
    voice: (_message, voice) => <VoiceMessage voice={{ ...voice, text: translation?.text || voice.text }} />,
    poll: (_message, poll) => <Poll message={message} poll={translatePoll(poll, translation?.poll)} />,
    unknown: () => <DescribedContent message={message} icon="info-outline" />,
  });

/** What a message says, with its time at the end of the last line. */
export function MessageContent({ message }: { message: MessageRecord }) {
  const { ally, chatId, timestamp, isForwarded, own, translationLang } = useMessageContext();
  // One's own words need no translation.
  const translation = getTranslation(message, own && !isForwarded ? undefined : translationLang);
  // A forwarded message gets no link, yet the preview hook after this still runs, as hooks must be
  // called in the same order on each render.
  const link = useMemo(() => (isForwarded ? "" : getPreviewableUrl(message)), [isForwarded, message]);
  const preview = useUrlPreview(link);
  // A moderated message counts as having no media, so its time cannot end up in the overlay.
  const media = isModerated(message) ? null : getMessageMedia(message);
  // Only the text of a gallery counts as company for the media: with a caption the time stays off
  // the pictures, without one it lies over them.
  const isMediaAlone = !!media && !message.data?.gallery?.text;
  return (
    <div id={ally.content} className={block()} data-chat-id={chatId} data-timestamp={timestamp}>
      {isModerated(message) ? (
        <DescribedContent message={message} icon="visibility-outline" />
      ) : (
        !isForwardOnly(message) && (
          <>
            {media && (
              <div className={block("media")}>
                {media}
                <PictureUpload messageId={message.messageId} />
                {isMediaAlone && <MessageInfo overlay />}
              </div>
            )}
            {!(preview && isOnlyLink(message, link)) && renderContent(message, translation)}
            {preview && <LinkPreview url={link} answer={preview} />}
          </>
        )
      )}
      {!isMediaAlone && !preview && <MessageInfo />}
    </div>
  );
}
