/*
 * Checks the order in which several messages reach the backend. sendMessage is mocked to refuse,
 * hang or answer; getTries gives the texts in the order they were tried, and getShown gives what
 * the chat displays. Messages of one chat wait for the one at the head of their line, while
 * another chat has a line of its own. Fake timers carry the tests over rate limits, lost
 * connections and long breaks.
 */
import { describe, expect, it, vi } from "vitest";
import { testConnection } from "#www/chats/test-support/connection.ts";
import {
  answer,
  getShown,
  getTries,
  prepareSending,
  sendMessage,
  settle,
  store,
  tooFast,
  write,
} from "#www/chats/test-support/sending.ts";
import { holdNewMessages } from "#www/state/persistence/unsent-messages.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { groupId, makeChat, makeLocalMessage, me } from "#www/state/test-support/records.ts";
import { removeLocalMessages } from "./message-commands.ts";
import { sendChatMessage } from "./send-chat-message.ts";

vi.mock("#www/foundations/navigation/app-history.ts", () => ({
  getAppHistory: () => ({ location: { pathname: "/", hash: "" } }),
}));

prepareSending();

describe("several messages", () => {
  const other = "g.0.other";
  // Each entry spoils only the first try. The rejection asks for a wait of 7 seconds; the promise
  // that never settles stands for an answer that does not come.
  const hinder = {
    "a rate limit": () => sendMessage.mockRejectedValueOnce(tooFast(7)),
    "a lost connection": () => sendMessage.mockReturnValueOnce(new Promise(() => {})),
  };

  it.each(Object.entries(hinder))(
    "arrive in the order of writing after %s, and hold up no other chat",
    async (_name, begin) => {
      store.dispatch(sharedActions.updateHistory({ authId: me, chats: [makeChat(other)] }));
      begin();
      sendMessage.mockResolvedValue(answer);
      for (const text of ["one", "two", "three"]) write(text);
      await settle();
      write("elsewhere", other);
      await settle();
      // "two" and "three" wait behind "one", which still holds the first place, but the other chat
      // is not held up.
      expect(getTries()).toEqual(["one", "elsewhere"]);
      testConnection.drop();
      write("four");
      testConnection.open();
      // Eight seconds are enough to outlast the rate limit of seven.
      await vi.advanceTimersByTimeAsync(8000);
      // The first two tries are cut off, so "one" appears here with its second try, and "four"
      // keeps its place at the end.
      expect(getTries().slice(2)).toEqual(["one", "two", "three", "four"]);
      expect(getShown().map(entry => entry?.[1])).toEqual(Array(4).fill("sent"));
    },
  );

  it("written before a restart go before new ones", async () => {
    sendMessage.mockResolvedValue(answer);
    let restore = () => {};
    // The lines wait for this promise before their first message gets its turn, so "new" cannot
    // leave before restore is called.
    holdNewMessages(new Promise<void>(resolve => (restore = resolve)));
    write("new");
    // Dated five seconds back, so that it is placed before "new", which is later and has not had
    // its turn.
    const earlier = makeLocalMessage(Date.now() - 5000, {
      chatId: groupId,
      data: { text: { message_text: "earlier" } },
    });
    store.dispatch(sharedActions.replaceMessages([earlier], me));
    store.dispatch(sendChatMessage({ data: earlier }));
    await settle();
    expect(sendMessage).not.toHaveBeenCalled();
    restore();
    await settle();
    expect(getTries()).toEqual(["earlier", "new"]);
  });

  it("go on without one that the backend refuses, that ends the connection each time, or that was withdrawn", async () => {
    sendMessage.mockImplementation(async ({ data }) => {
      const text = data?.text?.message_text;
      if (text === "refused") throw new Error(text);
      if (text !== "deadly") return answer;
      // Each try of "deadly" cuts the connection, which returns after 100 milliseconds. The fifth
      // interruption makes the line give it up and move on to the next.
      testConnection.drop();
      setTimeout(testConnection.open, 100);
      return new Promise(() => {});
    });
    for (const text of ["refused", "deadly", "withdrawn", "fine"]) write(text);
    // The queue holds timestamps in the order of writing, so index 2 is the third text,
    // "withdrawn". It is removed before its turn and the line skips it.
    const withdrawn = store.getState().messages.chats.get(groupId)?.sendQueue[2] ?? 0;
    store.dispatch(removeLocalMessages([{ chatId: groupId, timestamp: withdrawn }]));
    await vi.advanceTimersByTimeAsync(10_000);
    expect(getTries()).not.toContain("withdrawn");
    expect(getShown()).toEqual([
      ["refused", "failed"],
      ["deadly", "failed"],
      ["fine", "sent"],
    ]);
  });

  it("wait for a word of the user after a long break", async () => {
    testConnection.drop();
    write("on my way");
    // Two hours count as too long a break: after the reconnection the message is marked failed
    // instead of going out by itself.
    await vi.advanceTimersByTimeAsync(2 * 3_600_000);
    testConnection.open();
    await settle();
    expect(getShown()).toEqual([["on my way", "failed"]]);
  });
});
