import { TallyxClient } from "./tallyx-client.ts";

/** The page's one client of the usage analytics: silent until it has a counter id. */
export const tallyxCounter = new TallyxClient();
