/*
 * Seeds a small number generator from the SHA-256 of a text, so that drawings and picks based on
 * it repeat from run to run.
 */
import { createHash } from "node:crypto";

/** The same seed gives the same row of numbers from 0 to 1. */
export function randomFrom(seed: string): () => number {
  let state = createHash("sha256").update(seed).digest().readUInt32LE();
  return () => {
    // The state stays a 32-bit integer, and each call moves it on, so results depend on how many
    // calls came before.
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // The shift by 0 makes the value unsigned, so the quotient is at least 0 and stays below 1.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

export function pick<Item>(random: () => number, items: readonly Item[]): Item {
  // As the number stays below 1, the index cannot reach the length; an empty list is what leads to
  // the error.
  const item = items[Math.floor(random() * items.length)];
  if (item === undefined) throw new RangeError("Nothing to pick from");
  return item;
}
