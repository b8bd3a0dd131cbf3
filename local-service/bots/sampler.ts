/*
 * Answers a chat message with one ready-made sample, chosen by name or by turn, or with all of
 * them one after another. The samples are built once, when the module loads, and their keys serve
 * as the names in the greeting, the words to ask for and the order of the turns. The bot keeps no
 * counter of its own: the turn follows from the messages already in the chat.
 */
import { lampVideo } from "#service/seed/lamp-video.ts";
import { document, gallery, photo, poll, sticker, video, voice } from "#service/seed/media.ts";
import type { WirePlainMessage } from "#shared/protocol/client-message.ts";
import { type Bot, keyboard, text } from "./bot.ts";
import { sampleCard } from "./sample-card.ts";

const inlineButtons = { suggest: [{ title: "next" }, { title: "Site", url: "https://messenger.test/" }] };

/**
 * Keys have to be lower case, because the wanted word is lowered before the lookup, and `all` is
 * taken by the command. The order of the keys is the order of sending.
 */
const samples: Readonly<Record<string, WirePlainMessage>> = {
  text: text("Plain, **bold**, __italic__, ~~struck~~, ++underlined++ and `code`."),
  lines: text("Three lines:\none\n\nand, after an empty one, the last."),
  code: text("```js\nconst shelves = boards.filter(board => board.length > 240);\n```"),
  link: text("A bare link, https://messenger.test/plans/loading, and [one with a name](https://messenger.test/)."),
  emoji: text("🪵🪚"),
  arabic: text("مرحبًا! هذه رسالة تُقرأ من اليمين إلى اليسار، وفيها رقم 42 وكلمة English."),
  long: text(`${"A long message, which may be folded, but is never cut. ".repeat(40)}The end.`),
  important: { ...text("Important: the gate closes at eight."), IsImportant: true },
  image: photo("room", "Reading room, sample"),
  gallery: gallery("Three boards", ["oak", "Oak, sample"], ["ash", "Ash, sample"], ["smoked", "Smoked oak, sample"]),
  file: document("Opening hours.txt", "text/plain", "Monday to Saturday, 9 to 20\n"),
  video: video("Lamp, dimmed", lampVideo),
  voice: voice("Sample", 9, "This is what a recognised voice message says."),
  sticker: sticker("saw"),
  poll: poll("Which days suit you?", ["Tuesday", "Wednesday", "Thursday"], 3),
  anonymous: poll("Is the coffee good?", ["Yes", "No", "There is coffee?"], 1, true),
  card: { Card: { Card: JSON.stringify(sampleCard) } },
  buttons: { ...text("Buttons inside the message:"), CustomPayload: JSON.stringify(inlineButtons) },
};

const names = Object.keys(samples);
const commands = keyboard("next", "all");

/** Sends every kind of message; tests and demonstrations ask for one by its name. */
export const sampler: Bot = {
  greeting: {
    ...text(`I send every kind of message in turn. Write \`next\`, \`all\` or a name: ${names.join(", ")}.`),
    ...commands,
  },
  answer(talk, { plain }) {
    const wanted = plain?.Text?.MessageText?.trim().toLowerCase() ?? "";
    // The turn is the number of messages not from `talk.partner`, less one. With one such message
    // it is 0 and gives `text`; with 19 it is 18, and 18 % 18 starts again at `text`.
    const sent = talk.chat.messages.filter(message => message.from !== talk.partner).length - 1;
    const send = (name = "") => talk.say({ ...samples[name], ...commands });
    if (wanted !== "all") {
      // `next` is no key, so like any unknown word it falls through to the turn. `Object.hasOwn`
      // keeps words such as `constructor` from finding an inherited property.
      send(Object.hasOwn(samples, wanted) ? wanted : names[sent % names.length]);
      return;
    }
    // A copy, because `shift` empties it while `names` has to stay whole for later answers.
    const waiting = [...names];
    talk.repeat(150, () => {
      send(waiting.shift());
      // True while names are left, false right after the last sample.
      return waiting.length > 0;
    });
  },
};
