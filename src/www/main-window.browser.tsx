/*
 * Runs the whole main window in a real browser over a store filled with made-up chats. Screens,
 * ports, transport and history are set up once for the module, while each test opens a window with
 * a store of its own, which is taken down when the test ends. The sidebar is wrapped so that a
 * test can make it throw on demand. The tests go through addresses, the keyboard with
 * accessibility checks, and recovery from a broken part.
 */
import axe from "axe-core";
import { type ComponentType, useEffect, useState } from "react";
import { flushSync } from "react-dom";
import { beforeEach, expect, onTestFinished, test } from "vitest";
import { page, userEvent } from "vitest/browser";
import { ChatRole } from "#www/chats/model/chat-rights.ts";
import { registerHistory } from "#www/chats/navigation/register-history.ts";
import { createAppHistory, getAppHistory } from "#www/foundations/navigation/app-history.ts";
import { screens } from "#www/screens.ts";
import { fillPorts } from "#www/shell/bootstrap/fill-ports.ts";
import { renderApplication } from "#www/shell/bootstrap/render-application.tsx";
import { registerScreens } from "#www/shell/built-screens.ts";
import { AppRootView } from "#www/shell/layout/app-root-view.tsx";
import { setAppStore } from "#www/state/app-store.ts";
import { createAppStore } from "#www/state/create-app-store.ts";
import { sharedActions } from "#www/state/shared-actions.ts";
import { appActions } from "#www/state/slices/app.ts";
import { makeChat, makeHistory, makeMessage, me } from "#www/state/test-support/records.ts";
import { createTransportServices } from "#www/transport/create-transport-services.ts";

const chatNames = ["plans", "lunch", "garden"];
const messageCount = 100;
const relations = { rights: 0xffffff, version: 1, role: ChatRole.MEMBER };

/**
 * The place of the chat in the list shifts the numbers of its messages: plans has 1 to 100, lunch
 * 2 to 101, garden 3 to 102. The number given to the history is that of the last message.
 */
function makeRecords(name: string, place: number) {
  const chatId = `g.0.${name}`;
  const messages = Array.from({ length: messageCount }, (_, index) =>
    makeMessage(index + 1 + place, { chatId, data: { text: { message_text: `${name} ${index + 1}` } } }),
  );
  // One chat gets an alias, so that the address /c/green has something to find.
  const alias = name === "garden" ? "green" : "";
  return {
    chat: makeChat(chatId, { name, relations, alias }),
    history: makeHistory(chatId, messages, messageCount + place),
  };
}

function makeStore() {
  const store = createAppStore({ authId: me });
  setAppStore(store);
  const records = chatNames.map(makeRecords);
  store.dispatch(
    sharedActions.updateHistory({
      authId: me,
      users: [{ guid: me, display_name: "Me", version: 1 }],
      chats: records.map(({ chat }) => chat),
      histories: records.map(({ history }) => history),
    }),
  );
  // Comes after the records, so the store is not called ready while it is still empty.
  store.dispatch(appActions.setReady(true));
  return store;
}

/**
 * Does nothing until the sidebar has mounted and put its own setter here.
 */
let breakSidebar = () => {};
let Sidebar: ComponentType;

function BreakableSidebar() {
  const [isBroken, setIsBroken] = useState(false);
  useEffect(() => {
    // The flush renders at once, so the error has been thrown and handled by the time the call
    // returns.
    breakSidebar = () => flushSync(() => setIsBroken(true));
  }, []);
  // The error unmounts this component and its state is lost, so a retry mounts a fresh one that is
  // not broken.
  if (isBroken) throw new Error("The list broke");
  return <Sidebar />;
}

/**
 * The real sidebar must be in its variable before the wrapper is returned, since the wrapper draws
 * it on its first render.
 */
const loadSidebar = async () => {
  Sidebar = (await screens.sidebar?.()) as ComponentType;
  return BreakableSidebar;
};

async function openWindow() {
  const mountNode = document.createElement("div");
  mountNode.id = "root";
  document.body.append(mountNode);
  const root = renderApplication({ store: makeStore(), mountNode, app: <AppRootView /> });
  // Registered before the wait below, so a window that never appears is cleaned up too.
  onTestFinished(() => {
    root.unmount();
    mountNode.remove();
  });
  await expect.element(page.getByRole("navigation")).toBeVisible();
  return mountNode;
}

const rules = {
  // The Tab key follows an order of its own, which leaves out what the arrow keys reach.
  tabindex: { enabled: false },
  // A row is read in the order that serves the ear, which is not that of its lines.
  "label-content-name-mismatch": { enabled: false },
};

const openChat = () => page.getByRole("region", { name: "Chat" });

// The sidebar has to come after the spread, or the real one would replace the wrapper.
registerScreens({ ...screens, sidebar: loadSidebar });
fillPorts();
createTransportServices();
registerHistory(createAppHistory());

// The tests share one history and one page, so each begins from the same size and address.
beforeEach(async () => {
  await page.viewport(1200, 800);
  getAppHistory().replace("/");
});

test("every address opens its screen, a fresh page too, and back leads back; an unknown one leads home", async () => {
  await openWindow();
  // In lunch the message made with number 50 carries the text "lunch 49", because its numbers are
  // shifted by one; that is the one the address with 50000 must show.
  for (const [path, text] of [
    ["/chats/g.0.plans", "plans 100"],
    ["/chats/g.0.lunch/50000", "lunch 49"],
    ["/c/green", "garden 100"],
  ] as const) {
    getAppHistory().push(path);
    await expect.element(openChat()).toHaveTextContent(text);
  }
  getAppHistory().goBack();
  await expect.element(openChat()).toHaveTextContent("lunch");
  getAppHistory().push("/no/such/place");
  await expect.element(openChat()).not.toBeInTheDocument();
  expect(getAppHistory().location.pathname).toBe("/");
});

test("the keys alone lead to a chat and back, and assistive technology finds nothing to complain about", async () => {
  const host = await openWindow();
  const check = async () => {
    const { violations } = await axe.run(host, { rules });
    // Flattened to short strings, so a failure prints the rule and the start of the offending
    // element.
    expect(violations.flatMap(({ id, nodes }) => nodes.map(node => `${id}: ${node.html.slice(0, 200)}`))).toEqual([]);
  };
  await check();
  await page.viewport(700, 800);
  // In a narrow window the list stands inside the main region, a layout that gets a check of its
  // own.
  await expect.element(page.getByRole("main")).toContainElement(page.getByRole("navigation").element() as HTMLElement);
  await check();
  await page.viewport(1200, 800);
  // Presses Tab at most ten times, until the focus is on or inside an element whose label contains
  // the name.
  const reach = async (name: string) => {
    for (let steps = 0; steps < 10; steps++) {
      await userEvent.keyboard("{Tab}");
      if (document.activeElement?.closest(`[aria-label*="${name}"]`)) return;
    }
    expect.fail(`Tab never came to ${name}`);
  };
  await reach("Search");
  await reach("Chat list");
  await userEvent.keyboard("{ArrowDown}{ArrowDown}{Enter}");
  await expect.element(openChat()).toBeVisible();
  await expect.element(page.getByRole("textbox", { name: /message/i })).toHaveFocus();
  await check();
  await page.getByRole("button", { name: "Chat menu" }).click();
  await expect.element(page.getByRole("menu")).toBeVisible();
  await check();
  await userEvent.keyboard("{Escape}");
  await expect.element(page.getByRole("menu")).not.toBeInTheDocument();
  await userEvent.keyboard("{Escape}");
  await expect.element(openChat()).not.toBeInTheDocument();
  await userEvent.keyboard("{Control>}2{/Control}");
  await expect.element(openChat()).toBeVisible();
});

test("a part that breaks says so in its place and can be tried again; what is being typed stays", async () => {
  await openWindow();
  getAppHistory().push("/chats/g.0.plans");
  const field = page.getByRole("textbox", { name: /message/i });
  // Typed before the sidebar breaks, so the text survives only if the chat beside it is not
  // mounted anew.
  await userEvent.type(field, "half a thought");
  breakSidebar();
  await expect.element(page.getByRole("alert")).toBeVisible();
  await expect.element(field).toHaveValue("half a thought");
  await page.getByRole("button", { name: "Retry" }).click();
  await expect.element(page.getByRole("navigation")).toBeVisible();
  await expect.element(field).toHaveValue("half a thought");
});
