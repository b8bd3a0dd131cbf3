/*
 * Holds the scripts of the small chats as plain data: who writes, how many days ago, and what.
 * Most lines are text, and the others get their content from the media helpers while the array is
 * built. So importing this module has a side effect: each document, voice and photo call puts its
 * bytes into seededFiles, while sticker only returns an id. Those file ids come from the file
 * name, so a name must not be used for different bytes in another script. One line also depends on
 * the reading room script, because it forwards a message from there.
 */
import { document, photo, sticker, voice } from "#service/seed/media.ts";
import type { SeededChat } from "#service/seed/script.ts";

/**
 * Every line begins with a login that its chat lists in members, and the days of a chat run from
 * the oldest to the newest. References are plain strings: reply "sure" needs the id on the earlier
 * line of the same chat, and forward ["reading-room", "finishes"] needs that chat key and that
 * line id, posted two days before the forward. Rename both ends together. The unread numbers fit
 * the last lines: anna has 2 in "anna-tomasz", just the two lines that tomasz writes on day 0. The
 * key "anna-anna" repeats the login, but members lists it once.
 */
export const privateChats: readonly SeededChat[] = [
  {
    key: "anna-aylin",
    members: ["anna", "aylin"],
    days: [
      {
        daysAgo: 2,
        at: "10:10",
        lines: [
          ["anna", "Does the long table fit through the door?"],
          ["aylin", "Only without its legs. So it comes without its legs."],
          ["anna", "Clever table.", { reactions: { aylin: "laugh" } }],
        ],
      },
      {
        daysAgo: 0,
        at: "08:20",
        lines: [
          ["anna", "Does the long table go by the window or by the wall?"],
          ["aylin", "By the window. Readers want light, and the wall wants shelves."],
          ["anna", "Sure about the length?", { id: "sure" }],
          [
            "aylin",
            "Yes, the long table goes by the window. I measured twice",
            { reply: "sure", reactions: { anna: "heart" } },
          ],
          ["anna", "Then I stop worrying 🙂"],
        ],
      },
    ],
  },
  {
    key: "anna-tomasz",
    members: ["anna", "tomasz"],
    unread: { anna: 2 },
    days: [
      {
        daysAgo: 1,
        at: "16:40",
        lines: [
          ["tomasz", "Inspection is done. Two remarks, both small."],
          ["anna", "Which ones?"],
          ["tomasz", "The exit sign hangs 10 cm too high, and somebody has painted a socket."],
          ["anna", "I know who. I say nothing."],
          [
            "tomasz",
            { system: { CallInfo: { CallGuid: "0b0f3c1e-4d0a-4c59-8f0e-7a6d2b1c9e55", Status: 5, Duration: 184 } } },
          ],
        ],
      },
      {
        daysAgo: 0,
        at: "08:40",
        lines: [
          ["tomasz", voice("On the way", 6, "I am on the way, ten minutes."), { after: 3 }],
          ["tomasz", "And bring the list of the third floor, please."],
        ],
      },
    ],
  },
  {
    key: "anna-mira",
    members: ["anna", "mira"],
    days: [
      {
        daysAgo: 1,
        at: "12:30",
        lines: [
          ["mira", "The library director has seen the lamp."],
          ["anna", "And?"],
          ["mira", "She wants one at home 😄", { reactions: { anna: "laugh" } }],
          ["mira", "Passing this on for your slides:", { forward: ["reading-room", "finishes"] }],
          ["anna", "Perfect, thank you."],
        ],
      },
    ],
  },
  {
    key: "anna-jonas",
    members: ["anna", "jonas"],
    days: [
      {
        daysAgo: 1,
        at: "09:40",
        lines: [
          ["anna", "Do you have a spare drill?"],
          ["jonas", "I have three. Which one do you not want to break?"],
          ["anna", "The cheapest.", { reactions: { jonas: "laugh" } }],
        ],
      },
    ],
  },
  {
    key: "anna-nour",
    members: ["anna", "nour"],
    unread: { anna: 1 },
    days: [
      {
        daysAgo: 3,
        at: "13:05",
        lines: [
          ["nour", "The old card catalogue: may it stand in the entrance?"],
          ["anna", "Yes! Mira has kept a place for it."],
          ["nour", "وصلت الكتب إلى المستودع، سأرسل القائمة غدًا."],
        ],
      },
    ],
  },
  {
    key: "anna-konstantina",
    members: ["anna", "konstantina"],
    days: [
      {
        daysAgo: 4,
        at: "10:00",
        lines: [
          ["konstantina", "Καλημέρα Anna! The second instalment has arrived."],
          ["anna", "Thank you, Konstantina. Then Aylin can order the oak."],
          [
            "konstantina",
            document("Instalments.csv", "text/csv", "Quarter;Amount;Paid\n1;84000;yes\n2;84000;yes\n3;84000;no\n"),
          ],
        ],
      },
    ],
  },
  {
    key: "anna-alexey",
    members: ["anna", "alexey"],
    days: [
      {
        daysAgo: 2,
        at: "18:05",
        lines: [
          ["anna", "Алексей, во сколько обойдётся ещё один ряд полок?"],
          ["alexey", "Около двух тысяч с монтажом. Точнее скажу утром."],
          ["alexey", "Отправил смету, посмотрите до вечера.", { after: 70 }],
          ["anna", "Посмотрела, всё отлично."],
        ],
      },
    ],
  },
  {
    key: "anna-beatriz",
    members: ["anna", "beatriz"],
    days: [
      {
        daysAgo: 5,
        at: "15:15",
        lines: [
          ["beatriz", "I have passed the exam!!!"],
          ["anna", "Congratulations!!! 🎉🎉🎉", { reactions: { beatriz: "heart" } }],
          ["anna", sticker("party")],
          ["beatriz", photo("oak", "My examination piece")],
        ],
      },
    ],
  },
  {
    key: "anna-anna",
    members: ["anna"],
    days: [
      {
        daysAgo: 6,
        at: "19:10",
        lines: [
          ["anna", "Ask the library about the old clock"],
          ["anna", "https://messenger.test/plans/loading"],
          ["anna", "Door code for the movers: with Tomasz"],
        ],
      },
    ],
  },
  {
    key: "mira-tomasz",
    members: ["mira", "tomasz"],
    unread: { mira: 1 },
    days: [
      {
        daysAgo: 0,
        at: "07:50",
        lines: [
          ["mira", "Is the middle table where version 8 wants it?"],
          ["tomasz", "It is. Five centimetres towards the window, with chalk on the floor."],
        ],
      },
    ],
  },
  {
    key: "mira-aylin",
    members: ["mira", "aylin"],
    days: [
      {
        daysAgo: 1,
        at: "14:30",
        lines: [
          ["aylin", "Handles: brass or black?"],
          ["mira", "Brass. It will look better every year."],
        ],
      },
    ],
  },
];
