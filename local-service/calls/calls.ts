/*
 * Relays the signalling of one-to-one calls: it rings the other person's devices, lets one of them
 * accept, carries JSON-RPC texts between the two chosen sessions and leaves a system message in
 * the chat at the end. `handle` takes each client message, finds the call by its GUID and hands it
 * to a private method. A call stays in the map from `#make` to `#end`, and all that goes out
 * passes through `#send`, which numbers it for each device.
 */
import { findChat } from "#service/actions/find-chat.ts";
import { postSystemMessage } from "#service/actions/post-message.ts";
import { isAllowed } from "#service/model/privacy.ts";
import type { World } from "#service/model/world.ts";
import type { Hub } from "#service/push/hub.ts";
import type { Session } from "#service/push/session.ts";
import { CommitRefusal } from "#service/refusal.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { WireCallingMessage } from "#shared/protocol/client-message.ts";
import { CommitStatus } from "#shared/protocol/status.ts";
import { CallMediaType } from "#shared/protocol/wire-enums.ts";
import { type CallText, configure, MediaTexts } from "./call-service.ts";

/** `CallStatus` of the system message that a call leaves in its chat. */
const endedStatus = 5;
const declinedStatus = 6;

/**
 * The caller is one session from the start, while the callee is first a person, who may have many
 * devices, and becomes a session on accepting.
 */
interface Call {
  guid: string;
  chatId: string;
  caller: Session;
  calleeGuid: string;
  callee?: Session;
  acceptedAt?: number;
  texts: MediaTexts;
  /** Messages sent to each device so far. */
  sent: Map<Session, number>;
}

/** Passes the messages of one-to-one calls between the devices of the two. */
export class Calls {
  readonly #world: World;
  readonly #hub: Hub;
  readonly #calls = new Map<string, Call>();

  constructor(world: World, hub: Hub) {
    this.#world = world;
    this.#hub = hub;
  }

  handle(session: Session, message: WireCallingMessage): void {
    const guid = message.CallGuid ?? "";
    if (message.MakeCall) {
      this.#make(session, guid, message);
      return;
    }
    const call = this.#calls.get(guid);
    // Compares people, not sessions, so any device of either person may, for example, decline.
    // Strangers get the same refusal as for an unknown GUID.
    if (!call || ![call.caller.guid, call.calleeGuid].includes(session.guid)) {
      throw new CommitRefusal(CommitStatus.NOT_FOUND, "No such call");
    }
    if (message.NotifyRinging) this.#send(call, [call.caller], { Ringing: {} });
    else if (message.AcceptCall) this.#accept(call, session, message.DeviceId);
    else if (message.TransportMessage) this.#carry(call, session, message.TransportMessage.Payload ?? "");
    else if (message.DeclineCall) this.#end(call, { CallDeclined: {} }, declinedStatus);
    else if (message.EndCall) this.#end(call, { CallEnded: {} }, endedStatus);
  }

  /** A device that goes away takes its calls with it. */
  leave(session: Session): void {
    // Deleting from a Map while looping over its values is allowed. A device that merely rings is
    // neither `caller` nor `callee`, so its leaving ends nothing.
    for (const call of this.#calls.values()) {
      if (call.caller === session || call.callee === session) this.#end(call, { CallEnded: {} }, endedStatus);
    }
  }

  #make(caller: Session, guid: string, { ChatId, MakeCall }: WireCallingMessage): void {
    const chat = findChat(this.#world, caller.guid, ChatId, "make_ext_call");
    const calleeGuid = chat.memberGuids.find(member => member !== caller.guid);
    // In a private chat the other member is the callee; a chat whose only member is the caller has
    // none.
    if (!chat.isPrivate || !calleeGuid) throw new CommitRefusal(CommitStatus.BAD_REQUEST, "Nobody to call");
    if (!isAllowed(this.#world, calleeGuid, "calls", caller.guid)) {
      throw new CommitRefusal(CommitStatus.BLOCKED_BY_PRIVACY_SETTINGS, "The other user takes no calls");
    }
    const call: Call = { guid, chatId: chat.id, caller, calleeGuid, texts: new MediaTexts(), sent: new Map() };
    // Nothing is stored before the checks above have passed, so a refused call leaves no entry
    // behind.
    this.#calls.set(guid, call);
    const CallType = MakeCall?.CallType ?? CallMediaType.VIDEO;
    this.#send(call, this.#hub.sessions(calleeGuid), { IncomingCall: { CallType } });
    this.#sendText(call, caller, configure(guid));
  }

  #accept(call: Call, session: Session, device = ""): void {
    // The first device to accept wins; later ones change nothing and get no error.
    if (call.callee) return;
    call.callee = session;
    call.acceptedAt = Date.now();
    this.#send(call, this.#devices(call), { CallAccepted: { AcceptedDeviceId: device } });
    // The configuration goes out before the waiting texts, so the device has it when the offer
    // arrives.
    this.#sendText(call, session, configure(call.guid));
    for (const text of call.texts.connect()) this.#sendText(call, session, text);
  }

  #carry(call: Call, session: Session, payload: string): void {
    // Latin-1 maps each byte to one character, and `#sendText` maps it back to the same byte, so
    // raw UTF-8 inside a text passes through unchanged.
    const text = JSON.parse(Buffer.from(payload, "base64").toString("latin1")) as CallText;
    // A text without a method is a reply. Each request is answered right here, so replies are not
    // carried further.
    if (!text.method) return;
    this.#sendText(call, session, { jsonrpc: "2.0", id: text.id, result: { guid: call.guid } });
    const fromCaller = session === call.caller;
    const other = fromCaller ? call.callee : call.caller;
    // Before the call is accepted `other` is undefined for the caller's texts, but then `take`
    // keeps them and gives nothing, so none is lost here.
    for (const passed of call.texts.take(text, fromCaller)) if (other) this.#sendText(call, other, passed);
  }

  #end(call: Call, message: WireCallingMessage, status: number): void {
    // Removed first, so a second end of the same call is refused as not found instead of posting
    // another trace.
    this.#calls.delete(call.guid);
    this.#send(call, this.#devices(call), message);
    const chat = this.#world.chats.get(call.chatId);
    // Whole seconds since acceptance: 61,600 ms give 62. A call that nobody accepted has 0.
    const Duration = call.acceptedAt ? Math.round((Date.now() - call.acceptedAt) / 1000) : 0;
    const CallInfo = { CallGuid: call.guid, Status: status, Duration };
    // Posted in the caller's name, whoever ended the call.
    if (chat) postSystemMessage(this.#world, chat, call.caller.guid, { CallInfo });
  }

  /**
   * Asks the hub anew each time, so a device that connected during the call is told of its end
   * too.
   */
  #devices(call: Call): Session[] {
    return [...this.#hub.sessions(call.caller.guid), ...this.#hub.sessions(call.calleeGuid)];
  }

  #sendText(call: Call, session: Session, text: CallText): void {
    const Payload = Buffer.from(JSON.stringify(text), "latin1").toString("base64");
    this.#send(call, [session], { TransportMessage: { Payload } });
  }

  #send(call: Call, sessions: Iterable<Session>, message: WireCallingMessage): void {
    const caller = this.#world.people.get(call.caller.guid);
    for (const session of sessions) {
      // Counts per call and device from 1, which is why each session gets a message of its own
      // instead of one shared by all.
      const SeqNo = (call.sent.get(session) ?? 0) + 1;
      call.sent.set(session, SeqNo);
      this.#hub.sendTo(new Set([session]), {
        ClientMessage: { CallingMessage: { CallGuid: call.guid, ChatId: call.chatId, SeqNo, ...message } },
        ServerMessageInfo: { From: caller && toWireAuthor(caller), Timestamp: this.#world.clock.next() },
      });
    }
  }
}
