import type { WirePlainMessage, WireSystemMessage } from "#shared/protocol/client-message.ts";

export interface LineDetails {
  /** Name under which other lines and the chat refer to this one. */
  id?: string;
  reply?: string;
  quote?: string;
  /** Chat key and line id of what is passed on. */
  forward?: readonly [chat: string, line: string];
  important?: boolean;
  /** Who reacted with what. */
  reactions?: Readonly<Record<string, ReactionName>>;
  votes?: Readonly<Record<string, readonly number[]>>;
  thread?: readonly Line[];
  /** Minutes since the line before. */
  after?: number;
  deleted?: boolean;
}

/** A text may hold mentions such as `@mira`; other content is given as it goes over the wire. */
export type Line = readonly [
  from: string,
  content: string | WirePlainMessage | { system: WireSystemMessage },
  details?: LineDetails,
];

export interface Day {
  daysAgo: number;
  /** Time of day of the first line, hours and minutes. */
  at: string;
  lines: readonly Line[];
}

export interface SeededChat {
  /** Other chats refer to it; for private chats the two people. */
  key: string;
  name?: string;
  description?: string;
  /** Logins; the first is the administrator. */
  members: readonly string[];
  channel?: boolean;
  isPublic?: boolean;
  alias?: string;
  days: readonly Day[];
  pinned?: string;
  /** How many of the last messages somebody has not read yet. */
  unread?: Readonly<Record<string, number>>;
}

/** The code points of their emoji. */
export const reactionIds = {
  heart: 0x2764,
  laugh: 0x1f602,
  wow: 0x1f62e,
  like: 0x1f44d,
  dislike: 0x1f44e,
  fire: 0x1f525,
  party: 0x1f389,
  sad: 0x1f622,
  thanks: 0x1f64f,
} as const;
export type ReactionName = keyof typeof reactionIds;
