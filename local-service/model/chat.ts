import type { ChatRoleName } from "#shared/protocol/wire-enums.ts";
import { isChannelId, parseThreadId, privateMembers } from "./ids.ts";
import type { Message } from "./message.ts";
import type { ChatRight } from "./rights.ts";

export interface Member {
  role: ChatRoleName;
  version: number;
}

/** What is kept of a chat itself; its messages and read positions are records of their own. */
export interface ChatRecord {
  id: string;
  version: number;
  name: string;
  description: string;
  avatarId?: string;
  alias?: string;
  inviteHash?: string;
  isPublic?: boolean;
  organizationId?: number;
  members: Record<string, Member>;
  /** What ordinary members may do, where it differs from the usual. */
  memberRights?: Partial<Record<ChatRight, boolean>>;
  /** Timestamp of the pinned message. */
  pinned?: number;
}

/** How far a user has read. A marker with a higher version may also go back. */
export interface ReadPosition {
  timestamp: number;
  seqNo: number;
  version: number;
  /** When it was read. */
  at: number;
}

export class Chat {
  readonly record: ChatRecord;
  /** Oldest first. */
  readonly messages: Message[] = [];
  readonly read = new Map<string, ReadPosition>();
  /** Until where a user has cleared the history for themselves. */
  readonly clearedUntil = new Map<string, number>();
  readonly #byPayload = new Map<string, Message>();
  lastEdit = 0;

  constructor(record: ChatRecord) {
    this.record = record;
  }

  get id(): string {
    return this.record.id;
  }

  get isPrivate(): boolean {
    return privateMembers(this.id) !== undefined;
  }

  get isChannel(): boolean {
    return isChannelId(this.id);
  }

  get thread(): { chatId: string; timestamp: number } | undefined {
    return parseThreadId(this.id);
  }

  get last(): Message | undefined {
    return this.messages.at(-1);
  }

  get memberGuids(): string[] {
    return Object.keys(this.record.members);
  }

  append(message: Message): void {
    this.messages.push(message);
    this.lastEdit = Math.max(this.lastEdit, message.editedAt ?? 0);
    if (message.plain?.PayloadId) this.#byPayload.set(`${message.from} ${message.plain.PayloadId}`, message);
  }

  findByPayload(from: string, payloadId: string): Message | undefined {
    return this.#byPayload.get(`${from} ${payloadId}`);
  }

  find(timestamp: number): Message | undefined {
    const message = this.messages[this.indexFrom(timestamp)];
    return message?.timestamp === timestamp ? message : undefined;
  }

  /** Index of the first message at or after the time. */
  indexFrom(timestamp: number): number {
    let low = 0;
    let high = this.messages.length;
    while (low < high) {
      const middle = (low + high) >> 1;
      if ((this.messages[middle]?.timestamp ?? Number.POSITIVE_INFINITY) < timestamp) low = middle + 1;
      else high = middle;
    }
    return low;
  }
}
