/*
 * Finds the person behind a request by taking a token from the authorization header, or else from
 * the session cookie, and asking world.tokens for its owner.
 */
import type { IncomingMessage } from "node:http";
import type { World } from "#service/model/world.ts";

export interface Caller {
  guid: string;
  token: string;
}

export const sessionCookie = "session";

/** Who sent the request: by its token, or by the account page's cookie. */
export function findCaller(world: World, request: IncomingMessage): Caller | undefined {
  // "OAuth abc" and "OAuthTeam abc" both give "abc"; a header of another form falls through to the
  // cookie.
  const token = /^OAuth(?:Team)? (\S+)$/i.exec(request.headers.authorization ?? "")?.[1] ?? readCookie(request);
  const guid = token && world.tokens.owner(token);
  // A token whose owner is not among the people counts as no caller.
  return guid && world.people.has(guid) ? { guid, token } : undefined;
}

function readCookie(request: IncomingMessage): string | undefined {
  const cookies = request.headers.cookie?.split(/; */) ?? [];
  return cookies.find(cookie => cookie.startsWith(`${sessionCookie}=`))?.slice(sessionCookie.length + 1);
}
