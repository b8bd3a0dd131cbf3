/*
 * Describes a link preview and checks at run time that an unknown answer has the fields its
 * readers rely on. Small validators, one for each shape, are built once when the module loads. The
 * assertion picks a branch by the first preview it finds, runs the validators for it and throws at
 * the first mismatch, so code after it may use the answer as typed. Optional plain fields, such as
 * description or last_seen, are not checked by name.
 */
import { validators } from "#shared/validation/validators.ts";

export interface PagePreview {
  title: string;
  description?: string;
  image?: { src: string; width: number; height: number };
  video?: { src: string };
}

export interface PreviewedChat {
  chat_id: string;
  name: string;
  avatar_id?: string;
  public?: boolean;
  invite_hash?: string;
}

export interface PreviewedUser {
  guid: string;
  display_name: string;
  /** Microseconds. */
  last_seen?: number;
  gender?: string;
}

/** One of the four previews is there: of a page, or of a chat, user or message of the messenger itself. */
export interface UrlPreviewAnswer {
  url?: string;
  ttl?: number;
  preview?: PagePreview;
  isLargeDescription?: boolean;
  chat?: PreviewedChat & { description?: string; member_count?: number };
  user?: PreviewedUser;
  message?: {
    chat: PreviewedChat;
    user?: PreviewedUser;
    text: string;
    timestamp: number;
    mentioned_users?: PreviewedUser[];
  };
}

const { create } = validators;
const text = () => validators.is.string;
const number = () => validators.is.number;

const page = create({ title: text() });
const video = create({ src: text() });
const image = create({ src: text(), width: number(), height: number() });
const chat = create({ chat_id: text(), name: text() });
const user = create({ guid: text(), display_name: text() });
/**
 * The chat only has to be an object here; its own fields are checked separately, which gives that
 * failure its own error text.
 */
const message = create({ chat: validators.is.object, text: text(), timestamp: number() });

function assert(isValid: boolean, text: string): void {
  if (!isValid) throw new Error(text);
}

/**
 * The order of the branches matters when several previews are present: with both preview and chat
 * set, only preview is validated.
 */
export function assertUrlPreview(answer: unknown): asserts answer is UrlPreviewAnswer {
  // A null or undefined answer becomes an empty object, falls through to the last branch and fails
  // there as "unknown preview type" instead of with a TypeError.
  const given = (answer ?? {}) as UrlPreviewAnswer;
  if (given.preview) {
    assert(page.validate(given.preview), "url preview data is invalid");
    assert(!given.preview.video || video.validate(given.preview.video), "url preview, video data is invalid");
    assert(!given.preview.image || image.validate(given.preview.image), "url preview, image data is invalid");
  } else if (given.chat) {
    assert(chat.validate(given.chat), "chat url preview data is invalid");
  } else if (given.user) {
    assert(user.validate(given.user), "user url preview data is invalid");
  } else {
    assert(Boolean(given.message), "unknown preview type");
    assert(message.validate(given.message), "message preview data is invalid");
    assert(chat.validate(given.message?.chat), "message preview, chat data is invalid");
    assert(!given.message?.user || user.validate(given.message.user), "message preview, user data is invalid");
  }
}
