/*
 * Turns a seed into a set of traits, and a set of traits into a layered drawing of a face. Traits
 * are drawn one after another from a single seeded row of numbers, and the caller's own choices
 * are laid over them at the end. The drawing is a list of filled outlines on a square, from the
 * background at the back to the glasses at the front. Hair is split into a part behind the head
 * and a part over the forehead, so the face can lie between them.
 */
import { box, ellipse, type Picture, type Point, type Shape, soft } from "./picture.ts";
import { pick, randomFrom } from "./random.ts";

export type Hair = "short" | "crop" | "bob" | "long" | "bun" | "curls" | "scarf" | "bald" | "side";

export interface Look {
  hair: Hair;
  hairColor: string;
  skin: string;
  clothes: string;
  background: string;
  beard?: boolean;
  glasses?: boolean;
}

const skins = ["#f2cdb0", "#e8b48e", "#cf9468", "#a86f48", "#7c4d31", "#f6d9c4"];
const hairColors = ["#2b211d", "#4a3226", "#7a4a2a", "#b9803f", "#d9b26a", "#8d8f92", "#c86a2b"];
const clothes = ["#005a6b", "#9c4510", "#3f7f5f", "#31444a", "#7c4a3a", "#6b5a8e", "#c9a24d", "#ac4a4e"];
const backgrounds = ["#cfe6e6", "#e9dcc3", "#d6e3cf", "#ead2c6", "#d5d9ea", "#efe3b8", "#c9dde8", "#e6d3de"];
/**
 * "scarf" is left out here, so a seed alone cannot give it; it has to come in through the chosen
 * values. The same holds for a beard, which is not drawn by lot at all.
 */
const hairs: Hair[] = ["short", "crop", "bob", "long", "bun", "curls", "side", "bald"];

/** What nobody has chosen follows from the seed. */
export function lookOf(seed: string, chosen: Partial<Look> = {}): Look {
  // The draws share one row of numbers, so their order is part of the result: adding, removing or
  // moving a draw changes the traits after it for existing seeds, and so does changing the length
  // of a list. Chosen values replace drawn ones only afterwards, so fixing the hair leaves the
  // seed's other colours as they were.
  const random = randomFrom(seed);
  return {
    hair: pick(random, hairs),
    hairColor: pick(random, hairColors),
    skin: pick(random, skins),
    clothes: pick(random, clothes),
    background: pick(random, backgrounds),
    glasses: random() < 0.25,
    ...chosen,
  };
}

/**
 * Multiplies each of the three channels; a factor under 1 darkens, one over 1 lightens. "#2b211d"
 * at 0.86 goes from 43, 33, 29 to 37, 28, 25 and becomes "#251c19". The colour must be written as
 * # and six hex digits.
 */
function shade(color: string, factor: number): string {
  const part = (start: number) => {
    const value = Math.round(Number.parseInt(color.slice(start, start + 2), 16) * factor);
    // Without the cap a bright channel could grow to three hex digits, and without the padding a
    // small one would shrink to one: 0 has to come out as "00".
    return Math.min(255, value).toString(16).padStart(2, "0");
  };
  return `#${part(1)}${part(3)}${part(5)}`;
}

/** Drawn on 100 by 100. */
export function portrait(look: Look): Picture {
  // The colour is renamed because clothes is already the list of colours above.
  const { hair, hairColor, skin, clothes: cloth, background, beard, glasses } = look;
  // Hair painted before the neck and face, which cover its middle. Styles without an entry give
  // undefined and add no shape.
  const behind: Partial<Record<Hair, Point[]>> = {
    bob: soft("26,40 35,19 50,14 65,19 74,40 76,62 66,68 34,68 24,62"),
    long: soft("26,40 35,18 50,13 65,18 74,40 79,70 74,92 26,92 21,70"),
    scarf: soft("24,44 34,18 50,11 66,18 76,44 76,70 70,88 30,88 24,70"),
    bun: ellipse(50, 14, 11, 10),
    curls: soft("24,38 28,20 42,12 58,12 72,20 76,38 77,54 70,64 30,64 23,54"),
  };
  // Hair painted after the face, its lower edge forming the hairline. "bald" is in neither table;
  // "scarf" is missing only here, because its front is added in the list below in the colour of
  // the clothes.
  const above: Partial<Record<Hair, Point[]>> = {
    short: soft("30,42 29,26 40,17 56,15 69,23 71,42 66,34 52,30 37,32"),
    crop: soft("30,38 31,25 42,17 58,17 69,25 70,38 65,29 50,26 35,29"),
    side: soft("29,44 28,27 38,16 58,14 71,24 72,42 66,33 58,28 44,32 33,34"),
    bob: soft("29,44 30,26 44,16 60,17 71,28 71,44 64,33 50,27 38,33"),
    long: soft("29,46 30,26 44,15 58,15 70,26 71,46 63,32 49,24 37,34"),
    bun: soft("30,40 31,26 43,18 57,18 69,26 70,40 63,30 50,27 37,30"),
    curls: soft("29,42 30,24 42,17 58,17 70,24 71,42 64,33 56,35 49,31 41,35 35,33"),
  };
  // The order is the depth: each shape covers those before it, so moving an entry changes what is
  // hidden. Ears are left out for the styles that hang over them, and front hair comes after the
  // beard.
  const shapes: (Shape | undefined)[] = [
    { fill: background, points: box(0, 0, 100, 100) },
    behind[hair] && { fill: hair === "scarf" ? cloth : shade(hairColor, 0.86), points: behind[hair] },
    {
      fill: cloth,
      points: soft("8,104 14,84 34,76 50,80 66,76 86,84 92,104"),
    },
    {
      fill: shade(skin, 0.88),
      points: soft("41,58 59,58 60,76 50,84 40,76"),
    },
    {
      fill: skin,
      points: soft("30,42 34,26 50,20 66,26 70,42 66,58 50,68 34,58"),
    },
    hair === "scarf" || hair === "long" || hair === "bob" ? undefined : { fill: skin, points: ellipse(30, 45, 4, 6) },
    hair === "scarf" || hair === "long" || hair === "bob" ? undefined : { fill: skin, points: ellipse(70, 45, 4, 6) },
    beard
      ? {
          fill: hairColor,
          points: soft("31,46 35,53 50,51 65,53 69,46 66,61 50,72 34,61"),
        }
      : undefined,
    above[hair] && { fill: hairColor, points: above[hair] },
    hair === "scarf"
      ? {
          fill: shade(cloth, 1.12),
          points: soft("29,44 32,24 50,14 68,24 71,44 64,30 50,25 36,30"),
        }
      : undefined,
    { fill: "#2b211d", points: ellipse(42, 44, 1.9, 2.2) },
    { fill: "#2b211d", points: ellipse(58, 44, 1.9, 2.2) },
    { fill: shade(skin, 0.66), points: [...ellipse(50, 54, 6, 4, 15, 165), ...ellipse(50, 54, 6, 2.4, 165, 15)] },
    ...(glasses ? [...ring(42, 44), ...ring(58, 44), { fill: "#31444a", points: box(48, 43, 4, 1.4) }] : []),
  ];
  // Traits that do not apply left undefined in the list, and these are dropped here so that the
  // picture holds real shapes only.
  return { width: 100, height: 100, shapes: shapes.filter(shape => shape !== undefined) };
}

/** A ring is one line out and back. */
const ring = (x: number, y: number): Shape[] => [
  { fill: "#31444a", points: [...ellipse(x, y, 6.6), ...ellipse(x, y, 5.2, 5.2, 360, 0)] },
];
