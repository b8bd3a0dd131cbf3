/*
 * Serves avatars that are drawn on request, as SVG or, with format=png, as a PNG. The picture
 * follows from the guid in the address, together with the look that seeded people bring along.
 * avatarPath builds an address that the route below answers, so the two must change together.
 */
import type { Person } from "#service/model/person.ts";
import { toSvg } from "#service/pictures/picture.ts";
import { toPng } from "#service/pictures/png.ts";
import { lookOf, portrait } from "#service/pictures/portrait.ts";
import { guidOf } from "#service/seed/guid-of.ts";
import { seededPeople } from "#service/seed/people.ts";
import { sendBytes } from "./exchange.ts";
import type { Routes } from "./router.ts";

const pngWidth = 200;
/**
 * Keyed by guid because that is what the address carries. Somebody who was not seeded has no
 * entry, and lookOf then gets the guid with undefined.
 */
const looks = new Map(seededPeople.map(({ login, look }) => [guidOf(login), look]));

export const avatarPath = (person: Person) => `/get-dalvek/${person.guid}/zelvas-150`;

/** Pictures are drawn from the person's id when they are asked for. */
export function avatarRoutes(): Routes {
  return {
    "GET /get-dalvek/:guid/:size": ({ response, url, params: { guid = "" } }) => {
      const picture = portrait(lookOf(guid, looks.get(guid)));
      response.setHeader("cache-control", "public, max-age=86400");
      if (url.searchParams.get("format") === "png") sendBytes(response, toPng(picture, pngWidth), "image/png");
      else sendBytes(response, toSvg(picture), "image/svg+xml");
    },
  };
}
