/*
 * Stores an uploaded picture as an open file and, on two of the three routes, puts it on a chat or
 * on the caller. All three run the same keep step, which turns the request body into a file record
 * and gives back its id. They end in answer, which sends that id from the store's afterCommit
 * callback and not straight away.
 */
import { changeInfo } from "#service/actions/change-chat.ts";
import type { World } from "#service/model/world.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { changePerson } from "#service/registry/user-methods.ts";
import { callerOf, type Exchange, readBody, sendJson } from "./exchange.ts";
import type { Routes } from "./router.ts";

const maxAvatar = 10 * 1024 * 1024;

/** New pictures of people and chats. Everybody may see an avatar. */
export function avatarUploadRoutes(world: World): Routes {
  // The caller is settled before the body is read, so a request without one ends in 401 with
  // nothing buffered or stored.
  const keep = async (exchange: Exchange): Promise<string> => {
    const owner = callerOf(exchange);
    const type = exchange.request.headers["content-type"] ?? "image/png";
    const bytes = await readBody(exchange.request, maxAvatar);
    return world.files.add({ name: "avatar", type, owner, isOpen: true }, bytes).id;
  };
  const answer = ({ response }: Exchange, avatarId: string) =>
    world.store.afterCommit(() => sendJson(response, { data: { avatar_id: avatarId } }));

  return {
    "POST /chat_avatar_upload": async exchange => answer(exchange, await keep(exchange)),
    "POST /change_chat_avatar/:chatId": async exchange => {
      const guid = callerOf(exchange);
      const chat = world.chats.get(exchange.params.chatId ?? "");
      // Checked ahead of keep, so a refused change leaves no file behind. An unknown chat gets the
      // same 403 as a forbidden one.
      if (!chat || !world.may(chat, guid, "change")) throw new HttpRefusal(403, "access_denied");
      const avatarId = await keep(exchange);
      changeInfo(world, chat, guid, { avatarId });
      answer(exchange, avatarId);
    },
    "POST /change_user_avatar": async exchange => {
      const person = world.people.get(callerOf(exchange));
      if (!person) return;
      person.avatarId = await keep(exchange);
      changePerson(world, person);
      answer(exchange, person.avatarId);
    },
  };
}
