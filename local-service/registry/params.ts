/*
 * Reads the untyped parameters of a request for the registry's methods. Required values throw an
 * HttpRefusal with status 400 when they are missing, while optional ones fall back quietly. The
 * lookups of people and chats build on the required text and add their own refusals, so a method
 * that gets a value back can use it without another check.
 */
import type { Chat } from "#service/model/chat.ts";
import type { Person } from "#service/model/person.ts";
import type { ChatRight } from "#service/model/rights.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import type { Params } from "./registry.ts";

/**
 * An empty string counts as missing, unlike in optionalText, which passes it through.
 */
export function textParam(params: Params, name: string): string {
  const value = params[name];
  if (typeof value !== "string" || value === "") throw new HttpRefusal(400, "bad_request", `${name} is missing`);
  return value;
}

export const optionalText = (params: Params, name: string): string | undefined =>
  typeof params[name] === "string" ? params[name] : undefined;

export const textList = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter(item => typeof item === "string") : [];

/**
 * Zero is a valid limit. With a usual value of 50, a request for 900 gives 500, while -1, NaN or
 * "20" as text give 50.
 */
export function limitParam(params: Params, usual: number, name = "limit"): number {
  const value = params[name];
  return typeof value === "number" && value >= 0 ? Math.min(value, 500) : usual;
}

export function personParam(world: World, params: Params, name = "guid"): Person {
  const person = world.people.get(textParam(params, name));
  if (!person) throw new HttpRefusal(404, "user_not_found");
  return person;
}

/** The chat named by the parameters, when the caller may do this there. */
export function chatParam(world: World, guid: string, params: Params, right: ChatRight): Chat {
  const chat = world.chats.get(textParam(params, "chat_id"));
  if (!chat) throw new HttpRefusal(404, "chat_not_found");
  // An unknown chat gives 404 before rights are looked at; a known one without the right gives
  // 403.
  if (!world.may(chat, guid, right)) {
    throw new HttpRefusal(403, "no_permissions_for_this_chat_operation", `Needs ${right}`);
  }
  return chat;
}
