import { once } from "node:events";
import { existsSync, mkdirSync, readFileSync, writeFileSync } from "node:fs";
import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import { join } from "node:path";
import dbus, { type Bus } from "@homebridge/dbus-native";
import type { Page } from "playwright";
import { afterAll, beforeAll, expect, test } from "vitest";
import type { SerializedError } from "#shared/errors/serializable-error.ts";
import type { IpcListener, WindowBridge } from "#shared/window-bridge.ts";
import { startClient } from "../scripts/launch.mjs";
import { until } from "../scripts/tour/client.mjs";
import { openSurroundings, type Surroundings } from "./running-client.ts";
import { openSessionBus } from "./session-bus.ts";

const watcherName = "org.kde.StatusNotifierWatcher";
/**
 * A value is a variant, which the bus library gives as its signature followed by a list with the
 * content.
 */
type MenuItem = [id: number, properties: [name: string, value: [unknown, [string]]][]];

/** A status area of our own: it takes the icon, and reads and presses its menu as a desktop would. */
async function openStatusArea(address: string) {
  // sessionBus reads the address from the environment, so it has to be set first.
  process.env.DBUS_SESSION_BUS_ADDRESS = address;
  const bus: Bus = dbus.sessionBus();
  // Bus name of the registered icon, empty until the client has registered one.
  let item = "";
  bus.exportInterface(
    {
      IsStatusNotifierHostRegistered: true,
      // The client calls this over the bus; the name it passes is the destination for all later
      // menu questions.
      RegisterStatusNotifierItem: (name: string) => {
        item = name;
      },
    },
    "/StatusNotifierWatcher",
    {
      name: watcherName,
      methods: { RegisterStatusNotifierItem: ["s", ""] },
      properties: { IsStatusNotifierHostRegistered: "b" },
    },
  );
  // The object is exported before the name is claimed, so whoever sees the watcher appear can call
  // it at once.
  await new Promise(resolve => bus.requestName(watcherName, 0, resolve));
  // Turns a call to the client's menu object into a promise. An error reply rejects with its
  // message, and an answer resolves to the list of returned values.
  const ask = (member: string, signature: string, body: unknown[]) =>
    new Promise<unknown[]>((resolve, reject) =>
      bus.invoke(
        { destination: item, path: "/MenuBar", interface: "com.canonical.dbusmenu", member, signature, body },
        (error, ...values) => (error ? reject(new Error(error.message)) : resolve(values)),
      ),
    );
  const readMenu = async () => {
    // Asks from the root, id 0, to unlimited depth, -1, and with no names listed, which means all
    // properties. The first returned value is the revision and is skipped; the third part of the
    // layout holds the children.
    const [, layout] = (await ask("GetLayout", "iias", [0, -1, []])) as [number, [number, unknown, unknown[]]];
    return layout[2].map(entry => {
      // Each child is wrapped in a variant, so [1][0] takes the entry out of it. The entry's own
      // children are not read.
      const [id, properties] = (entry as [unknown, [MenuItem]])[1][0];
      // The first [1] is the property's value, and [1][0] unwraps its variant. An entry without a
      // label, such as a separator, gives undefined.
      return { id, label: properties.find(([name]) => name === "label")?.[1][1][0] };
    });
  };
  return {
    // Before the icon registers there is nobody to ask, so the list is empty and a caller that
    // polls can simply try again.
    readLabels: async () => (item ? (await readMenu()).map(({ label }) => label) : []),
    async press(label: string) {
      // The menu is read anew for each press, because ids may change between layouts. A label that
      // is not found becomes id -1.
      const { id } = (await readMenu()).find(entry => entry.label === label) ?? { id: -1 };
      // The signature stands for the id, the event's name, a variant with its data, here an empty
      // string, and a timestamp.
      await ask("Event", "isvu", [id, "clicked", ["s", ""], 0]);
    },
    close: () => bus.connection.stream.end(),
  };
}

let world: Surroundings;
let bus: Awaited<ReturnType<typeof openSessionBus>>;
let area: Awaited<ReturnType<typeof openStatusArea>>;
let page: Page;
let client: ReturnType<Surroundings["newClient"]>;
// The bus and the status area stand before the client starts, so it finds a tray when it looks for
// one.
beforeAll(async () => {
  world = await openSurroundings();
  bus = await openSessionBus(join(world.folder, "desktop"));
  area = await openStatusArea(bus.env.DBUS_SESSION_BUS_ADDRESS);
  const programs = join(world.folder, "programs");
  mkdirSync(programs);
  // Appends its first argument as a line to the file "opened", so the tests can count and compare
  // the addresses.
  writeFileSync(join(programs, "xdg-open"), `#!/bin/sh\necho "$1" >> "${world.folder}/opened"\n`, { mode: 0o755 });
  // The folder of programs leads PATH, so this xdg-open is found before a real one.
  client = world.newClient("anna", {
    ...bus.env,
    PATH: `${programs}:${process.env.PATH}`,
    XDG_DOWNLOAD_DIR: join(world.folder, "downloads"),
  });
  client.start();
  await client.signIn(/Anna Lindqvist/);
  page = await client.mainWindow();
  // Without a listener the question whether the page may go would be answered here and not by the client.
  page.on("dialog", () => {});
  await page.getByText("Reading room fit-out").first().waitFor();
}, 180_000);
// The client is stopped before the bus it talks to goes away.
afterAll(async () => {
  await world.close();
  area.close();
  bus.close();
});

/** Asks the main process as the page's own code does, and gives the answer or the error's id. */
const ask = (type: string, payload: object) =>
  page.evaluate(
    ({ type, payload }) => {
      const { ipcBridge } = window as unknown as WindowBridge;
      return new Promise<unknown>(resolve => {
        const hear: IpcListener = (_event, data) => {
          const { id, payload: answer, error } = data as { id: string; payload: unknown; error?: SerializedError };
          // The type doubles as the request's id, so two questions of the same type must not be
          // under way together. Answers to other requests are passed over.
          if (id !== type) return;
          ipcBridge.removeListener("ipc:channel:response", hear);
          // A failed request resolves to the error's id instead of rejecting, so a test can
          // compare it like any answer.
          resolve(error?.serializeId ?? answer);
        };
        ipcBridge.on("ipc:channel:response", hear);
        ipcBridge.send("ipc:channel:request", { type, id: type, payload });
      });
    },
    { type, payload },
  );

test("a download lands in its folder under a safe name, and no other file opens", async () => {
  const picture = page.locator("img[src*='avatars.messenger.test']").first();
  const url = await picture.getAttribute("src");
  // The name tries to climb out of the folder; "../portrait.png" has to end up as "_portrait.png"
  // inside it.
  const wish = { url, messageId: "1", fileId: "f", fileName: "../portrait.png" };
  const folder = join(world.folder, "downloads");
  expect(await ask("download", wish)).toEqual({ path: join(folder, "_portrait.png") });
  // The answer carries only the path, so the content is checked for separately.
  await until("the file", () => readFileSync(join(folder, "_portrait.png")).length > 0);
  // The same wish with an address on another host is refused.
  expect(await ask("download", { ...wish, url: "https://example.org/" })).toBe("@FileDownloadError");
  // A file that the client did not download is reported as not found, although it exists on the
  // system.
  expect(await ask("file:open", { filename: "/etc/passwd", reveal: false })).toBe("@AppFileNotFoundError");
});

test("a foreign page opens outside however its link is pressed, and gets no rights inside", async () => {
  let visits = 0;
  // Port 0 lets the system pick a free one. The server exists to count visits, and none may come.
  const site = createServer((_request, response) => {
    visits += 1;
    response.end();
  }).listen(0, "127.0.0.1");
  await once(site, "listening");
  const address = `http://127.0.0.1:${(site.address() as AddressInfo).port}/`;
  const framed = "https://account.messenger.test/";
  await page.evaluate(
    ([href, src]) => {
      const link = Object.assign(document.createElement("a"), { href, textContent: "Foreign", id: "foreign" });
      // Fixed in the corner above everything else, so that the real clicks reach it.
      link.style.cssText = "position: fixed; inset: 0 auto auto 0; z-index: 9999";
      document.body.append(link, Object.assign(document.createElement("iframe"), { src }));
    },
    [address, framed],
  );
  const link = page.locator("#foreign");
  // Middle, Control and Shift clicks are the browser's ways to a new tab or window, which would
  // bypass an ordinary click handler.
  await link.click({ button: "middle" });
  await link.click({ modifiers: ["Control"] });
  await link.click({ modifiers: ["Shift"] });
  const opened = () => readFileSync(join(world.folder, "opened"), "utf8").trim().split("\n");
  // The file appears with the first call, so its existence is checked before it is read.
  await until("the desktop to open the page", () => existsSync(join(world.folder, "opened")) && opened().length === 3);
  expect(opened()).toEqual([address, address, address]);
  // No second page may have opened inside the client, and the server must have seen no request,
  // since xdg-open only noted the address.
  expect(page.context().pages()).toEqual([page]);
  expect(visits).toBe(0);
  site.close();

  // The frame can take a while to reach its address, so it is looked up until it is there.
  const frame = await until("the frame", () => page.frames().find(each => each.url().startsWith(framed)));
  expect(await frame.evaluate(() => Notification.permission)).toBe("denied");
  // The page is shared, so the added elements are removed for the next tests.
  await page.evaluate(() => {
    for (const each of document.querySelectorAll("#foreign, iframe")) each.remove();
  });
});

test("the editor's menu acts on the field that has the focus", async () => {
  await page.getByRole("link", { name: /^Reading room fit-out/ }).click();
  const composer = page.getByRole("textbox", { name: /message/i });
  await composer.click();
  await composer.pressSequentially("some words");
  await page.evaluate(() => {
    const { ipcBridge } = window as unknown as WindowBridge;
    // The order matters: the deletion acts on what the first command selected. Neither names a
    // field, so the focused composer is what they reach.
    for (const value of ["selectAll", "delete"]) ipcBridge.send("editor:command", { value });
  });
  await until("the words to go", async () => !(await composer.textContent())?.includes("some words"));
});

test("a closed window waits in the tray, and comes back by its menu or a second launch", async () => {
  // The page itself reports whether its window is visible, so a hidden window must still have a
  // living page.
  const isHidden = () => page.evaluate(() => document.hidden);
  const closeWindow = async () => {
    // The close goes through the engine as a request to the page, and the client turns it into
    // hiding. The session is created below, before the first call.
    await engine.send("Page.close");
    await until("the window to hide", isHidden);
  };
  const engine = await page.context().newCDPSession(page);

  await closeWindow();
  await until("the menu to offer the window", async () => (await area.readLabels()).includes("Show window"));
  await area.press("Show window");
  await until("the window to come back", async () => !(await isHidden()));

  await closeWindow();
  // The same profile folder makes this a second launch of the running client. It must exit with
  // code 0 and no signal, and bring the first one's window back.
  const second = startClient([`--user-data-dir=${join(world.folder, "anna")}`], { env: bus.env, stdio: "ignore" });
  expect(await once(second, "exit")).toEqual([0, null]);
  await until("the window to come back", async () => !(await isHidden()));

  // Unlike closing the window, this ends the process.
  await area.press("Quit");
  expect(await client.ended).toBe(0);
});
