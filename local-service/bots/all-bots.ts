import type { Bot } from "./bot.ts";
import { echo } from "./echo.ts";
import { helpdesk } from "./helpdesk.ts";
import { metronome } from "./metronome.ts";
import { sampler } from "./sampler.ts";

/** By the login of the robot whose chats each answers. */
export const allBots: Readonly<Record<string, Bot>> = { helpdesk, echo, metronome, sampler };
