/*
 * Keeps the meetings of chats and the ringing of one person by another, both in memory. Starting
 * or ending a meeting tells the chat's members through `syncState`. Ringing runs beside that:
 * `ring` stores who calls whom under a new id, and `handle` looks the pair up by that id when a
 * client reports that it rings or that the ringing is over. The maps are separate, so the end of a
 * ringing leaves the meeting as it is.
 */
import { randomUUID } from "node:crypto";
import { postSystemMessage } from "#service/actions/post-message.ts";
import { syncState } from "#service/actions/sync-state.ts";
import type { Chat } from "#service/model/chat.ts";
import type { World } from "#service/model/world.ts";
import { CommitRefusal } from "#service/refusal.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { WireMeetingCallingMessage } from "#shared/protocol/client-message.ts";
import type { RegistryMeeting } from "#shared/protocol/state-sync.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { MeetingStatus, RingingEndReason } from "#shared/protocol/wire-enums.ts";

const maxParticipants = 40;

interface Ringing {
  from: string;
  to: string;
}

/** Meetings of chats, and the ringing before a personal one. They end with the process. */
export class Meetings {
  readonly #world: World;
  readonly #meetings = new Map<string, RegistryMeeting>();
  readonly #ringing = new Map<string, Ringing>();

  constructor(world: World) {
    this.#world = world;
  }

  find(id: string): RegistryMeeting | undefined {
    return this.#meetings.get(id);
  }

  start(chat: Chat, by: string, type: string): RegistryMeeting {
    // Milliseconds times 1000: the timestamps are in microseconds.
    const now = Date.now() * 1000;
    // The room id is a random number filled up to ten digits: 42 becomes `0000000042`. The starter
    // counts as the first participant, so the count and the list of GUIDs agree.
    const meeting: RegistryMeeting = {
      meeting_id: randomUUID(),
      chat_id: chat.id,
      room_id: String(Math.floor(Math.random() * 1e10)).padStart(10, "0"),
      type,
      status: MeetingStatus.ACTIVE,
      create_timestamp: now,
      start_timestamp: now,
      participant_count: 1,
      max_participants_count: maxParticipants,
      participant_guids: [by],
    };
    this.#meetings.set(meeting.meeting_id, meeting);
    syncState(this.#world, chat.memberGuids, { type: "meeting_updated", data: meeting }, by);
    // Members of a private chat get the state update alone, without a message in the chat.
    if (!chat.isPrivate) {
      postSystemMessage(this.#world, chat, by, { MeetingStartedMessage: { MeetingId: meeting.meeting_id } });
    }
    // The very object in the map: a change that the receiver makes shows in later calls of `find`.
    return meeting;
  }

  end(meeting: RegistryMeeting, chat: Chat, by: string): void {
    // Changes the object in place and leaves it in the map, so `find` still gives an ended
    // meeting; look at its status.
    meeting.status = MeetingStatus.ENDED;
    syncState(this.#world, chat.memberGuids, { type: "meeting_updated", data: meeting }, by);
  }

  ring(meeting: RegistryMeeting, from: string, to: string): string {
    const id = randomUUID();
    // Stored before the message goes out, so that an answer with this id finds its pair.
    this.#ringing.set(id, { from, to });
    const MeetingInfo = {
      MeetingId: meeting.meeting_id,
      ChatId: meeting.chat_id,
      RoomId: meeting.room_id,
      Type: meeting.type,
      Status: MeetingStatus.ACTIVE,
    };
    this.#send(to, from, { RingingId: id, IncomingCall: { MeetingInfo } });
    return id;
  }

  /** The three kinds that clients send themselves. */
  handle(guid: string, message: WireMeetingCallingMessage): void {
    const id = message.RingingId ?? "";
    const ringing = this.#ringing.get(id);
    // Only the two people of the pair may act on it; others get the same refusal as for an unknown
    // id.
    if (!ringing || ![ringing.from, ringing.to].includes(guid)) {
      throw new CommitRefusal(CommitStatus.NOT_FOUND, "Nothing rings");
    }
    const { from, to } = ringing;
    // Reporting that a device rings does not end anything: the entry stays for the message that
    // does.
    if (message.NotifyRinging) {
      this.#send(from, to, { RingingId: id, Ringing: { ToGuid: to } });
      return;
    }
    // From here on the id is unknown, so a second end is refused with `NOT_FOUND`.
    this.#ringing.delete(id);
    this.#send(to, from, { RingingId: id, RingingEnded: {} });
    // Only `EndRinging` is reported back to the one who rang, and without a reason it counts as
    // accepted. For any other kind just the rung person hears of the end.
    if (message.EndRinging) {
      const Reason = message.EndRinging.Reason ?? RingingEndReason.ACCEPTED;
      this.#send(from, to, { RingingId: id, OutgoingRingingEnded: { ToGuid: to, Reason } });
    }
  }

  /**
   * Addresses a person, not a device, and puts the other of the pair as the author.
   */
  #send(to: string, from: string, message: WireMeetingCallingMessage): void {
    const author = this.#world.people.get(from);
    this.#world.deliver([to], {
      ClientMessage: { MeetingCallingMessage: message },
      ServerMessageInfo: { From: author && toWireAuthor(author), Timestamp: this.#world.clock.next() },
    });
  }
}
