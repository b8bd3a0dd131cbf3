import { createServer as createPlainServer, type Server as HttpServer, type RequestListener } from "node:http";
import { createServer as createTlsServer } from "node:https";
import { createServer, type Server, type Socket } from "node:net";

const tlsHandshake = 22;

/** One port for plain and encrypted requests: the first byte tells them apart. */
export function createListener(
  pem: string,
  onRequest: RequestListener,
  onUpgrade: (...upgrade: never) => void,
): Server {
  const plain = createPlainServer(onRequest);
  const encrypted = createTlsServer({ key: pem, cert: pem }, onRequest);
  for (const server of [plain, encrypted]) (server as HttpServer).on("upgrade", onUpgrade as () => void);
  const sockets = new Set<Socket>();
  const listener = createServer({ noDelay: true }, socket => {
    sockets.add(socket);
    socket.on("close", () => sockets.delete(socket));
    socket.on("error", () => socket.destroy());
    socket.once("data", first => {
      socket.pause();
      socket.unshift(first);
      if (first[0] === tlsHandshake) {
        encrypted.emit("connection", socket);
      } else {
        plain.emit("connection", socket);
        socket.resume();
      }
    });
  });
  const close = listener.close.bind(listener);
  listener.close = done => {
    for (const socket of sockets) socket.destroy();
    return close(done);
  };
  return listener;
}
