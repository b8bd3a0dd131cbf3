/*
 * Computes a long chat from short word lists instead of writing it out: 60 days of ten lines each,
 * so 600 lines. Everything follows from the day and entry numbers, without randomness, so each run
 * gives the same texts.
 */
import type { Day, Line, SeededChat } from "#service/seed/script.ts";

const writers = ["tomasz", "jonas", "kofi", "aylin", "beatriz"];
const weather = [
  "dry, 14 degrees",
  "rain until noon",
  "wind from the river",
  "sun all day",
  "fog, then sun",
  "first frost",
];
const works = [
  "sanded the floor of the east bay",
  "laid 40 metres of cable",
  "hung six doors, adjusted two",
  "primed the ceiling",
  "set the plinths",
  "carried 22 boards to the first floor",
  "fixed the stair rail",
  "cleaned up, swept, locked",
  "tested the lift with a full load",
  "glued the edge of the long table",
];

/**
 * Wraps around the list, so an index may exceed its length; the cast holds only for a filled list
 * and a whole index from 0 up.
 */
const item = <Item>(items: readonly Item[], index: number) => items[index % items.length] as Item;

function dayOf(number: number, daysAgo: number): Day {
  const lines: Line[] = [
    ["tomasz", `**Day ${number}.** ${item(weather, number * 5)}. ${4 + (number % 5)} people on site.`],
  ];
  for (let entry = 0; entry < 9; entry++) {
    const place = number * 7 + entry * 3;
    // Gaps run from 35 to 59. Day 2, entry 5 has place 29: after is 35 + 377 % 25 = 37, and the
    // line is deleted.
    const details = { after: 35 + ((place * 13) % 25), ...(place % 29 === 0 && { deleted: true }) };
    lines.push([
      item(writers, place),
      `${item(["Morning", "Noon", "Afternoon"], (entry / 3) | 0)}: ${item(works, place)}.`,
      details,
    ]);
  }
  return { daysAgo, at: "07:05", lines };
}

/** Long enough to scroll through, with messages that were taken back. */
export const siteDiary: SeededChat = {
  key: "site-diary",
  name: "Site diary",
  description: "What was done, by whom, in which weather.",
  members: ["tomasz", "jonas", "kofi", "aylin", "beatriz", "anna"],
  unread: { anna: 0 },
  days: Array.from({ length: 60 }, (_, index) => dayOf(index + 1, 61 - index)),
};
