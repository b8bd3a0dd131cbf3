/*
 * Scripts the big group chat in which most kinds of content meet: formatted text, mentions,
 * threads, replies, reactions, votes, pictures, a document and a voice message. The media helpers
 * run while the constant is built, so an import alone already fills seededFiles with the plan, the
 * finishes, the lamp, the estimate and the recording. Lines point to each other by id, and the
 * private chats forward one of them, so ids and the chat key are names that other data relies on.
 * The days run from the oldest to the newest, and a reply follows the line it answers.
 */
import { document, gallery, photo, poll, voice } from "#service/seed/media.ts";
import type { SeededChat } from "#service/seed/script.ts";

/**
 * The same twelve logins as the entries of seededPeople that have no robot field, written by hand
 * and in another order. Somebody added there does not join this chat until the login is added here
 * too. The array is inferred as string[], so the compiler accepts a misspelt login. Reactions,
 * votes, unread and the authors of lines all use these logins, so whoever is taken out of the list
 * has to be taken out of those places as well.
 */
const everybody = [
  "anna",
  "mira",
  "tomasz",
  "aylin",
  "jonas",
  "nour",
  "ravi",
  "kofi",
  "beatriz",
  "konstantina",
  "alexey",
  "olga",
];

/**
 * Votes hold positions in the answers, counted from 0. In the first poll anna: [0] means "Oak,
 * oiled", which gets six votes against one for each other finish, and the next lines speak of that
 * result, so a new order of answers changes who won. Each voter has one position because poll
 * allows one choice by default. The estimate must add up too: 11160 + 1740 + 1008 = 13908, the
 * total that alexey writes below it. The pinned value "opening" and the reply "plan" each need the
 * line with that id.
 */
export const readingRoom: SeededChat = {
  key: "reading-room",
  name: "Reading room fit-out",
  description: "Central library, first floor. Every change to the plan goes through this chat.",
  members: everybody,
  pinned: "opening",
  unread: { anna: 3, mira: 1, aylin: 9, konstantina: 14 },
  days: [
    {
      daysAgo: 4,
      at: "08:52",
      lines: [
        ["anna", { system: { ChatCreatedInfo: { InitialInfo: { Name: "Reading room fit-out" } } } }],
        [
          "anna",
          "Opening day is the **first of the month**. Every change to the plan goes through this chat, nowhere else.",
          { id: "opening", important: true, reactions: { mira: "like", tomasz: "like", nour: "like", aylin: "heart" } },
        ],
        ["mira", photo("plan", "Floor plan, version 7"), { id: "plan" }],
        ["mira", "Version 7. The long tables moved 40 cm to the left, so that the lift door opens fully."],
        [
          "tomasz",
          "And the three round ones stay by the stairs?",
          {
            reply: "plan",
            thread: [
              ["mira", "Yes. The fire officer wants 1.20 m around them."],
              ["tomasz", "I measure 1.17 at the column."],
              ["mira", "Then the middle one goes 5 cm towards the window. I will mark it in version 8."],
              ["anna", "Please also tell @nour, she has the seating list."],
            ],
          },
        ],
        ["nour", "الطاولات المستديرة ممتازة لمجموعات القراءة.", { after: 12 }],
        ["nour", "The round tables are perfect for the reading groups. We have four groups on Saturdays."],
      ],
    },
    {
      daysAgo: 3,
      at: "09:15",
      lines: [
        [
          "aylin",
          gallery(
            "Three finishes, same board. Which one for the shelves?",
            ["oak", "Oak, oiled"],
            ["ash", "Ash, white"],
            ["smoked", "Oak, smoked"],
          ),
          { id: "finishes", reactions: { anna: "heart", ravi: "wow" } },
        ],
        ["ravi", "With 3000 K light the ash turns yellow. I vote for the oiled oak."],
        ["mira", "Oiled oak. The smoked one eats all the light we pay for 🙂"],
        [
          "aylin",
          poll("Finish of the shelves", ["Oak, oiled", "Ash, white", "Oak, smoked"]),
          { votes: { anna: [0], mira: [0], ravi: [0], nour: [0], kofi: [2], beatriz: [1], tomasz: [0], olga: [0] } },
        ],
        [
          "kofi",
          "Smoked looks like chocolate. That was my whole argument.",
          { reactions: { beatriz: "laugh", jonas: "laugh" } },
        ],
        ["olga", "Дуб масляный есть на складе, ясень только через три недели.", { after: 25 }],
        [
          "anna",
          "Oiled oak it is. Thank you, that took four minutes.",
          { reactions: { aylin: "party", mira: "like" } },
        ],
        [
          "alexey",
          document(
            "Estimate, shelves.csv",
            "text/csv",
            "Position;Pieces;Price\nShelf, oak, 240 cm;36;11160\nShelf, oak, 90 cm;12;1740\nBrackets;144;1008\n",
          ),
          { after: 40 },
        ],
        ["alexey", "Смета по полкам. Итого 13 908, на 4 % ниже плана."],
        ["konstantina", "The city pays by quarter, so please date the invoice before the 30th."],
      ],
    },
    {
      daysAgo: 1,
      at: "10:05",
      lines: [
        ["jonas", "Power for the reading lamps is in. 24 sockets, all tested."],
        [
          "ravi",
          photo("lamp", "Lamp, first light"),
          { reactions: { anna: "fire", mira: "heart", nour: "heart", aylin: "fire" } },
        ],
        ["ravi", "First light! 500 lux on the page, no glare in the eyes."],
        ["mira", "😍"],
        [
          "beatriz",
          voice(
            "Notes from the workshop",
            14,
            "The first twelve shelves are oiled, they need to dry until tomorrow at ten.",
          ),
          { after: 48 },
        ],
        [
          "tomasz",
          poll("When do the shelves come up?", ["Monday, before opening", "Monday evening", "Any day without rain"]),
          {
            id: "when",
            votes: { anna: [0], mira: [0], kofi: [0], jonas: [1], aylin: [0], beatriz: [0], olga: [1], ravi: [2] },
          },
        ],
        [
          "tomasz",
          "@anna the goods lift is booked for Monday, 07:00 to 10:30. Please share [the loading plan](https://messenger.test/plans/loading) with the drivers.",
          {
            important: true,
            thread: [
              ["kofi", "Two vans or one?"],
              ["tomasz", "Two. The long boards alone fill the first."],
              ["kofi", "Then I need a second driver at six."],
              ["anna", "Ask Jonas, he has the licence."],
            ],
          },
        ],
      ],
    },
    {
      daysAgo: 0,
      at: "08:31",
      lines: [
        ["anna", "Good morning! Ten days to go. What still worries you?"],
        ["mira", "The return desk. The library wants it 6 cm lower, for children and wheelchairs."],
        [
          "aylin",
          "6 cm I can take off the plinth without touching the drawers. Half a day.",
          { reactions: { mira: "heart", nour: "thanks" } },
        ],
        ["nour", "سأكون هناك عند السابعة ومعي المفتاح الثاني."],
        ["jonas", "Nobody has told the alarm company that we come at six. I will.", { after: 9 }],
        [
          "anna",
          "You are all wonderful. Coffee is on the second floor ☕️",
          { reactions: { tomasz: "heart", kofi: "heart" } },
        ],
        ["tomasz", "Two drivers, one key. What could go wrong?", { after: 14, reactions: { jonas: "laugh" } }],
        ["kofi", "I have the third key."],
        ["tomasz", "@anna who signs for the crates at six?"],
      ],
    },
  ],
};
