import { sendJson } from "./exchange.ts";
import type { Routes } from "./router.ts";

const pickerEmoji = [
  "❤️",
  "😂",
  "👍",
  "👎",
  "🔥",
  "🎉",
  "😮",
  "😢",
  "🙏",
  "👏",
  "😍",
  "🤔",
  "👀",
  "✅",
  "🚀",
  "💪",
  "☕️",
  "🍀",
  "🌞",
  "🐈",
];
const pickerReactions = pickerEmoji.map(emoji => emoji.codePointAt(0));

/** Videos are streamed as they were uploaded, so these are the formats that a browser plays. */
const playable = { extensions: ["m4v", "mkv", "mov", "mp4", "ogv", "webm"] };

/** Laid over what the client has built in. */
const backendConfig = {
  videoplayer: {
    supported_files_by_source: { "0": playable, "1": playable },
    restrictions: { default: "enabled" },
    autoplay_max_duration_ms: 3_600_000,
  },
  extended_reactions_by_namespace: { default: pickerReactions, private: pickerReactions, "17": [100102, 100103] },
};

export const settingRoutes: Routes = {
  "GET /config.json": ({ response }) => sendJson(response, backendConfig),
  "GET /alpha/config.json": ({ response }) => sendJson(response, backendConfig),
  "ANY /csrf-token": ({ response }) => sendJson(response, { token: "local" }),
  "POST /logout_client": ({ response }) => sendJson(response, { data: {} }),
  // No update is ever waiting here.
  "GET /messenger/desktop/versions": ({ response }) => sendJson(response, { last: "0.0.0" }),
};
