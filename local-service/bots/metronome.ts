/*
 * Writes numbered beats into a chat until another text or the 500th beat ends them.
 */
import { type Bot, keyboard, text } from "./bot.ts";

const longest = 500;

export const metronome: Bot = {
  greeting: {
    ...text("Write `start`, and I write every three seconds. `start 0.5` is faster, `stop` ends it."),
    ...keyboard("start", "start 0.5", "stop"),
  },
  answer(talk, { plain }) {
    const [command, seconds] = plain?.Text?.MessageText?.trim().toLowerCase().split(/\s+/) ?? [];
    if (command !== "start") {
      talk.stop();
      talk.say(command === "stop" ? "Silence." : "I only know `start` and `stop`.");
      return;
    }
    let beat = 0;
    // `start 0.5` gives 500 ms, and a missing, zero or unreadable number gives 3000 ms. No
    // interval is shorter than 50 ms.
    talk.repeat(Math.max(0.05, Number(seconds) || 3) * 1000, () => {
      beat += 1;
      // Beats 1, 5, 9 and so on are the bold ones.
      talk.say(beat % 4 === 1 ? `**Tick** ${beat}` : `tick ${beat}`);
      return beat < longest;
    });
  },
};
