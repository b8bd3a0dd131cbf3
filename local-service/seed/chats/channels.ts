/*
 * Supplies the channels of the seeded world as plain data. Each channel names its members by key
 * and holds its messages as a script: days counted back from today, a clock time for each, and
 * lines of author, content and optional extras such as reactions or a thread. One channel is
 * closed and has unread counts, the other is public and has an alias.
 */
import { photo } from "#service/seed/media.ts";
import type { SeededChat } from "#service/seed/script.ts";

/**
 * Keys tie the data together: whoever writes, reacts, answers in a thread or has an unread count
 * also stands in that channel's member list, so removing a member means going through the lines
 * too. Days run from the oldest to the newest. Unread counts stay within the script: the first
 * channel has four lines outside threads, and its highest count is 3.
 */
export const channels: readonly SeededChat[] = [
  {
    key: "building",
    name: "Building announcements",
    description: "Scaffolding, water, alarms. Nobody answers here: ask the helpdesk.",
    channel: true,
    members: [
      "tomasz",
      "anna",
      "mira",
      "aylin",
      "jonas",
      "nour",
      "konstantina",
      "alexey",
      "olga",
      "ravi",
      "beatriz",
      "kofi",
    ],
    unread: { anna: 1, mira: 3 },
    days: [
      {
        daysAgo: 7,
        at: "07:30",
        lines: [
          ["tomasz", "**Water** is off on Thursday from 8 to 11, all floors."],
          ["tomasz", "The fire alarm is tested on Friday at noon. It is loud and lasts two minutes."],
        ],
      },
      {
        daysAgo: 2,
        at: "07:45",
        lines: [
          [
            "tomasz",
            photo("room", "Reading room, east side"),
            { reactions: { anna: "heart", mira: "heart", nour: "party", ravi: "fire" } },
          ],
          [
            "tomasz",
            "Scaffolding stands on the east side until the fourth. Please keep the windows closed.",
            {
              thread: [
                ["anna", "Does the delivery door stay free?"],
                ["tomasz", "All the time, but mind your heads."],
              ],
            },
          ],
        ],
      },
    ],
  },
  {
    key: "offcuts",
    name: "Workshop offcuts",
    description: "Good wood looks for a home. First come, first served.",
    channel: true,
    isPublic: true,
    alias: "offcuts",
    members: ["aylin", "beatriz", "kofi", "jonas"],
    days: [
      {
        daysAgo: 3,
        at: "16:55",
        lines: [
          ["aylin", photo("ash", "Ash, 12 pieces"), { reactions: { kofi: "wow" } }],
          ["aylin", "Twelve pieces of ash, 30 by 40 cm. Perfect for cutting boards."],
          ["beatriz", "Also a bag of oak dowels, 8 mm. About two hundred, nobody counted."],
        ],
      },
    ],
  },
];
