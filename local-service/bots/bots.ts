/*
 * Lets robots answer people in private chats. The constructor listens to the new messages of the
 * world, marks one from a person as read and hands it to the robot after a short pause. The robot
 * replies through a `Talk`, whose `say` posts with `addMessage` and so reaches the same listener
 * again. Timers are kept by chat and not by talk, so that a later message can stop what an earlier
 * one began.
 */
import { addMessage } from "#service/actions/post-message.ts";
import { readMessages } from "#service/actions/read-messages.ts";
import type { Chat } from "#service/model/chat.ts";
import type { World } from "#service/model/world.ts";
import { guidOf } from "#service/seed/guid-of.ts";
import type { WireBotRequest } from "#shared/protocol/client-message.ts";
import { allBots } from "./all-bots.ts";
import { type Bot, type Talk, text } from "./bot.ts";

const thinkingTime = 300;

/** Answers for the robots among the people. */
export class Bots {
  readonly #world: World;
  readonly #byGuid = new Map(Object.entries(allBots).map(([login, bot]) => [guidOf(login), bot]));
  /** Running repetitions by chat. */
  readonly #timers = new Map<string, NodeJS.Timeout>();

  constructor(world: World) {
    this.#world = world;
    world.onMessage.push((message, chat) => {
      const found = this.#find(chat);
      // Without the second test a robot would answer its own messages without end.
      if (!found || message.from === found.guid) return;
      readMessages(world, found.guid, { ChatId: chat.id, Timestamp: message.timestamp });
      // `unref` lets the process exit while an answer is still waiting.
      setTimeout(() => found.bot.answer(this.#talk(chat, found.guid), message), thinkingTime).unref();
    });
  }

  act(chat: Chat, request: WireBotRequest): void {
    const found = this.#find(chat);
    if (found) found.bot.act?.(this.#talk(chat, found.guid), request);
  }

  close(): void {
    for (const timer of this.#timers.values()) clearInterval(timer);
  }

  #find(chat: Chat): { guid: string; bot: Bot } | undefined {
    // A group gives an empty list, so robots answer in private chats only.
    for (const guid of chat.isPrivate ? chat.memberGuids : []) {
      const bot = this.#byGuid.get(guid);
      if (bot) return { guid, bot };
    }
    return undefined;
  }

  #talk(chat: Chat, guid: string): Talk {
    // `clearInterval` ignores undefined and timers that have ended, so this may be called when
    // nothing runs.
    const stop = () => clearInterval(this.#timers.get(chat.id));
    return {
      chat,
      partner: chat.memberGuids.find(member => member !== guid) ?? guid,
      say: (content, forwarded) => {
        const plain = typeof content === "string" ? text(content) : content;
        const body = { plain: { ...plain, ChatId: chat.id }, ...(forwarded && { forwarded }) };
        addMessage(this.#world, chat, guid, body);
      },
      repeat: (milliseconds, step) => {
        // One repetition runs per chat, so the old one ends before the new one takes its place in
        // the map. The first step comes after one full interval, not at once.
        stop();
        const timer = setInterval(() => {
          if (!step()) clearInterval(timer);
        }, milliseconds);
        this.#timers.set(chat.id, timer.unref());
      },
      stop,
    };
  }
}
