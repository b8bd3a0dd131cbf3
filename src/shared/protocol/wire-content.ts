/*
 * Shapes of what a message can contain, gathered in `WireContent`. A reader finds the kind of a
 * message by looking for the field that is filled, since no separate tag names it. Images, other
 * files and voice messages share `WireFileInfo`, and a gallery repeats `WireImage` for its items.
 */
import type { FileSource } from "./wire-enums.ts";
import type { WireRecord } from "./wire-record.ts";
import type { WireUser } from "./wire-user.ts";

export type WireFileInfo = WireRecord<{ Id: string; Name: string; Size: number; Source: FileSource }>;

export type WireImage = WireRecord<{ FileInfo: WireFileInfo; Width: number; Height: number; Animated: boolean }>;

export type WireVideoPreview = WireRecord<{ Width: number; Height: number; DurationMs: number; BlurHash: string }>;

export type WirePollResults = WireRecord<{
  /** Votes by answer index. */
  Answers: number[];
  VotedCount: number;
  Version: number;
  Completed: boolean;
  RecentVoters: WireUser[];
}>;

/**
 * `Answers` here holds the texts and `Results.Answers` the votes, matched by index: texts ["yes",
 * "no"] with votes [3, 1] mean three votes for "yes".
 */
export type WirePoll = WireRecord<{
  Title: string;
  Answers: string[];
  IsAnonymous: boolean;
  MaxChoices: number;
  Results: WirePollResults;
  MyChoices: number[];
}>;

/** The content fields of a message, of which one is filled; an empty record counts as absent. */
export type WireContent = WireRecord<{
  Text: WireRecord<{ MessageText: string; Card: string }>;
  Sticker: WireRecord<{ Id: string; SetId: string }>;
  Image: WireImage;
  MiscFile: WireRecord<{ FileInfo: WireFileInfo; PreviewHint: WireRecord<{ VideoPreview: WireVideoPreview }> }>;
  /** JSON text. */
  Card: WireRecord<{ Card: string }>;
  Gallery: WireRecord<{ Items: WireRecord<{ Image: WireImage }>[]; Text: string }>;
  Voice: WireRecord<{
    FileInfo: WireFileInfo;
    /** Milliseconds. */
    Duration: number;
    Text: string;
    WasRecognized: boolean;
    /** Base64 text. */
    Waveform: string;
    DisableRecognition: boolean;
  }>;
  Poll: WirePoll;
}>;
