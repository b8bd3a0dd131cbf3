import { randomUUID } from "node:crypto";

/** One JSON-RPC text between a client and the call service. */
export interface CallText {
  jsonrpc: "2.0";
  id: string;
  method?: string;
  params?: { guid: string; [name: string]: unknown };
  result?: { guid: string };
}

/** What passes from one side to the other; everything else ends here. */
const passedOn = ["offer", "answer", "addCandidates", "updateState"];

export const configure = (guid: string): CallText => ({
  jsonrpc: "2.0",
  id: randomUUID(),
  method: "config",
  params: {
    guid,
    config: {
      rtc_configuration: { ice_servers: [], ice_transport_policy: "all", sdp_semantics: "unified-plan" },
      mediasession_configuration: { keepalive_interval: 10000 },
      video_configuration: { preferred_encoders: [] },
    },
  },
});

/**
 * Media texts of one call. There is no media server: the two clients talk directly, so each offer has to reach
 * the other side once it is ready, and only the newest.
 */
export class MediaTexts {
  readonly #waiting: CallText[] = [];
  #isCalleeReady = false;

  /** The callee has accepted: gives the texts that waited for it. */
  connect(): CallText[] {
    this.#isCalleeReady = true;
    return this.#waiting.splice(0);
  }

  /** Gives what is to be sent on now. */
  take(text: CallText, fromCaller: boolean): CallText[] {
    if (!passedOn.includes(text.method ?? "")) return [];
    if (!fromCaller || this.#isCalleeReady) return [text];
    // A new offer makes the old one and its candidates worthless.
    if (text.method === "offer") this.#waiting.length = 0;
    this.#waiting.push(text);
    return [];
  }
}
