/*
 * Measures how long the store takes for a large first sync, beside a yardstick that builds
 * comparable collections directly. Both work on the same `sync`, made once on loading so that its
 * making is not part of either run.
 */
import { Map as ImmutableMap } from "immutable";
import { createAppStore } from "./create-app-store.ts";
import { sharedActions } from "./shared-actions.ts";
import { authIdActions } from "./slices/auth-id.ts";
import { makeFirstSync } from "./test-support/full-store.ts";
import { me } from "./test-support/records.ts";

const sync = makeFirstSync({ chats: 5000, messagesPerChat: 1 });

export const name = "5,000 chats into an empty store, against plain maps filled, counted and sorted once";
/**
 * A new store for each run, since a second sync into a filled one would be different work. The
 * user is set before the history arrives.
 */
export const ours = () => {
  const store = createAppStore();
  store.dispatch(authIdActions.set(me));
  store.dispatch(sharedActions.updateHistory(sync));
  return store.getState().metastore.order.ids;
};

/** Persistent maps as in the store, for whoever watches needs to see what changed. */
export const yardstick = () => {
  const chats = ImmutableMap(sync.chats.map(chat => [chat.chat_id, { ...chat }]));
  const conversations = ImmutableMap(
    sync.histories.map(history => {
      // A `last_seqno` of 10 with 7 seen gives 3 unread; where nothing was seen, all 10 count.
      const unread = history.last_seqno - (history.last_seen_by_me_seqno ?? 0);
      return [history.chat_id, { ...history, unread }];
    }),
  );
  const messages = ImmutableMap(
    sync.histories.map(history => [
      history.chat_id,
      ImmutableMap(history.messages.map(message => [message.timestamp, message])),
    ]),
  );
  const unread = ImmutableMap(
    conversations
      .valueSeq()
      .filter(conversation => conversation.unread > 0)
      .map(conversation => [conversation.chat_id, conversation.unread]),
  );
  const times = new Map(sync.histories.map(history => [history.chat_id, history.last_timestamp]));
  // Newest chat first; a chat without a history counts as 0 and goes to the end.
  const order = [...chats.keys()].sort((a, b) => (times.get(b) ?? 0) - (times.get(a) ?? 0));
  return { chats, conversations, messages, unread, order };
};
