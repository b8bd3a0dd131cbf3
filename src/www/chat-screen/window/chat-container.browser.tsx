/*
 * Runs the whole chat screen in a browser over a store with two long chats, and checks what one
 * sees and types there, from the first unread message to drafts and keyboard travel. `makeStore`
 * builds the records and `view` wraps the screen in a provider; the tests mount it, let it settle
 * and act. Rendering again with another id switches the chat. A page that breaks is imitated by
 * mounting a second screen with a new store while localStorage stays as it is.
 */
import axe from "axe-core";
import { Provider } from "react-redux";
import { beforeEach, expect, test, vi } from "vitest";
import { page, userEvent } from "vitest/browser";
import { replyWithMessage, startMessageEdit } from "#www/chats/commands/compose-commands.ts";
import { ChatRole } from "#www/chats/model/chat-rights.ts";
import type { MessageRecord } from "#www/chats/model/message-record.ts";
import { getCompose } from "#www/chats/selectors/compose-selectors.ts";
import { testConnection } from "#www/chats/test-support/connection.ts";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { friend, groupId, makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { messengerApi } from "#www/transport/messenger-api/messenger-api.ts";
import { registryApi } from "#www/transport/registry/registry-api.ts";
import { mount, settle } from "#www/uikit/testing/mount.ts";
import { ChatContainer } from "./chat-container.tsx";

/**
 * Hoisted along with `vi.mock`, which vitest moves above the imports, so the array is there before
 * the mocked module loads. It gets one timestamp for each draw, repeats included.
 */
const drawnMessages = vi.hoisted(() => [] as number[]);
// Calls the real component as a plain function, so the rows look as they do otherwise and each
// draw is counted.
vi.mock(import("#www/message-view/row/plain-message.tsx"), async importOriginal => {
  const { PlainMessage } = await importOriginal();
  const CountedMessage: typeof PlainMessage = props => {
    drawnMessages.push(props.row.timestamp);
    return PlainMessage(props);
  };
  return { PlainMessage: CountedMessage };
});

const otherId = "g.0.two";
const messageCount = 400;
/**
 * Leaves messages 351 to 400 unread, fifty in all.
 */
const firstUnread = 351;
const relations = { rights: 0xffffff, version: 1, role: ChatRole.MEMBER };

/**
 * Shapes mixed in among the plain text messages: an own one, a sticker, a file, one with empty
 * data, and a forward without data.
 */
const others: Partial<MessageRecord>[] = [
  { from: { guid: me } },
  { data: { sticker: { id: "1", set_id: "2" } } as MessageRecord["data"] },
  { data: { file: { file_info: { id: "1", name: "Plan.pdf", size: 5, source: 1 } } } as MessageRecord["data"] },
  { data: {} },
  { data: undefined, forwarded: [makeMessage(1, { chatId: otherId })] },
];

function makeStore() {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  const histories = [groupId, otherId].map(chatId => {
    // Every seventh message takes the next shape in turn: index 0 the first, 7 the second, 28 the
    // fifth, 35 the first again. For the others the condition is false, and spreading false adds
    // nothing.
    const messages = Array.from({ length: messageCount }, (_, index) =>
      makeMessage(index + 1, { chatId, ...(index % 7 === 0 && others[(index / 7) % others.length]) }),
    );
    return makeHistory(chatId, messages, firstUnread - 1);
  });
  const chats = [groupId, otherId].map(chatId => makeChat(chatId, { relations }));
  const users = [me, friend].map(guid => ({ guid, display_name: `Name of ${guid}`, version: 1 }));
  store.dispatch(sharedActions.updateHistory({ histories, chats, users, authId: me }));
  return store;
}

const view = (store: ReturnType<typeof makeStore>, chatId = groupId) => (
  <Provider store={store}>
    <ChatContainer chatId={chatId} />
  </Provider>
);
/**
 * Fills the viewport, so that positions can be compared with `innerHeight`.
 */
const style = "display: grid; position: fixed; inset: 0";
const getRows = (host: Element) => [...host.querySelectorAll<HTMLElement>("article")];
/**
 * Takes the first composer in the host; if there is none, the test fails here with a clear message
 * instead of later on null.
 */
const getField = (host: Element) => host.querySelector("textarea") ?? expect.fail("there is no composer");

// Drafts outlive a mount, so those of one test would turn up in the next. The fixed size keeps the
// number of rows in view steady.
beforeEach(async () => {
  localStorage.clear();
  await page.viewport(900, 700);
});

test("a known chat stands there at once, at its first unread message, with the rows in view alone", async () => {
  const store = makeStore();
  const { host, render } = mount(view(store), style);
  await settle(5);
  // The last step returns to a chat that has been shown before, so both a first visit and a return
  // are covered.
  for (const chatId of [otherId, groupId, otherId]) {
    drawnMessages.length = 0;
    render(view(store, chatId));
    // Nothing is waited for: the next picture already shows it.
    const unread = host.querySelector(`[data-chat-id="${chatId}"][data-timestamp="${firstUnread}000"]`);
    // Both edges are checked, so the row has to be wholly in view; a missing row fails too.
    // Message 351 has the timestamp 351000, hence the zeros in the selector.
    expect(unread?.getBoundingClientRect().top).toBeGreaterThan(0);
    expect(unread?.getBoundingClientRect().bottom).toBeLessThan(innerHeight);
    await settle(5);
    // Allows less than two draws per row on average, so a switch that draws everything twice
    // fails.
    expect(drawnMessages.length).toBeLessThan(2 * getRows(host).length);
  }
  const rows = getRows(host);
  // Out of 400 messages, this many at most may be in the document. Those that are must have height
  // and text, whatever their shape.
  expect(rows.length).toBeLessThan(60);
  expect(rows.filter(row => row.offsetHeight === 0 || !row.textContent.trim())).toEqual([]);
});

test("what is in view is read again when one comes back to the chat", async () => {
  testConnection.start();
  // Makes the page count as focused, whichever window has the focus during the run.
  vi.spyOn(document, "hasFocus").mockReturnValue(true);
  const sent = vi.spyOn(messengerApi, "sendReadMarker").mockResolvedValue();
  const store = makeStore();
  const { render } = mount(view(store), style);
  // Nothing new arrives before the third step, so it passes only if coming back to a chat sends
  // its marker again.
  for (const chatId of [groupId, otherId, groupId]) {
    render(view(store, chatId));
    await settle(3);
    expect(sent.mock.lastCall?.[0]).toBe(chatId);
  }
  testConnection.end();
});

test("a chat can be written to while its messages are on the way", async () => {
  const store = makeStore();
  // The chat is known but has no history, just as while its messages load.
  const chats = [makeChat("g.0.new", { relations })];
  store.dispatch(sharedActions.updateHistory({ histories: [], chats, users: [], authId: me }));
  const { host } = mount(view(store, "g.0.new"), style);
  await settle(3);
  const field = getField(host).getBoundingClientRect();
  expect(field.bottom).toBeGreaterThan(innerHeight - 60);
  // Asks what lies on top at a point inside the field, so something covering the composer fails
  // the test even if the position is right.
  expect(document.elementFromPoint(field.x + 20, field.y + 10)).toBe(getField(host));
});

test("what is being written outlives another chat, and a page that breaks", async () => {
  const store = makeStore();
  const { host, render } = mount(view(store), style);
  await settle(5);
  await userEvent.type(getField(host), "half a thought");
  render(view(store, otherId));
  await settle(3);
  expect(getField(host).value).toBe("");
  await userEvent.type(getField(host), "another");
  render(view(store));
  await settle(3);
  expect(getField(host).value).toBe("half a thought");
  await userEvent.type(getField(host), " more");

  // The first page never gets to save anything.
  const restarted = mount(view(makeStore()), style);
  await settle(3);
  // The second store was made without any text, so these words can only come from what the first
  // page had put away.
  expect(getField(restarted.host).value).toBe("half a thought more");
});

test("what is being written outlives an edit, and an answer a page that breaks", async () => {
  const store = makeStore();
  const { host } = mount(view(store), style);
  await settle(5);
  await userEvent.type(getField(host), "half a thought");
  // Message 351 has index 350; 350 / 7 is 50 and 50 % 5 is 0, so it took the first shape and is
  // the user's own.
  store.dispatch(startMessageEdit({ chatId: groupId, timestamp: 351_000 }));
  await settle(2);
  expect(getField(host).value).toBe("text 351");
  await userEvent.type(getField(host), "{Escape}");
  expect(getField(host).value).toBe("half a thought");

  // Puts a reply beside the draft; both have to turn up in the store of the second page.
  store.dispatch(replyWithMessage({ chatId: groupId, timestamp: 352_000 }));
  await userEvent.type(getField(host), " more");
  const storeAfter = makeStore();
  const restarted = mount(view(storeAfter), style);
  await settle(3);
  expect(getField(restarted.host).value).toBe("half a thought more");
  expect(getCompose(storeAfter.getState(), groupId).messagesKeys).toEqual([{ chatId: groupId, timestamp: 352_000 }]);
});

test("someone can be mentioned in front of what is written, and undo takes it back", async () => {
  const { host } = mount(view(makeStore()), style);
  await settle(5);
  const field = getField(host);
  const user = { guid: friend, display_name: "Jo Li", version: 1 };
  const suggest = vi.spyOn(registryApi, "suggest").mockResolvedValue({ users: [user] } as never);
  await userEvent.type(field, " I know{Home}@Jo");
  await expect.poll(() => document.querySelector("[role=option]")).not.toBeNull();
  expect(suggest).toHaveBeenLastCalledWith(expect.objectContaining({ term: "Jo" }));
  await userEvent.keyboard("{Enter}");
  expect(field.value).toBe("@Jo Li I know");
  await userEvent.keyboard("{Control>}z{/Control}");
  expect(field.value).toBe("@Jo I know");
});

test("the keys lead through the messages and to what can be done with one", async () => {
  const { host } = mount(view(makeStore()), style);
  await settle(5);
  const { violations } = await axe.run(host);
  // Rewritten as rule and markup, so a failure tells what is wrong and where.
  expect(violations.flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.html.slice(0, 200)}`))).toEqual([]);

  host.querySelector<HTMLElement>(".vesk-message-list")?.focus();
  await settle(2);
  const rows = getRows(host);
  // Focusing the list hands the focus on to one of its rows. The index must exceed 1, or there
  // would be no room for two steps up.
  const last = rows.findIndex(row => row.matches(":focus"));
  expect(last).toBeGreaterThan(1);
  await userEvent.keyboard("{ArrowUp}{ArrowUp}");
  expect(rows.findIndex(row => row.matches(":focus"))).toBe(last - 2);

  // The focused row is soon left behind, and the keys lead on from where one is.
  const left = rows[last - 2];
  await userEvent.keyboard("{Home}");
  await settle(3);
  expect(left?.isConnected).toBe(false);
  await userEvent.keyboard("{ArrowUp}");
  expect(getRows(host)).toContain(document.activeElement);
});

test("from anywhere in a pane the keys choose the message that its composer answers", async () => {
  const store = makeStore();
  const both = (
    <>
      {view(store)}
      {view(store, otherId)}
    </>
  );
  const { host } = mount(both, style);
  await settle(5);
  const getAnswered = (chatId: string) => getCompose(store.getState(), chatId).messagesKeys?.[0]?.timestamp;
  // Rows come in document order, so this one lies in the first pane, that of `groupId`.
  getRows(host)[2]?.focus();
  await userEvent.keyboard("{Control>}{ArrowUp}{ArrowUp}{/Control}");
  // The first step up chose message 400 and the second 399, so the timestamp is 399000. One step
  // down leads back to 400, and another past the end answers nothing; the other pane is untouched
  // throughout.
  expect(getAnswered(groupId)).toBe((messageCount - 1) * 1000);
  expect(document.activeElement).toBe(getField(host));
  await userEvent.keyboard("{Control>}{ArrowDown}{/Control}");
  expect(getAnswered(groupId)).toBe(messageCount * 1000);
  await userEvent.keyboard("{Control>}{ArrowDown}{/Control}");
  expect([groupId, otherId].map(getAnswered)).toEqual([undefined, undefined]);
});
