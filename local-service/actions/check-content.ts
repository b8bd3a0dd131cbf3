/*
 * Refuses a message whose parts lack the expected shape or that carries nothing to show. Small
 * predicates judge one kind of value each, and `checkContent` joins them into a single condition
 * before it looks for content, so a message that is both malformed and empty is refused as
 * malformed. It returns nothing and changes nothing: a caller may go on as soon as it has not
 * thrown.
 */
import { CommitRefusal } from "#service/refusal.ts";
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import type { WireFileInfo } from "#shared/protocol/wire-content.ts";

const maxTextLength = 16384;
const maxFiles = 100;

/**
 * Absent passes, but null does not. A text of 16384 UTF-16 units still passes, one of 16385 fails.
 */
const isText = (value: unknown) => value === undefined || (typeof value === "string" && value.length <= maxTextLength);
const isFile = (file: WireFileInfo | undefined) => typeof file?.Id === "string" && isText(file.Name);
/** Readers fetch it from the path of this name, signed in as they are. */
const isSticker = (id: unknown) => typeof id === "string" && /^sticker(\/[\w-]+)+$/.test(id);
/**
 * An absent list passes, and so does an empty one, because `every` holds when there are no items.
 */
const isList = (value: unknown, test: (item: never) => boolean) =>
  value === undefined || (Array.isArray(value) && value.length <= maxFiles && value.every(test as () => boolean));

/** What other clients are going to read must have the shape that they expect. */
export function checkContent(plain: WirePlainMessage): void {
  const sound =
    isText(plain.Text?.MessageText) &&
    isText(plain.PayloadId) &&
    isText(plain.CustomPayload) &&
    isList(plain.MentionedUserIds, isText) &&
    isList(plain.ForwardedMessageRefs, (reference: object | null) => reference !== null) &&
    (!plain.Image || isFile(plain.Image.FileInfo)) &&
    (!plain.MiscFile || isFile(plain.MiscFile.FileInfo)) &&
    (!plain.Voice || isFile(plain.Voice.FileInfo)) &&
    (!plain.Sticker || isSticker(plain.Sticker.Id)) &&
    (!plain.Gallery ||
      (isText(plain.Gallery.Text) &&
        isList(plain.Gallery.Items, (item: { Image?: { FileInfo?: WireFileInfo } }) =>
          isFile(item?.Image?.FileInfo),
        ))) &&
    (!plain.Poll ||
      (typeof plain.Poll.Title === "string" &&
        Array.isArray(plain.Poll.Answers) &&
        plain.Poll.Answers.length > 1 &&
        isList(plain.Poll.Answers, isText)));
  if (!sound) throw new CommitRefusal(CommitStatus.BAD_REQUEST, "The message is malformed or too long");
  // An empty text and an empty list of references are falsy here, so neither counts as content.
  const filled =
    plain.Text?.MessageText ||
    plain.Image ||
    plain.MiscFile ||
    plain.Voice ||
    plain.Sticker ||
    plain.Gallery ||
    plain.Poll ||
    plain.ForwardedMessageRefs?.length;
  // With a `Timestamp` the message is an edit, and an edit may leave nothing behind.
  if (!filled && !plain.Timestamp) throw new CommitRefusal(CommitStatus.BAD_REQUEST, "The message is empty");
}
