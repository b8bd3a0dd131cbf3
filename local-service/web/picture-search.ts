/*
 * Offers the built-in scenes as results of a picture search and as page previews. Building the
 * routes stores each scene as an open SVG file, and the answers then point to those files by
 * address. fileOf links the two sides: it is worked out anew wherever an id is needed, so a
 * scene's name has to lead to the same id each time.
 */
import { uuidOf } from "#service/model/ids.ts";
import type { World } from "#service/model/world.ts";
import { toSvg } from "#service/pictures/picture.ts";
import { scenes } from "#service/pictures/scenes.ts";
import { sendJson } from "./exchange.ts";
import type { Routes } from "./router.ts";

const fileOf = (name: string) => `file/${uuidOf(`found picture ${name}`)}`;

/** A picture for the preview of a page whose address ends in its name. */
export function findPicture(name = "") {
  // Looks among the scenes' own names, so a name from an address cannot hit an inherited property.
  const picture = Object.entries(scenes).find(([scene]) => scene === name)?.[1];
  if (!picture) return undefined;
  const { width, height } = picture;
  return { src: `https://storage.messenger.test/${fileOf(name)}?size=middle`, width, height };
}

/** Finds the same few pictures for every word, ready to be sent. */
export function pictureSearchRoutes(world: World): Routes {
  for (const [name, picture] of Object.entries(scenes)) {
    const file = { id: fileOf(name), name: `${name}.svg`, type: "image/svg+xml", owner: "", isOpen: true };
    // Runs when the routes are built, so the addresses from findPicture lead to a file only after
    // that. Files that the world already holds are left as they are.
    if (!world.files.find(file.id)) world.files.add(file, Buffer.from(toSvg(picture)));
  }
  return {
    "GET /images/search": ({ response }) =>
      sendJson(
        response,
        Object.entries(scenes).map(([name, { width, height }]) => {
          const src = `https://storage.messenger.test/${fileOf(name)}?size=small`;
          return {
            title: name,
            thumb: { src },
            big_thumb: { id: fileOf(name), src, width, height },
            img: { anim: false },
          };
        }),
      ),
  };
}
