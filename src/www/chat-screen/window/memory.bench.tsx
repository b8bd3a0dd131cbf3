import { Provider } from "react-redux";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { mountView, settle } from "#www/uikit/testing/mount-view.ts";
import { ChatContainer } from "./chat-container.tsx";

export const name = "memory after 30 chats were opened and an hour's traffic, against the page at rest";
export const unit = "MB";

const chatIds = Array.from({ length: 300 }, (_, index) => `g.0.${index}`);
const pageLength = 80;
/** What a busy company writes in an hour. */
const hourOfTraffic = 3000;

const store = createAppStore({ authId: me });
setAppStore(store);
store.dispatch(
  sharedActions.updateHistory({
    authId: me,
    users: [],
    chats: chatIds.map(chatId => makeChat(chatId)),
    histories: chatIds.map(chatId =>
      makeHistory(
        chatId,
        Array.from({ length: pageLength }, (_, index) => makeMessage(index + 1, { chatId })),
        pageLength,
      ),
    ),
  }),
);
const view = (chatId: string) => (
  <Provider store={store}>
    <ChatContainer chatId={chatId} />
  </Provider>
);
const page = mountView(view("g.0.0"), "display: grid; position: fixed; inset: 0; height: 700px");

async function measure(): Promise<number> {
  await settle(20);
  const { gc } = globalThis as { gc?: () => void };
  for (let round = 0; round < 3; round++) gc?.();
  const { memory } = performance as Performance & { memory?: { usedJSHeapSize: number } };
  return (memory?.usedJSHeapSize ?? 0) / 2 ** 20;
}

export const yardstick = measure;

export async function ours(): Promise<number> {
  for (const chatId of chatIds.slice(0, 30)) {
    page.render(view(chatId));
    await settle(5);
  }
  for (let index = 0; index < hourOfTraffic; index++) {
    const chatId = chatIds[index % chatIds.length] ?? "";
    const place = pageLength + 1 + Math.floor(index / chatIds.length);
    store.dispatch(sharedActions.replaceMessages([makeMessage(place, { chatId })], me));
    if (index % 50 === 0) await settle(1);
  }
  page.render(view("g.0.0"));
  return measure();
}
