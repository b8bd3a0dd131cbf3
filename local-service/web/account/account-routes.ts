/*
 * Signs a browser in and out and hands tokens to the client. `/authorize` sends a visitor without
 * a session to `/auth`, where picking a person sets the cookie and leads back to the address first
 * asked for; the second visit then passes a token on. Return paths go through `ownAddress`, while
 * the target of a token must equal one of two fixed addresses.
 */
import { tokenSeconds } from "#service/model/tokens.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { sessionCookie } from "#service/web/caller.ts";
import { readBody, redirect, sendBytes, sendJson } from "#service/web/exchange.ts";
import type { Routes } from "#service/web/router.ts";
import { accountPage, messagePage } from "./account-page.ts";

/**
 * In bytes; the form holds just a guid and a return path.
 */
const maxForm = 16 * 1024;
const html = "text/html; charset=utf-8";
/** Where tokens may go: back to the client that asked, through its own scheme. */
const clientAddress = "zwchat://open-url";
const donePage = "/authorize/done";

/** Sign-in never leads to a foreign site. */
function ownAddress(address: string): string {
  // A bare path such as `/authorize/done` takes this host and passes. The pattern covers the whole
  // host name, so one that merely begins with `localhost` is refused with a 400, as is an address
  // that can't be parsed.
  const base = "https://account.messenger.test";
  const url = URL.canParse(address, base) ? new URL(address, base) : undefined;
  const isOwn = url && /^(.+\.messenger\.test|localhost|127\.0\.0\.1)$/.test(url.hostname);
  if (!isOwn || !/^https?:$/.test(url.protocol)) throw new HttpRefusal(400, "bad_request", "A foreign return path");
  return address;
}

export function accountRoutes(world: World): Routes {
  // Read anew on each visit. Uids are strings and are compared as numbers, so 999 comes before
  // 1001.
  const people = () =>
    [...world.people.values()].filter(person => !person.robot).sort((a, b) => Number(a.uid) - Number(b.uid));

  return {
    "GET /auth": ({ response, url }) => {
      const returnPath = ownAddress(url.searchParams.get("retpath") ?? donePage);
      sendBytes(response, accountPage(people().slice(0, 24), returnPath), html);
    },
    "POST /auth": async ({ request, response }) => {
      const form = new URLSearchParams((await readBody(request, maxForm)).toString());
      const guid = form.get("guid") ?? "";
      // Checked before `issue`, so a guid that is not in the world gets no token.
      if (!world.people.has(guid)) throw new HttpRefusal(400, "user_not_found");
      const cookie = `${sessionCookie}=${world.tokens.issue(guid)}; Path=/; HttpOnly; SameSite=Lax`;
      response.setHeader("set-cookie", cookie);
      // Checked again, since the form field need not be what `GET /auth` wrote there.
      redirect(response, ownAddress(form.get("retpath") ?? donePage));
    },
    "GET /auth/update": ({ response, caller }) => sendJson(response, { status: caller ? "ok" : "error", data: {} }),
    "GET /authorize": ({ response, url, caller }) => {
      if (!caller) {
        // The query goes along, so `redirect_uri` and `state` are still there when the browser
        // returns.
        redirect(response, `/auth?retpath=${encodeURIComponent(url.pathname + url.search)}`);
        return;
      }
      const target = url.searchParams.get("redirect_uri") ?? donePage;
      if (target !== clientAddress && target !== donePage) throw new HttpRefusal(400, "redirect_uri_mismatch");
      const answer = new URLSearchParams({
        access_token: world.tokens.issue(caller.guid),
        token_type: "bearer",
        expires_in: String(tokenSeconds),
      });
      const state = url.searchParams.get("state");
      if (state) answer.set("state", state);
      // The token stands after `#`, a part that browsers don't send to a server.
      redirect(response, `${target}#${answer}`);
    },
    [`GET ${donePage}`]: ({ response }) =>
      sendBytes(response, messagePage("You are signed in", "Go back to the messenger."), html),
    "GET /idgate": ({ request, response, caller }) => {
      // Only a visit of the page signs out, not a picture that a client was led to.
      if (caller && !request.headers.authorization) world.tokens.expire(caller.token);
      // The path must match the one the cookie was set with, or the browser keeps the old cookie.
      response.setHeader("set-cookie", `${sessionCookie}=; Path=/; Max-Age=0`);
      sendBytes(response, messagePage("You are signed out", "Sign in again whenever you like."), html);
    },
  };
}
