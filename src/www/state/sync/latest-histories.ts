import type { AppThunk } from "#www/state/types.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import type { NormalizedHistory } from "#www/transport/wire/history-reader.ts";

export interface LatestHistories extends NormalizedHistory {
  /** The chats that the answer named. */
  ids: ReadonlySet<string>;
}

/** The last message of every chat, or only of chats with something newer than the bound. */
export const requestLatestHistories =
  ({ minTimestamp }: { minTimestamp?: number | undefined } = {}): AppThunk<Promise<LatestHistories>> =>
  async () => {
    const history = await messengerApi.requestHistory({ Limit: 1, ChatDataFilter: {}, MinTimestamp: minTimestamp });
    return { ...history, ids: new Set(history.histories.map(each => each.chat_id)) };
  };
