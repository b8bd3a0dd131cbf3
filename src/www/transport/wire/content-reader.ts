/*
 * Turns the content of a plain message into the client's content record, which holds one kind such
 * as text, image, file or poll. deserializeContent is the entry: it lets readContent choose the
 * kind and catches whatever the readers below it throw. The small readers replace missing numbers
 * and names with defaults, so later code gets complete records. Poll results are also read from
 * here by the counters and by vote events.
 */
import type { WireContent, WireFileInfo, WireImage, WirePoll, WirePollResults } from "#shared/protocol/wire-content.ts";
import { FileSource } from "#shared/protocol/wire-enums.ts";
import type { FileInfo } from "#www/chats/model/file-info.ts";
import { makeGalleryContent, makeTextContent } from "#www/chats/model/match-message-content.ts";
import type { ImageContent, MessageContent, PollContent, PollResults } from "#www/chats/model/message-content.ts";
import { asStorageId } from "#www/chats/model/storage-id.ts";
import { asWords } from "./as-words.ts";
import { parseJsonData } from "./json-data.ts";
import { omitAbsent } from "./omit-absent.ts";
import { deserializePartialUsers } from "./user-readers.ts";

/**
 * Without a FileInfo the result is still a record, with an empty name, size 0 and the default
 * source.
 */
const readFileInfo = (file: WireFileInfo = {}): FileInfo =>
  omitAbsent<FileInfo>({
    id: asStorageId(file.Id),
    name: file.Name ?? "",
    size: file.Size ?? 0,
    source: file.Source ?? FileSource.STOVRA,
  });

const readImage = (image: WireImage = {}): ImageContent =>
  omitAbsent<ImageContent>({
    width: image.Width ?? 0,
    height: image.Height ?? 0,
    file_info: readFileInfo(image.FileInfo),
    animated: image.Animated,
  });

/**
 * The version falls back to 0, and a missing Completed counts as a poll still open.
 */
export const deserializePollResults = (results: WirePollResults): PollResults => ({
  answers: results.Answers ?? [],
  votedCount: results.VotedCount ?? 0,
  version: results.Version ?? 0,
  completed: Boolean(results.Completed),
  recentVoters: deserializePartialUsers(results.RecentVoters),
});

/**
 * Results stay undefined when the wire has none, which differs from results with zero votes. A
 * missing MaxChoices means one choice.
 */
const readPoll = (poll: WirePoll): PollContent =>
  omitAbsent<PollContent>({
    title: poll.Title ?? "",
    answers: poll.Answers ?? [],
    isAnonymous: Boolean(poll.IsAnonymous),
    maxChoices: poll.MaxChoices ?? 1,
    results: poll.Results && deserializePollResults(poll.Results),
    myChoices: poll.MyChoices,
  });

/**
 * previewHint is added only for a video preview; its missing measures become 0 and its hash an
 * empty string.
 */
function readFile({ FileInfo, PreviewHint }: NonNullable<WireContent["MiscFile"]>): MessageContent["file"] {
  const preview = PreviewHint?.VideoPreview;
  if (!preview) return { file_info: readFileInfo(FileInfo) };
  const { Width: width = 0, Height: height = 0, DurationMs: durationMs = 0, BlurHash: blurHash = "" } = preview;
  return { file_info: readFileInfo(FileInfo), previewHint: { videoPreview: { width, height, durationMs, blurHash } } };
}

/**
 * The text passes through asWords, so a value that is not a string is left out instead of reaching
 * code that expects words.
 */
const readVoice = (voice: NonNullable<WireContent["Voice"]>): MessageContent["voice"] =>
  omitAbsent({
    file_info: readFileInfo(voice.FileInfo),
    duration: voice.Duration ?? 0,
    text: asWords(voice.Text),
    was_recognized: voice.WasRecognized,
    waveform: voice.Waveform,
    disable_recognition: voice.DisableRecognition,
  });

/**
 * Parsing may throw on a broken card; the catch in deserializeContent then leaves the message
 * without content.
 */
const readCard = (card: string | undefined): MessageContent => ({ card: { data: parseJsonData(card ?? "") } });

/** The backend may send an empty record for a kind that the message is not of. */
const filled = <Fields extends object>(record: Fields | undefined): Fields | undefined => {
  // The first enumerable key is enough to call the record filled, so {} gives undefined while a
  // record with one field is returned as it is.
  for (const _name in record) return record;
  return undefined;
};

/**
 * The order of the checks decides: the first kind found wins and later ones are ignored. With Text
 * {} and an Image that has a Width, the text is passed over and the image is read.
 */
function readContent(wire: WireContent): MessageContent | undefined {
  const text = filled(wire.Text);
  // A text record can carry a card, which then takes the place of its words. Words that are not a
  // string become an empty text.
  if (text) return text.Card ? readCard(text.Card) : makeTextContent(asWords(text.MessageText) ?? "");
  const sticker = filled(wire.Sticker);
  if (sticker) return { sticker: { id: asStorageId(sticker.Id) ?? "", set_id: sticker.SetId ?? "" } };
  const image = filled(wire.Image);
  if (image) return { image: readImage(image) };
  const file = filled(wire.MiscFile);
  if (file) return { file: readFile(file) };
  const card = filled(wire.Card);
  if (card) return readCard(card.Card);
  const gallery = filled(wire.Gallery);
  // Items without an Image still take a place in the gallery, with width and height 0.
  if (gallery)
    return makeGalleryContent(
      (gallery.Items ?? []).map(({ Image }) => readImage(Image)),
      asWords(gallery.Text),
    );
  if (wire.Voice) return { voice: readVoice(wire.Voice) };
  // Undefined here means that no known kind was present.
  return wire.Poll && { poll: readPoll(wire.Poll) };
}

/** A content that cannot be read leaves the message without one: the rest of it still counts. */
export function deserializeContent(wire: WireContent): MessageContent | undefined {
  try {
    return readContent(wire);
  } catch {
    return undefined;
  }
}
