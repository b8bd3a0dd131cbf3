/*
 * Picks a background colour and a matching text colour from a fixed palette by hashing a seed, so
 * equal seeds give equal colours with nothing stored.
 */
import { murmurHash2 } from "#www/foundations/text/murmur-hash2.ts";

export interface PlaceholderColors {
  backgroundColor: string;
  textColor: string;
}

const black = "#000";
const white = "#fff";
const palette: readonly (readonly [string, string])[] = [
  ["#fadd4b", black],
  ["#f8cd46", black],
  ["#f3ad3e", black],
  ["#ee702e", white],
  ["#eb4940", white],
  ["#b948f6", white],
  ["#6e41f5", white],
  ["#543ef5", white],
  ["#3b3df5", white],
  ["#9ce5fc", black],
  ["#68c99e", black],
  ["#5cb053", black],
  ["#9dc943", black],
  ["#90cc16", black],
];

export const neutralGrey = "#9598AD";

export function getPlaceholderColors(seed: string): PlaceholderColors {
  // The remainder serves as the palette index; the grey and white pair answers when no entry is
  // found there.
  const [backgroundColor, textColor] = palette[murmurHash2(seed) % palette.length] ?? [neutralGrey, white];
  return { backgroundColor, textColor };
}
