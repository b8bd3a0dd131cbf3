/*
 * Accepts every connection on one raw TCP server and passes it, after a look at its first byte, to
 * an inner HTTP or HTTPS server that never listens on a port itself. Both inner servers share the
 * same request and upgrade handlers. The set of open sockets and the time until which newcomers
 * are refused link the accept callback with goAway and close.
 */
import { createServer as createPlainServer, type IncomingMessage, type RequestListener } from "node:http";
import { createServer as createTlsServer } from "node:https";
import { createServer, type Server, type Socket } from "node:net";
import type { Duplex } from "node:stream";

const tlsHandshake = 22;

export type UpgradeListener = (request: IncomingMessage, connection: Duplex, head: Buffer) => void;

export interface Listener {
  server: Server;
  /** Breaks all connections and refuses new ones for a while. */
  goAway(milliseconds: number): void;
  close(): void;
}

/** One port for plain and encrypted requests: the first byte tells them apart. */
export function createListener(pem: string, onRequest: RequestListener, onUpgrade: UpgradeListener): Listener {
  const plain = createPlainServer(onRequest).on("upgrade", onUpgrade);
  const encrypted = createTlsServer({ key: pem, cert: pem }, onRequest).on("upgrade", onUpgrade);
  const sockets = new Set<Socket>();
  let awayUntil = 0;

  const server = createServer({ noDelay: true }, socket => {
    if (Date.now() < awayUntil) {
      socket.destroy();
      return;
    }
    sockets.add(socket);
    socket.on("close", () => sockets.delete(socket));
    socket.on("error", () => socket.destroy());
    socket.once("data", first => {
      socket.pause();
      // The bytes already read go back into the stream, so that the chosen server sees the request
      // or handshake from its start.
      socket.unshift(first);
      if (first[0] === tlsHandshake) {
        encrypted.emit("connection", socket);
      } else {
        plain.emit("connection", socket);
        socket.resume();
      }
    });
  });
  const disconnect = () => {
    for (const socket of sockets) socket.destroy();
  };
  return {
    server,
    goAway(milliseconds) {
      awayUntil = Date.now() + milliseconds;
      disconnect();
    },
    close() {
      server.close();
      // server.close only stops accepting and waits for open connections to end, so these are
      // broken here.
      disconnect();
    },
  };
}
