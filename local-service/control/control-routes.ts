/*
 * Lets a test steer the running service over HTTP. A POST names an order, its JSON body becomes
 * the argument, and the handler from the `orders` table acts directly on the world, the hub, the
 * planned faults or the rate limit that the service itself uses. The answer goes out after the
 * handler has finished, so a test may rely on the effect of what the handler waits for. The GET
 * routes only read: texts of a chat, processor usage and clicks.
 */
import { setTimeout as wait } from "node:timers/promises";
import { addMessage, renewMessage, translateMessage } from "#service/actions/post-message.ts";
import type { RateLimit } from "#service/model/rate-limit.ts";
import type { World } from "#service/model/world.ts";
import type { Hub } from "#service/push/hub.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { experimentFlags } from "#service/registry/setting-methods.ts";
import { readBody, sendJson } from "#service/web/exchange.ts";
import type { Routes } from "#service/web/router.ts";
import { clicks } from "#service/web/sink-routes.ts";
import { toWireAuthor } from "#service/wire/wire-person.ts";
import type { ClientMessage } from "#shared/protocol/client-message.ts";
import { ModerationAction, TranslationStatus } from "#shared/protocol/wire-enums.ts";
import type { Fault, Faults } from "./faults.ts";

const maxBody = 1024 * 1024;

export interface ControlTargets {
  world: World;
  hub: Hub;
  faults: Faults;
  rateLimit: RateLimit;
  /** Breaks all connections and refuses new ones for a while. */
  goAway(milliseconds: number): void;
}

/**
 * One loose shape for the whole table: each order picks the fields it needs and sets its own
 * defaults.
 */
interface Order {
  /** Whom it concerns; nobody means everybody. */
  login?: string;
  from?: string;
  message?: ClientMessage;
  code?: number;
  reason?: string;
  token?: string;
  milliseconds?: number;
  chatId?: string;
  timestamp?: number;
  count?: number;
  action?: keyof typeof ModerationAction;
  language?: string;
  text?: string;
  flags?: Record<string, string>;
}

/** How tests and demonstrations make things happen: POST a JSON order to /control/NAME. */
export function controlRoutes({ world, hub, faults, rateLimit, goAway }: ControlTargets): Routes {
  // Without a login the hub is asked for the sessions of everybody. The result is copied into an
  // array, so closing sessions in a loop cannot disturb the loop.
  const sessions = ({ login }: Order) => [...hub.sessions(login && world.findPerson(login)?.guid)];

  // Without a timestamp the last message of the chat is meant. An unknown chat, an empty one and a
  // timestamp that matches nothing are all refused with 400.
  const findMessage = ({ chatId = "", timestamp }: Order) => {
    const chat = world.chats.get(chatId);
    const message = timestamp ? chat?.find(timestamp) : chat?.last;
    if (!chat || !message) throw new HttpRefusal(400, "bad_request", "Needs a chatId with messages");
    return { chat, message };
  };

  const orders: Record<string, (order: Order & Fault) => unknown> = {
    // `from` falls back to `login`, so a push for one person seems to come from that person unless
    // another sender is named. Without a login all people receive it.
    push: ({ login, from = login, message = {} }) => {
      const author = world.findPerson(from ?? "");
      const receivers = login ? [world.findPerson(login)?.guid ?? ""] : world.people.keys();
      const info = { From: author && toWireAuthor(author), Timestamp: world.clock.next() };
      world.deliver(receivers, { ClientMessage: message, ServerMessageInfo: info });
    },
    // 1012 is the WebSocket code for a service that restarts.
    close: order => {
      for (const session of sessions(order)) session.close(order.code ?? 1012, order.reason ?? "");
    },
    unsubscribe: order => {
      for (const session of sessions(order)) {
        for (const service of session.services) {
          session.operate({ operation: "unsubscribe", service, message: order.reason ?? "" });
        }
      }
    },
    "drop-pings": order => {
      for (const session of sessions(order)) session.dropPings();
    },
    "expire-token": order => {
      // Either the one token given, which needs no open session, or the tokens of all sessions
      // that match.
      const tokens = order.token ? [order.token] : sessions(order).map(({ token }) => token);
      // Tokens expire before the sessions close, so a client that reconnects at once already meets
      // an expired one.
      for (const token of tokens) world.tokens.expire(token);
      for (const session of hub.sessions())
        if (tokens.includes(session.token)) session.close(4401, "cookie_auth_failed");
    },
    fault: fault => faults.plan(fault),
    "go-away": ({ milliseconds = 1000 }) => goAway(milliseconds),
    moderate: ({ action = "HIDE", ...place }) => {
      const { chat, message } = findMessage(place);
      // Set before `renewMessage`, which gets the changed message to send on.
      message.moderation = ModerationAction[action];
      renewMessage(world, chat, message);
    },
    /** Without a text the translation is on its way. */
    translate: ({ language = "ru", text, ...place }) => {
      const { chat, message } = findMessage(place);
      translateMessage(world, chat, message, {
        LanguageCode: language,
        Status: text ? TranslationStatus.DONE : TranslationStatus.PENDING,
        Text: text,
      });
    },
    "rate-limit": ({ count = 0 }) => {
      // An order without a count sets 0, which is how tests take their limit back.
      rateLimit.count = count;
    },
    // Merges into the shared flags: those not named keep their value, and nothing here removes
    // one.
    flags: ({ flags }) => Object.assign(experimentFlags, flags),
    /** Many messages in a short time, in slices that leave room for everything else. */
    burst: async ({ chatId = "", from = "", count = 100 }) => {
      const chat = world.chats.get(chatId);
      const author = world.findPerson(from);
      if (!chat || !author) throw new HttpRefusal(400, "bad_request", "Needs chatId and from");
      for (let sent = 0; sent < count; sent++) {
        const plain = { ChatId: chat.id, Text: { MessageText: `Message ${sent + 1} of ${count}` } };
        addMessage(world, chat, author.guid, { plain });
        // After each 200th message a timer of 0 ms lets the event loop serve other work. The
        // default of 100 messages never gets that far.
        if (sent % 200 === 199) await wait(0);
      }
    },
  };

  return {
    "POST /control/:order": async ({ request, response, params: { order = "" } }) => {
      // Own keys only, so a name such as `constructor` gets the 404 with the list of orders, not
      // an inherited function.
      const carryOut = Object.hasOwn(orders, order) ? orders[order] : undefined;
      if (!carryOut) throw new HttpRefusal(404, "not_found", `Orders are ${Object.keys(orders).join(", ")}`);
      const body = (await readBody(request, maxBody)).toString();
      // An empty body counts as an order without fields. The await makes a burst finish before the
      // answer.
      await carryOut(JSON.parse(body || "{}"));
      sendJson(response, {});
    },
    "GET /control/texts/:chat": ({ response, params: { chat = "" } }) => {
      // An unknown chat gives an empty list, not an error. Messages without text are left out; the
      // others become pairs of login and text.
      const messages = world.chats.get(chat)?.messages ?? [];
      sendJson(
        response,
        messages.flatMap(({ from, plain }) =>
          plain?.Text ? [[world.people.get(from)?.login, plain.Text.MessageText]] : [],
        ),
      );
    },
    "GET /control/usage": ({ response }) => sendJson(response, process.cpuUsage()),
    "GET /control/clicks": ({ response }) => sendJson(response, clicks),
  };
}
