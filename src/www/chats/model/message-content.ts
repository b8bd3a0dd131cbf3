/*
 * Describes what a message can carry: one interface for each richer kind of content, gathered as
 * optional fields of one container. A reader finds the filled field and works with its shape;
 * nothing in the types themselves stops two fields from being filled, so code that builds content
 * has to keep to one.
 */
import type { FileInfo, VideoPreview } from "./file-info.ts";
import type { MessageAuthor } from "./user-record.ts";

/**
 * The values are spelled exactly like the fields of MessageContent, so a kind also names the field
 * that holds it; keep the two in step.
 */
export const MessageContentKind = {
  CARD: "card",
  FILE: "file",
  GALLERY: "gallery",
  IMAGE: "image",
  TEXT: "text",
  STICKER: "sticker",
  VOICE: "voice",
  POLL: "poll",
} as const;
export type MessageContentKind = (typeof MessageContentKind)[keyof typeof MessageContentKind];

export interface TextContent {
  message_text: string;
  /** The emoji of a text that holds nothing else. */
  emojies?: string[] | undefined;
}

export interface ImageContent {
  width: number;
  height: number;
  file_info: FileInfo;
  animated?: boolean | undefined;
  /** Addresses of a picture that is not uploaded yet. */
  preview_url?: string | undefined;
  original_preview_url?: string | undefined;
}

export interface FileContent {
  file_info: FileInfo;
  previewHint?: { videoPreview?: VideoPreview | undefined } | undefined;
}

export interface GalleryContent {
  items: ImageContent[];
  text?: string | undefined;
  emojies?: string[] | undefined;
}

export interface VoiceContent {
  file_info: FileInfo;
  /** Milliseconds. */
  duration: number;
  text?: string | undefined;
  was_recognized?: boolean | undefined;
  /** Base64 text. */
  waveform?: string | undefined;
  disable_recognition?: boolean | undefined;
}

export interface PollResults {
  /** Votes by answer index. */
  answers: number[];
  votedCount: number;
  version: number;
  completed: boolean;
  recentVoters: MessageAuthor[];
}

export interface PollContent {
  title: string;
  /**
   * An answer's position here is the index used by results.answers and myChoices, so reordering
   * the list would move votes to other answers.
   */
  answers: string[];
  isAnonymous: boolean;
  maxChoices: number;
  results?: PollResults | undefined;
  /** Answer indexes of the current user. */
  myChoices?: number[] | undefined;
}

/** One field is filled. */
export interface MessageContent {
  text?: TextContent | undefined;
  card?: { data: unknown } | undefined;
  sticker?: { id: string; set_id: string } | undefined;
  image?: ImageContent | undefined;
  file?: FileContent | undefined;
  gallery?: GalleryContent | undefined;
  voice?: VoiceContent | undefined;
  poll?: PollContent | undefined;
}
