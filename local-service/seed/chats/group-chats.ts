/*
 * Supplies the group chats of the seeded world as plain data, in the same script form as the
 * channels. The conversations cover what a client has to display: several languages and writing
 * directions, Markdown and code, emoji, mentions, documents, photos, stickers, threads, reactions,
 * a very long chat name and system messages. Days are counted back from today, so the data holds
 * no fixed dates. One group consists of system messages alone, which tell of its creation, its
 * renaming and somebody entering by link.
 */
import { document, photo, sticker } from "#service/seed/media.ts";
import type { SeededChat } from "#service/seed/script.ts";
import { UserAction } from "#shared/protocol/wire-enums.ts";

/**
 * Authors, reacting people and unread counts use keys from the same chat's member list, and days
 * go from oldest to newest; keep both when editing. Some texts depend on each other. The Python
 * snippet prints 5: (2440 + 3) // (300 + 3) is 8 boards per sheet, and 36 boards need 5 sheets,
 * the number the next line quotes. The renamed group's last system message carries the same name
 * as the chat itself. The unread count of 12 in the first chat leaves one of the 13 lines of its
 * latest day out.
 */
export const groupChats: readonly SeededChat[] = [
  {
    key: "deliveries",
    name: "Night shift and deliveries",
    description: "Vans, keys, gates. Write the plate number.",
    members: ["tomasz", "kofi", "jonas", "anna", "beatriz", "olga"],
    unread: { anna: 12 },
    days: [
      {
        daysAgo: 2,
        at: "17:40",
        lines: [
          ["tomasz", "Tonight: 14 crates from the workshop, gate B."],
          ["kofi", photo("van", "Loaded")],
          ["kofi", "Loaded, leaving at 18:10. Plate AW 417."],
          ["olga", "Накладная у водителя, второй экземпляр у охраны."],
          ["kofi", "Traffic on the bridge. 20 minutes late."],
          [
            "jonas",
            "Gate B opens from inside only after 19:00. I stay until you are here.",
            { reactions: { kofi: "thanks" } },
          ],
          ["kofi", "Thank you, Jonas. I bring pizza.", { reactions: { jonas: "heart", beatriz: "wow" } }],
        ],
      },
      {
        daysAgo: 0,
        at: "06:12",
        lines: [
          ["kofi", "Good morning from the ring road 🌅"],
          ["tomasz", "Fog?"],
          ["kofi", "Fog. And a tractor."],
          [
            "beatriz",
            "The long boards are wrapped, number 1 to 36. Number 17 has a scratch, it goes behind the pillar.",
            {
              thread: [
                ["anna", "Is it deep?"],
                ["beatriz", "Oil and patience, and nobody sees it."],
                ["tomasz", "@anna I bring the oil on Friday. You bring the patience."],
              ],
            },
          ],
          ["tomasz", "Nobody will ever look behind the pillar."],
          ["beatriz", "I will. Every single time I walk past 😅", { reactions: { tomasz: "laugh", kofi: "laugh" } }],
          ["kofi", "At the gate."],
          ["jonas", "Coming down."],
          ["kofi", "The guard wants a list of names."],
          ["olga", "Отправила список на почту охраны, они уже подтвердили."],
          ["kofi", "He has it now. Thanks!"],
          ["tomasz", "@anna who signs for the crates at six tomorrow?"],
          ["kofi", sticker("van")],
        ],
      },
    ],
  },
  {
    key: "estimates",
    name: "Сметы и закупки",
    description: "Цены, сроки, счета",
    members: ["olga", "alexey", "konstantina", "anna"],
    unread: { anna: 0 },
    days: [
      {
        daysAgo: 6,
        at: "11:20",
        lines: [
          ["olga", "Коллеги, поставщик фурнитуры поднял цены на 7 %. Беру по старой до пятницы?"],
          ["alexey", "Берите. Петли и направляющие, всё по ведомости, с запасом 5 %."],
          [
            "alexey",
            document(
              "Ведомость фурнитуры.csv",
              "text/csv",
              "Позиция;Количество\nПетля 110°;96\nНаправляющая 450;48\nРучка латунь;52\n",
            ),
          ],
          ["olga", "Заказала. Привезут в среду до обеда.", { reactions: { alexey: "like", anna: "thanks" } }],
          [
            "konstantina",
            "Please send me the invoices in one file, my Russian ends at «счёт» 🙂",
            { after: 33, reactions: { olga: "laugh", alexey: "laugh" } },
          ],
          ["olga", "Of course! One file, with English headings."],
        ],
      },
      {
        daysAgo: 1,
        at: "15:05",
        lines: [
          ["alexey", "Отправил смету по второй очереди, посмотрите до вечера."],
          ["anna", "Смотрю. Вопрос по стеклу: каленое или триплекс?"],
          ["alexey", "Триплекс. В читальном зале дети."],
          ["anna", "Согласовано."],
        ],
      },
    ],
  },
  {
    key: "framework",
    name: "Municipal libraries, northern district: steering group for the furniture framework agreement",
    description: "Six branches, one standard shelf.",
    members: ["konstantina", "anna", "nour", "mira"],
    unread: { anna: 2 },
    days: [
      {
        daysAgo: 5,
        at: "14:00",
        lines: [
          ["konstantina", "Minutes are attached. Decisions are in bold, open questions in italics."],
          [
            "konstantina",
            document(
              "Minutes.txt",
              "text/plain",
              "1. One standard shelf for all six branches.\n2. Deliveries by quarter.\n3. Next meeting: after the opening.\n",
            ),
          ],
          ["nour", "Thank you! The branch in the harbour asks for **lower shelves** in the children's corner: 110 cm."],
          ["mira", "110 works with the standard sides. We leave out one board."],
        ],
      },
      {
        daysAgo: 2,
        at: "09:30",
        lines: [
          [
            "konstantina",
            "The city has signed. Three years, 1 240 metres of shelves 🎉",
            {
              reactions: { anna: "party", nour: "party", mira: "heart" },
              thread: [
                ["anna", "Wonderful! When do they want the first shelves?"],
                ["konstantina", "In the first week after the opening. The harbour branch begins."],
              ],
            },
          ],
          ["nour", "مبروك لنا جميعًا!"],
        ],
      },
    ],
  },
  {
    key: "lunch",
    name: "Lunch 🍜🥟🌮",
    members: ["beatriz", "anna", "jonas", "ravi", "aylin", "kofi", "mira"],
    unread: { anna: 0 },
    days: [
      {
        daysAgo: 1,
        at: "11:48",
        lines: [
          ["beatriz", "🍕 or 🍜?"],
          ["ravi", "🍜"],
          ["jonas", "🍕"],
          ["aylin", "🍜🍜🍜"],
          ["beatriz", "The noodles have won. 12:15 at the door.", { reactions: { aylin: "party", ravi: "like" } }],
          ["jonas", sticker("coffee")],
          ["anna", "I come at half past, please keep me a chair."],
        ],
      },
      {
        daysAgo: 0,
        at: "08:05",
        lines: [
          ["kofi", "Who took my cup? It says *Kofi* on it."],
          ["mira", "It says ~~Kofi~~ Coffee.", { reactions: { kofi: "laugh", jonas: "laugh", ravi: "laugh" } }],
        ],
      },
    ],
  },
  {
    key: "second-floor",
    name: "Second floor, phase two",
    description: "Starts after the opening.",
    members: ["anna", "mira", "tomasz", "ravi"],
    days: [
      {
        daysAgo: 3,
        at: "16:20",
        lines: [
          ["anna", { system: { ChatCreatedInfo: { InitialInfo: { Name: "Second floor" } } } }],
          ["anna", { system: { ChatInfoDiff: { Name: "Second floor, phase two" } } }],
          ["ravi", { system: { UserAction: UserAction.ENTER_BY_LINK } }],
        ],
      },
    ],
  },
  {
    key: "code",
    name: "Cutting lists",
    description: "What the saw understands",
    members: ["aylin", "beatriz", "mira", "anna"],
    unread: { anna: 0 },
    days: [
      {
        daysAgo: 2,
        at: "13:10",
        lines: [
          ["mira", "The script that turns the plan into a cutting list:"],
          [
            "mira",
            "```python\ndef boards(width, depth, count, kerf=3):\n    per_sheet = (2440 + kerf) // (width + kerf)\n    return -(-count // per_sheet)\n\nprint(boards(width=300, depth=280, count=36))\n```",
          ],
          ["beatriz", "It says `5`. I counted 6."],
          [
            "mira",
            "One sheet has a broken corner, so you are right and the script is right.",
            { reactions: { beatriz: "party" } },
          ],
          ["aylin", "Rule for the new people: measure twice, __then__ ask Beatriz."],
        ],
      },
    ],
  },
];
