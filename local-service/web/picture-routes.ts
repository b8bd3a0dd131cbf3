/*
 * Serves reactions and stickers as SVG pictures of emoji, and lists the sticker packs. Both kinds
 * end in emojiPicture and sendPicture; what differs is how the address is turned into an emoji.
 * Reactions go by number, through a table or as a code point, while stickers go by pack and name,
 * and the pack adds its plate. The list and the sticker route read the same packs, so a sticker
 * added there is listed and served at once.
 */
import { emojiPicture } from "#service/pictures/emoji-picture.ts";
import { HttpRefusal } from "#service/refusal.ts";
import { type Exchange, sendBytes, sendJson } from "./exchange.ts";
import type { Routes } from "./router.ts";

/** Reaction ids of the client's configuration. Others are the code points of their emoji. */
const reactions: Record<string, string> = {
  100003: "🍁",
  100004: "🎓",
  100008: "🎄",
  100009: "❄️",
  100101: "🙏",
  100102: "👍",
  100103: "👎",
  100104: "😮",
  100105: "🎉",
  100106: "🔥",
  100107: "💯",
  100108: "😂",
  100109: "❤️",
  100110: "😢",
  100132: "🌷",
  100133: "💐",
};

// Without it some of them are drawn as black signs.
const emojiLook = 0xfe0f;
/**
 * Both ends are included. The check keeps String.fromCodePoint from numbers that it would throw
 * on.
 */
const emojiRange = [0x203c, 0x1faff] as const;

function reactionEmoji(type = ""): string {
  const point = Number(type);
  const isEmoji = Number.isInteger(point) && point >= emojiRange[0] && point <= emojiRange[1];
  // The table has to come first, because its ids lie within the emoji range too: 100102 would pass
  // as a code point. 128077 is not in the table and becomes the thumbs-up with that code.
  const emoji = reactions[type] ?? (isEmoji ? String.fromCodePoint(point, emojiLook) : undefined);
  if (!emoji) throw new HttpRefusal(404, "not_found", "No such reaction");
  return emoji;
}

/**
 * The order counts: the first sticker of a pack is also its cover.
 */
const packs = [
  {
    id: "bench",
    title: "At the bench",
    description: "For people with sawdust in their pockets",
    plate: "#efe3b8",
    stickers: {
      party: "🎉",
      coffee: "☕️",
      van: "🚚",
      saw: "🪚",
      hammer: "🔨",
      ruler: "📐",
      wood: "🪵",
      chair: "🪑",
      lamp: "💡",
    },
  },
  {
    id: "library",
    title: "Quiet, please",
    description: "For long afternoons between the shelves",
    plate: "#cfe6e6",
    stickers: {
      books: "📚",
      open: "📖",
      quiet: "🤫",
      glasses: "👓",
      cat: "🐈",
      tea: "🍵",
      clock: "🕰️",
      rain: "🌧️",
      idea: "✨",
    },
  },
] as const;

/**
 * The id doubles as the path of the sticker route, so the two must keep the same form.
 */
const stickerId = (pack: string, name: string) => `sticker/${pack}/${name}`;

function sendPicture({ response }: Exchange, picture: string): void {
  response.setHeader("cache-control", "public, max-age=86400");
  sendBytes(response, picture, "image/svg+xml");
}

export const pictureRoutes: Routes = {
  "GET /reactions/:type/:size": exchange => sendPicture(exchange, emojiPicture(reactionEmoji(exchange.params.type))),
  "GET /stickers/packs": ({ response, url }) => {
    // Takes "ids=bench,library" as well as "ids=bench&ids=library". Without the parameter all
    // packs are listed; unknown ids are passed over.
    const ids = url.searchParams.getAll("ids").flatMap(value => value.split(","));
    const found = packs.filter(({ id }) => ids.length === 0 || ids.includes(id));
    const data = found.map(({ id, title, description, stickers }) => ({
      id,
      title,
      description,
      cover: stickerId(id, Object.keys(stickers)[0] ?? ""),
      stickers: Object.entries(stickers).map(([name, text]) => ({ id: stickerId(id, name), text })),
    }));
    sendJson(response, { data });
  },
  "GET /sticker/:pack/:name": exchange => {
    const pack = packs.find(({ id }) => id === exchange.params.pack);
    // Compares against the pack's own entries and not by indexing, so inherited names such as
    // "constructor" find nothing. An unknown pack gives an empty list and ends in the same 404.
    const sticker = Object.entries(pack?.stickers ?? {}).find(([name]) => name === exchange.params.name)?.[1];
    if (!pack || !sticker) throw new HttpRefusal(404, "not_found", "No such sticker");
    sendPicture(exchange, emojiPicture(sticker, pack.plate));
  },
};
