/*
 * Builds the whole local service from its options and starts it on the loopback address. Stored
 * records are loaded into the world first, and seeding happens only if they held no people; then
 * the parts that work on the world are made, then the routes and the listener. Whether a folder is
 * given decides most differences: with one, data, certificate and files are kept there and the
 * address is announced; without one, everything lives in memory and is set up for tests.
 */
import { once } from "node:events";
import type { AddressInfo, Server } from "node:net";
import { join } from "node:path";
import { Bots } from "./bots/bots.ts";
import { Calls } from "./calls/calls.ts";
import { Meetings } from "./calls/meetings.ts";
import { loadCertificate, spkiHash } from "./certificate.ts";
import { controlRoutes } from "./control/control-routes.ts";
import { Faults } from "./control/faults.ts";
import { createListener } from "./listener.ts";
import { RateLimit } from "./model/rate-limit.ts";
import { World } from "./model/world.ts";
import type { ServiceOptions } from "./options.ts";
import { Hub } from "./push/hub.ts";
import { PushSocket } from "./push/push-socket.ts";
import { registryHandler } from "./registry/registry.ts";
import { registryMethods } from "./registry/registry-methods.ts";
import { type Address, announce } from "./running.ts";
import { seedWorld } from "./seed/seed-world.ts";
import { FileStore, MemoryStore } from "./store.ts";
import { accountRoutes } from "./web/account/account-routes.ts";
import { avatarUploadRoutes } from "./web/avatar-upload-routes.ts";
import { avatarRoutes } from "./web/avatars.ts";
import { diskRoutes } from "./web/disk-routes.ts";
import { sendJson } from "./web/exchange.ts";
import { fileRoutes } from "./web/file-routes.ts";
import { pictureRoutes } from "./web/picture-routes.ts";
import { pictureSearchRoutes } from "./web/picture-search.ts";
import { createRouter } from "./web/router.ts";
import { settingRoutes } from "./web/setting-routes.ts";
import { sinkRoutes } from "./web/sink-routes.ts";
import { viewerRoutes } from "./web/viewer-routes.ts";

/** Messages in ten seconds: more than anybody types. */
const usualRate = 60;

/**
 * What the caller holds once the service accepts connections; it has to call `close` to end it.
 */
export interface Service extends Address {
  server: Server;
  world: World;
  close(): void;
}

export async function startService({ port, folder, large, control }: ServiceOptions): Promise<Service> {
  const store = folder ? await FileStore.open(join(folder, "data.db")) : new MemoryStore();
  const pem = loadCertificate(folder && join(folder, "certificate.pem"));
  const hub = new Hub(store);
  const world = new World(store, hub.deliver, folder && join(folder, "files"));
  world.load();
  // A folder that already has people is left as it is, so `large` has an effect only on the first
  // start.
  if (world.people.size === 0) seedWorld(world, large);
  // Without a folder each person can be signed in under a fixed token, such as `test-anna`.
  if (!folder) for (const person of world.people.values()) world.tokens.allow(`test-${person.login}`, person.guid);

  const bots = new Bots(world);
  const faults = new Faults();
  const meetings = new Meetings(world);
  const rateLimit = new RateLimit(folder ? usualRate : 0);
  const socket = new PushSocket({ world, hub, bots, calls: new Calls(world, hub), meetings, faults, rateLimit });
  // `listener` is made further down. The arrow function looks it up only when called, so it must
  // not run before then.
  const goAway = (milliseconds: number) => listener.goAway(milliseconds);
  const hash = spkiHash(pem);
  // Where two groups define the same route, the one spread later replaces the earlier.
  const route = createRouter(world, {
    "GET /address": ({ response }) => sendJson(response, { spkiHash: hash }),
    "POST /api": registryHandler({ world, meetings, faults }, registryMethods),
    ...(control || !folder ? controlRoutes({ world, hub, faults, rateLimit, goAway }) : {}),
    ...accountRoutes(world),
    ...avatarRoutes(),
    ...avatarUploadRoutes(world),
    ...diskRoutes(world),
    ...fileRoutes(world),
    ...pictureRoutes,
    ...pictureSearchRoutes(world),
    ...settingRoutes,
    ...viewerRoutes(world),
    ...sinkRoutes,
  });
  const listener = createListener(pem, route, socket.upgrade);
  listener.server.listen(port, "127.0.0.1");
  // Port 0 lets the system choose, so the real number can be read only after this event. A port in
  // use makes the wait reject, and the start fails with it.
  await once(listener.server, "listening");
  const address = { port: (listener.server.address() as AddressInfo).port, spkiHash: hash };
  // Comes after listening, so that the announced port is the one in use.
  if (folder) announce(folder, address);
  return {
    ...address,
    server: listener.server,
    world,
    // The store goes last: a `FileStore` writes its waiting changes when it closes and ignores
    // whatever is saved after that.
    close() {
      bots.close();
      listener.close();
      store.close();
    },
  };
}
