import { once } from "node:events";
import type { IncomingMessage } from "node:http";
import type { AddressInfo, Server } from "node:net";
import { join } from "node:path";
import type { Duplex } from "node:stream";
import { loadCertificate, spkiHash } from "./certificate.ts";
import { createListener } from "./listener.ts";
import { World } from "./model/world.ts";
import type { ServiceOptions } from "./options.ts";
import { Hub } from "./push/hub.ts";
import { PushSocket } from "./push/push-socket.ts";
import { registryHandler } from "./registry/registry.ts";
import { registryMethods } from "./registry/registry-methods.ts";
import { seedWorld } from "./seed/seed-world.ts";
import { FileStore, MemoryStore } from "./store.ts";
import { accountRoutes } from "./web/account/account-routes.ts";
import { avatarRoutes } from "./web/avatars.ts";
import { fileRoutes } from "./web/file-routes.ts";
import { pictureRoutes } from "./web/picture-routes.ts";
import { createRouter } from "./web/router.ts";
import { settingRoutes } from "./web/setting-routes.ts";

export interface Service {
  server: Server;
  world: World;
  port: number;
  /** Lets a browser trust the service's own certificate. */
  spkiHash: string;
  close(): void;
}

export async function startService(options: ServiceOptions): Promise<Service> {
  const { folder } = options;
  const store = folder ? await FileStore.open(join(folder, "data.db")) : new MemoryStore();
  const pem = loadCertificate(folder && join(folder, "certificate.pem"));
  const hub = new Hub(store);
  const world = new World(store, hub.deliver, folder && join(folder, "files"));
  world.load();
  if (world.people.size === 0) seedWorld(world);
  if (!folder) for (const person of world.people.values()) world.tokens.allow(`test-${person.login}`, person.guid);

  const socket = new PushSocket(world, hub);
  const route = createRouter(world, {
    "POST /api": registryHandler(world, hub, registryMethods),
    ...accountRoutes(world),
    ...avatarRoutes(),
    ...fileRoutes(world),
    ...pictureRoutes,
    ...settingRoutes,
  });
  const upgrade = (request: IncomingMessage, connection: Duplex, head: Buffer) =>
    socket.upgrade(request, connection, head);
  const server = createListener(pem, route, upgrade);
  server.listen(options.port, "127.0.0.1");
  await once(server, "listening");
  return {
    server,
    world,
    port: (server.address() as AddressInfo).port,
    spkiHash: spkiHash(pem),
    close() {
      server.close();
      store.close();
    },
  };
}
